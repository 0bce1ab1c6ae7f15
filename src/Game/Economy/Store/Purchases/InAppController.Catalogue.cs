using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Platform;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>The prices that the store of the machine named last, for a start without a connection.</summary>
/// <param name="cachedAtTimestamp">Seconds since 1970.</param>
public sealed record CachedIAPProductData(List<CachedProductInfo>? products, long cachedAtTimestamp);

public sealed record CachedProductInfo(string? productId, string price, bool availableToPurchase, string isoCurrencyCode, decimal localizedPrice);

// What is for sale, and for how much.
public sealed partial class InAppController
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, PlatformProduct> _platformProducts = [];
    private bool _hasStarted;

    /// <summary>Whether anything can be bought now.</summary>
    public bool IsOpen => IsInitialized && !offline.IsOffline;

    /// <summary>Whether the store of the machine has said what it sells.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>This machine's store delivers unconfirmed purchases by itself, and has no list of owned ones to ask for.</summary>
    public static bool RestoreAvailable() => false;

    public Task InitializeAsync()
    {
        // Not before: the backend's configuration names more products, and its state would overwrite what is granted earlier.
        _subscriptions.On<GameDataLoadedSignal>(Initialize);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public InAppModel? GetInApp(string key) => products.GetInAppModel(key);

    public IReadOnlyDictionary<string, InAppModel> GetInAppModelDictionary() => products.InAppModels;

    public void Initialize()
    {
        RegisterCatalogue();
        if (IsInitialized)
            TakePrices(_platformProducts.Values.Select(Describe));
        else if (offline.IsOffline)
            LoadCachedProducts().Forget(ErrorTags.IAP);
        else
            InitializeStorePurchasing();
    }

    /// <summary>Once in a run, when the backend knows the player: it has to verify what the store of the machine may deliver at once.</summary>
    public void InitializeStorePurchasing()
    {
        if (_hasStarted)
            return;

        _hasStarted = true;
        RegisterCatalogue();
        platform.Initialize([.. products.InAppModels.Values], this);
    }

    public void RestorePurchases()
    {
        if (IsInitialized)
            logger.Info($"RestorePurchases FAIL.  Not supported on this platform. Current = {Environment.OSVersion.Platform}", ErrorTags.IAP);
    }

    void IPlatformStoreListener.OnInitialized(IReadOnlyList<PlatformProduct> known)
    {
        foreach (var product in known)
            _platformProducts[product.Id] = product;
        IsInitialized = true;

        var prices = new List<CachedProductInfo>();
        foreach (var product in known)
        {
            if (GetInApp(product.Id) != null)
                prices.Add(Describe(product));
            else
                logger.Info($"The catalogue has no product {product.Id}", ErrorTags.IAP);
        }

        TakePrices(prices);
        CacheProducts(prices).Forget(ErrorTags.IAP);
    }

    void IPlatformStoreListener.OnInitializeFailed(string error) => logger.Warning($"OnInitializeFailed: {error}", ErrorTags.IAP);

    private static CachedProductInfo Describe(PlatformProduct product) =>
        new(product.Id, product.Price, product.IsAvailable, product.IsoCurrencyCode, product.LocalizedPrice);

    private void RegisterCatalogue()
    {
        foreach (var product in sources.Value.SelectMany(source => source.Products).Where(product => !string.IsNullOrEmpty(product.id)))
            products.RegisterInAppModel(product.id!, product);
    }

    private async Task CacheProducts(List<CachedProductInfo> prices)
    {
        try
        {
            await storage.SaveDataAsync(OfflineStorageType.IAPProducts, new CachedIAPProductData(prices, new DateTimeOffset(Stage.Clock.UtcNow).ToUnixTimeSeconds()));
            logger.Info($"Cached {prices.Count} IAP products for offline mode", ErrorTags.IAP);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to cache IAP products: {e}", ErrorTags.IAP);
        }
    }

    private async Task LoadCachedProducts()
    {
        try
        {
            if (await storage.GetDataAsync<CachedIAPProductData>(OfflineStorageType.IAPProducts) is not { products: { } cached } || IsInitialized)
                return;
            logger.Info($"Loaded {cached.Count} cached IAP products for offline mode", ErrorTags.IAP);
            TakePrices(cached);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to load cached IAP products: {e}", ErrorTags.IAP);
        }
    }

    private void TakePrices(IEnumerable<CachedProductInfo> known)
    {
        foreach (var product in known)
        {
            if (GetInApp(product.productId ?? "") is not { } model)
                continue;

            (model.price, model.localizedPrice) = (product.price, product.localizedPrice);
            (model.isoCurrencyCode, model.availableToPurchase) = (product.isoCurrencyCode, product.availableToPurchase);
        }

        EventManager.InvokeStoreControllerInitialized(products.InAppModels);
        SignalBus.Get<StoreProductsUpdatedSignal>().Invoke();
    }
}

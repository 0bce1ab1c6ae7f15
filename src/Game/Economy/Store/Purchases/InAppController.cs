using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Platform;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>The products have got their prices.</summary>
public sealed class StoreProductsUpdatedSignal : Signal;

/// <summary>
/// Carries a purchase from the button to the goods. The store of the machine delivers what was paid for until it hears
/// that the player has it, and the player has it when it is on the disk: a program that is killed anywhere between
/// gives the goods later, and only once.
/// </summary>
public sealed class InAppController(
    IIapService products,
    IPlatformStore platform,
    IAPVerifier verifier,
    InAppManager manager, PurchaseReports reports,
    IOfflineService offline,
    IOfflineStorageService storage,
    IGameShutdownCancellationTokenProvider shutdown,
    IAppsFlyerPurchaseConfiguration attribution,
    GameMetricsTrackService metrics,
    ILogger logger) : IService, IPlatformStoreListener
{
    private const double SecondsToNextVerification = 30;

    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, PlatformProduct> _platformProducts = [];
    private bool _hasStarted;

    // While the store of the machine has the player's attention.
    private PurchaseActions? _lastPurchaseActions;

    /// <summary>Whether anything can be bought now.</summary>
    public bool IsOpen => IsInitialized && !offline.IsOffline;

    /// <summary>Whether the store of the machine has said what it sells.</summary>
    public bool IsInitialized { get; private set; }

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<OnAuthenticationFinishedSignal>(), InitializeStorePurchasing);
        // The start's last configuration replaces the products' models, and with them the prices that the store has named.
        _subscriptions.On<GameDataLoadedSignal>(() => TakePrices(_platformProducts.Values));
        _subscriptions.On(SignalBus.Get<OfflineModeChangedSignal>(), OnModeChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    /// <summary>Once the backend knows the player: it has to verify what the store of the machine may deliver at once.</summary>
    public void InitializeStorePurchasing()
    {
        if (_hasStarted)
            return;
        _hasStarted = true;
        platform.Initialize([.. products.InAppModels], this);
    }

    public void BuyProduct(PurchaseActions purchaseActions)
    {
        var id = purchaseActions.productId;
        if (offline.IsOffline)
        {
            Refuse(PurchaseFailReason.NoInternetConnection, "In offline mode - purchases unavailable");
            return;
        }

        if (_lastPurchaseActions != null)
        {
            // A button was tapped twice: the player is already being asked.
            purchaseActions.onPurchaseFailAction?.Invoke();
            return;
        }

        manager.ActivateLoadingBar();
        _lastPurchaseActions = purchaseActions;
        if (!IsInitialized)
            Refuse(PurchaseFailReason.StoreUnInitialized, "Because store is not init");
        else if (_platformProducts.GetValueOrDefault(id) is not { IsAvailable: true } product)
            Refuse(PurchaseFailReason.InvalidPurchase, "Not purchasing product, either is not found or is not available for purchase");
        else
            platform.InitiatePurchase(product, purchaseActions.PromisedCoins);

        void Refuse(PurchaseFailReason reason, string why)
        {
            logger.Info($"BuyProduct FAIL {id}. {why}", ErrorTags.IAP);
            _lastPurchaseActions = null;
            manager.OnPurchaseFailed(reason, purchaseActions);
        }
    }

    void IPlatformStoreListener.OnInitialized(IReadOnlyList<PlatformProduct> known)
    {
        foreach (var product in known)
            _platformProducts[product.Id] = product;
        IsInitialized = true;
        TakePrices(known);
        storage.SaveDataAsync(OfflineStorageType.IAPProducts, new CachedIAPProductData([.. known])).Forget(ErrorTags.IAP);
    }

    void IPlatformStoreListener.OnPurchaseFailed(string productId, PurchaseFailReason reason)
    {
        if (TakeWaiting(productId) is { } waiting)
            manager.OnPurchaseFailed(reason, waiting);
    }

    void IPlatformStoreListener.ProcessPurchase(PlatformPurchase purchase) =>
        Process(purchase, TakeWaiting(purchase.Product.Id)).Forget(ErrorTags.IAP);

    /// <param name="waiting">Of the player who looks on; none for a purchase of earlier.</param>
    private async Task Process(PlatformPurchase purchase, PurchaseActions? waiting)
    {
        if (products.GetInAppModel(purchase.Product.Id) == null && !StoreData.IsGranted(purchase.TransactionId))
        {
            // Nobody knows what is in it. The store keeps it until a later catalogue does.
            logger.Error($"{purchase.Product.Id} was paid for, but is no longer sold", ErrorTags.IAP);
            if (waiting != null)
                manager.OnPurchaseDelayed(waiting);
            else
                metrics.TrackDynamicSkuRestoreFlow(purchase.Product.Id, result: false, source: "");
            return;
        }

        if (!StoreData.IsGranted(purchase.TransactionId))
            reports.BeforeVerification(purchase);
        while (!StoreData.IsGranted(purchase.TransactionId))
        {
            var outcome = await Examine(purchase, isRestored: waiting == null);
            shutdown.Token.ThrowIfCancellationRequested();
            AnnounceVerdict(purchase, outcome);
            switch (outcome)
            {
                case IAPVerifier.Outcome.Success when StoreData.IsGranted(purchase.TransactionId):
                    // The store delivered it twice.
                    break;
                case IAPVerifier.Outcome.Success when waiting != null:
                    manager.OnPurchaseSuccess(purchase, waiting);
                    break;
                case IAPVerifier.Outcome.Success:
                    manager.RestorePurchase(purchase);
                    break;
                case IAPVerifier.Outcome.InputReceiptMarshalError or IAPVerifier.Outcome.InvalidPurchase:
                    // It will never be worth anything.
                    platform.ConfirmPendingPurchase(purchase.TransactionId);
                    if (waiting != null)
                        manager.OnPurchaseFailed(Enum.Parse<PurchaseFailReason>($"{outcome}"), waiting);
                    return;
                default:
                    if (waiting != null)
                        manager.OnPurchaseDelayed(waiting);
                    waiting = null;
                    await Wait.RealSeconds(SecondsToNextVerification, shutdown.Token);
                    break;
            }
        }

        if (await Preferences.Current.WhenWritten())
            platform.ConfirmPendingPurchase(purchase.TransactionId);
    }

    private async Task<IAPVerifier.Outcome> Examine(PlatformPurchase purchase, bool isRestored)
    {
        if (!PlayerData.IsInAppVerificationEnabled)
            return IAPVerifier.Outcome.Success;

        reports.VerificationRequested(purchase, isRestored);
        return await verifier.SendVerifyPurchaseAsync(purchase);
    }

    // The attribution service may hold its report back for it. A check that has reached nobody is no verdict.
    private void AnnounceVerdict(PlatformPurchase purchase, IAPVerifier.Outcome outcome)
    {
        if (attribution.IsDelayAppsFlyerPurchaseEnabled
            && outcome is IAPVerifier.Outcome.Success or IAPVerifier.Outcome.InputReceiptMarshalError or IAPVerifier.Outcome.InvalidPurchase)
            SignalBus.Get<PurchaseValidationCompletedSignal>().Invoke(purchase.TransactionId, outcome == IAPVerifier.Outcome.Success);
    }

    /// <summary>Ends the player's waiting for the store of the machine; none when nobody waits for this product.</summary>
    private PurchaseActions? TakeWaiting(string productId)
    {
        if (_lastPurchaseActions is not { } actions || actions.productId != productId)
            return null;
        _lastPurchaseActions = null;
        return actions;
    }

    private void OnModeChanged(GameplayMode mode)
    {
        if (mode == GameplayMode.Offline && !IsInitialized)
            TakeLastPrices().Forget(ErrorTags.IAP);
    }

    // A game that began offline shows the prices of the last time.
    private async Task TakeLastPrices()
    {
        if (await storage.GetDataAsync<CachedIAPProductData>(OfflineStorageType.IAPProducts) is { } cached && !IsInitialized)
            TakePrices(cached.products);
    }

    private void TakePrices(IEnumerable<PlatformProduct> known)
    {
        foreach (var product in known)
        {
            if (products.GetInAppModel(product.Id) is not { } model)
                continue;
            (model.price, model.localizedPrice) = (product.Price, product.LocalizedPrice);
            (model.isoCurrencyCode, model.availableToPurchase) = (product.IsoCurrencyCode, product.IsAvailable);
        }

        SignalBus.Get<StoreProductsUpdatedSignal>().Invoke();
    }

    private sealed record CachedIAPProductData(List<PlatformProduct> products);
}

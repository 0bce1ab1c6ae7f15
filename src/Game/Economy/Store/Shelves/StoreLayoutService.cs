using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>The newer store's shelves for one player, and the products that wear a label.</summary>
public sealed record StorePackageParam(List<string> largeInAppList, List<string> mediumInAppList, List<string> smallInAppList)
{
    public string bestBundle { get; init; } = "";

    public string popularBundle { get; init; } = "";

    public string bestCoin { get; init; } = "";

    public string popularCoin { get; init; } = "";
}

/// <summary>Fills the shelves of a store.</summary>
public interface IStoreLayoutService
{
    /// <summary>Looks at the player of this moment; the lists follow from it.</summary>
    void FetchStorePackageData();

    List<InAppBundleParam> GetPreviewBundleParams();

    List<InAppBundleParam> GetAllBundleParams();

    /// <summary>None in the dynamic store.</summary>
    StorePackageParam? GetStorePackageParam();

    /// <summary>Only in the dynamic store.</summary>
    DynamicStorePackageParam? GetDynamicStorePackageParam();
}

/// <summary>The newer store's.</summary>
public sealed class StoreLayoutService(INewStoreService store, InAppModelConverterService converter, StorePasses passes) : IStoreLayoutService
{
    private StorePackageParam _package = new([], [], []);

    public void FetchStorePackageData()
    {
        var starter = store.CalculateStarterPackageCluster(StoreData.PlayerActivityTrackRecord.buyHistory);
        var (large, medium, small) = (store.GetLargeInAppIdList(starter), store.GetMediumInAppIdList(starter), store.GetSmallInAppIdList(starter));

        // The older pass stands only where the package keeps a place for it; the newer one needs none.
        var hasPlace = large.RemoveAll(StorePasses.IsPassProduct) > 0;
        if (passes.ForSale is { id: { } pass } && (hasPlace || passes.NewerProduct != null) && !large.Contains(pass))
            large.Add(pass);

        _package = new(large, medium, small)
        {
            bestBundle = store.GetInAppIdForBestBundleOffer(starter, medium),
            popularBundle = store.GetInAppIdForPopularBundleOffer(starter, medium),
            bestCoin = store.GetInAppIdForBestCoinOffer(starter, small),
            popularCoin = store.GetInAppIdForPopularCoinOffer(starter, small),
        };
    }

    public List<InAppBundleParam> GetPreviewBundleParams() =>
        Describe(StoreLayoutCalculator.CalculatePreviewStoreLayout(_package.largeInAppList, _package.mediumInAppList, _package.smallInAppList));

    public List<InAppBundleParam> GetAllBundleParams() =>
        [.. Sorted(Describe([.. _package.largeInAppList, .. _package.mediumInAppList, .. _package.smallInAppList]))];

    public StorePackageParam GetStorePackageParam() => _package;

    public DynamicStorePackageParam? GetDynamicStorePackageParam() => null;

    /// <summary>Each run of products of one kind by their order; nothing passes a special offer or another kind.</summary>
    private IEnumerable<InAppBundleParam> Sorted(List<InAppBundleParam> offers)
    {
        var run = 0;
        return offers
            .Select((offer, i) => (Offer: offer, Run: i > 0 && IsAlike(offers[i - 1], offer) ? run : ++run))
            .OrderBy(entry => entry.Run).ThenBy(entry => store.IsDecreasingOrder() ? -entry.Offer.Order : entry.Offer.Order)
            .Select(entry => entry.Offer);

        static bool IsAlike(InAppBundleParam one, InAppBundleParam other) => !one.IsSpecialOffer && !other.IsSpecialOffer && one.InAppType == other.InAppType;
    }

    private List<InAppBundleParam> Describe(List<string> ids) => store.SelectBestAndPopularOffer(
        converter.GetInAppBundleParams(ids), _package.bestBundle, _package.popularBundle, _package.bestCoin, _package.popularCoin);
}

/// <summary>The dynamic store's: in the order of the backend's display list.</summary>
public sealed class DynamicStoreLayoutService(
    DynamicStorePackageParam configuration, DynamicInAppModelConverterService converter, StorePasses passes, ILogger logger) : IStoreLayoutService
{
    private DynamicStoreConfigDisplayDataModel _display = new();

    public void FetchStorePackageData()
    {
        if (configuration.DynamicStoreConfigDisplayDataModel == null)
            logger.Error("Store config is not available from backend", ErrorTags.Rewards);
        _display = configuration.DynamicStoreConfigDisplayDataModel ?? new();
    }

    public List<InAppBundleParam> GetPreviewBundleParams() =>
        converter.GetInAppBundleParams(
            StoreLayoutCalculator.CalculatePreviewDynamicStoreLayout(_display, converter.GetCurrentFunnelPackId(), passes.ForSale?.id, passes.IsOlderForSale));

    public List<InAppBundleParam> GetAllBundleParams() =>
        converter.GetInAppBundleParams(StoreLayoutCalculator.CalculateAllDynamicStoreLayout(_display, converter.GetCurrentFunnelPackId(), passes.ForSale?.id));

    public StorePackageParam? GetStorePackageParam() => null;

    public DynamicStorePackageParam GetDynamicStorePackageParam() => configuration;
}

/// <summary>Finds the shelves of the store that runs.</summary>
public sealed class StoreShelves(INewStoreService store, StoreLayoutService classic, DynamicStoreLayoutService dynamic)
{
    /// <summary>As they are for the player now.</summary>
    public IStoreLayoutService Fetch()
    {
        IStoreLayoutService layout = store.IsDynamicStoreEnable() ? dynamic : classic;
        layout.FetchStorePackageData();
        return layout;
    }
}

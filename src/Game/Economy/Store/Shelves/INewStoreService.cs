using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Shelves;

/// <summary>Knows which store runs, and which of its offers are the player's.</summary>
public interface INewStoreService
{
    bool IsNewStoreEnable();

    bool IsDynamicStoreEnable();

    bool IsDecreasingOrder();

    // Copies of a package's three shelves.
    List<string> GetLargeInAppIdList(string starterPackId);

    List<string> GetMediumInAppIdList(string starterPackId);

    List<string> GetSmallInAppIdList(string starterPackId);

    // The package's first candidate that stands on the given shelf; empty when none does.
    string GetInAppIdForBestBundleOffer(string starterPackId, List<string> bundleList);

    string GetInAppIdForPopularBundleOffer(string starterPackId, List<string> bundleList);

    string GetInAppIdForBestCoinOffer(string starterPackId, List<string> coinList);

    string GetInAppIdForPopularCoinOffer(string starterPackId, List<string> coinList);

    /// <summary>The package after that of the last special offer that was bought; the last package stays.</summary>
    string CalculateStarterPackageCluster(IReadOnlyList<BuyHistoryItem> buyHistoryItems);

    /// <summary>One step on with each purchase, and some steps back after a long pause, though never to the first offer.</summary>
    string CalculateDynamicFunnelId(
        IReadOnlyList<BuyHistoryItem> buyHistoryItems, DateTime todayDate, IReadOnlyList<FunnelOffersModel> funnelOffersModels,
        int funnelResetHours, int funnelResetAmount);

    /// <summary>Labels the offers in place.</summary>
    List<InAppBundleParam> SelectBestAndPopularOffer(
        List<InAppBundleParam> inAppBundleParams, string bestBundleId, string popularBundleId, string bestCoinId, string popularCoinId);

    bool IsSaleDiscountEnable();

    bool IsCoinMoreTextEnable();

    string GetCoinMoreTextWithId(string? inAppId);

    /// <summary>"V2" while the dynamic store is open, else "V1".</summary>
    string GetStoreVersion();

    void AddQiroPassAnalyticsAdditions(
        Dictionary<string, object?> parameters, QiroPassPurchasePopUpOpenReason openReason, InAppModel? inAppModel, OpenStoreReason? openStoreReason = null);
}

/// <summary>The store's newer look, in which bought goods fly to their counters.</summary>
public interface IStoreRevampService
{
    bool IsEnabled { get; }

    /// <summary>With the revamp, without the coins that have not landed yet.</summary>
    int DisplayedCoinBalance { get; }
}

public sealed class StoreRevampService(IConfigDefaultsService toggles) : IStoreRevampService
{
    public bool IsEnabled => toggles.GetToggle("store_rewards_revamp", false);

    public int DisplayedCoinBalance => IsEnabled ? PlayerData.CoinExcludingQueue : PlayerData.Coin;
}

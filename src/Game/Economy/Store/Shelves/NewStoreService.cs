/*
 * Decides which package and funnel offer a player gets, which products wear a label and what the
 * analytics say of the pass pop-up. StoreLayoutService first asks CalculateStarterPackageCluster
 * for a package id, hands it to the list and offer lookups, and passes the labels it got to
 * SelectBestAndPopularOffer. Progress through packages and funnels is worked out from the buy
 * history: GetLastSpecialOffer finds where the player stopped and FindNextSpecialOffer steps on
 * from there. Nothing is cached here, so each call asks the repository or the toggles again.
 */
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Configuration;

namespace Oravine.Game.Economy.Store.Shelves;

public sealed class NewStoreService(INewStoreConfigRepository repository, IConfigDefaultsService toggles) : INewStoreService
{
    public bool IsNewStoreEnable() => repository.GetNewStoreConfigDataModel().isNewStoreEnable;

    /// <summary>
    /// StoreShelves picks the layout and StoreDoor the pop-up by this answer; in StoreDoor it wins
    /// over IsNewStoreEnable.
    /// </summary>
    public bool IsDynamicStoreEnable() => toggles.GetToggle("storeV2", false);

    // The shelves always rise, whatever the configuration says.
    public bool IsDecreasingOrder() => false;

    /// <summary>
    /// The spread makes a new list on each call. StoreLayoutService removes and adds passes in it
    /// and StoreLayoutCalculator sorts it in place, which would otherwise change the configuration
    /// itself.
    /// </summary>
    public List<string> GetLargeInAppIdList(string starterPackId) => [.. Package(starterPackId).largeInAppList];

    public List<string> GetMediumInAppIdList(string starterPackId) => [.. Package(starterPackId).mediumInAppList];

    public List<string> GetSmallInAppIdList(string starterPackId) => [.. Package(starterPackId).smallInAppList];

    /// <summary>
    /// The package's own offer list sets the priority, not the order of the shelf: the first of its
    /// entries that is also in bundleList wins.
    /// </summary>
    public string GetInAppIdForBestBundleOffer(string starterPackId, List<string> bundleList) =>
        Package(starterPackId).bestOfferBundleList.Find(bundleList.Contains) ?? "";

    public string GetInAppIdForPopularBundleOffer(string starterPackId, List<string> bundleList) =>
        Package(starterPackId).popularOfferBundleList.Find(bundleList.Contains) ?? "";

    public string GetInAppIdForBestCoinOffer(string starterPackId, List<string> coinList) =>
        Package(starterPackId).bestOfferCoinList.Find(coinList.Contains) ?? "";

    public string GetInAppIdForPopularCoinOffer(string starterPackId, List<string> coinList) =>
        Package(starterPackId).popularOfferCoinList.Find(coinList.Contains) ?? "";

    /// <summary>
    /// With packages A, B and C, a player who last bought B gets C, one who bought C stays on C,
    /// and one without a matching purchase gets A.
    /// </summary>
    public string CalculateStarterPackageCluster(IReadOnlyList<BuyHistoryItem> buyHistoryItems) =>
        repository.GetPackageIds() is [_, ..] ids ? ids[FindNextSpecialOffer(GetLastSpecialOffer(buyHistoryItems), ids)] : "";

    public string CalculateDynamicFunnelId(
        IReadOnlyList<BuyHistoryItem> buyHistoryItems, DateTime todayDate, IReadOnlyList<FunnelOffersModel> funnelOffersModels,
        int funnelResetHours, int funnelResetAmount)
    {
        List<string> ids = [.. funnelOffersModels.Select(offer => offer.PackId ?? "")];
        var last = GetLastSpecialOffer(buyHistoryItems);
        // An empty funnel has nothing to step through, so the offer bought last stands in.
        if (ids.Count == 0)
            return last?.inAppModel.Id ?? "";
        if (last == null)
            return ids[0];

        // When the funnel has changed under the player, the number of purchases says how far they are.
        var step = ids.Contains(last.inAppModel.Id!) ? FindNextSpecialOffer(last, ids) : buyHistoryItems.Count(bought => bought.inAppModel.IsSpecialOffer);
        // Clamped before the reset as well as after it. With four offers and seven purchases the
        // step is 3, and a reset of 2 leads to 1; unclamped, 7 - 2 = 5 would end at 3 again and
        // the reset would have no effect.
        step = Math.Min(step, ids.Count - 1);
        // TotalHours is cut to whole hours, so 23.9 hours do not yet meet a limit of 24. A reset
        // never leads back to the first offer when there are more.
        if ((int)(todayDate - last.dateTime).TotalHours >= funnelResetHours && funnelResetAmount > 0)
            step = Math.Max(1, step - funnelResetAmount);
        // In a funnel of one offer the floor of 1 above lies past the end, so the step is limited
        // once more.
        return ids[Math.Min(step, ids.Count - 1)];
    }

    public List<InAppBundleParam> SelectBestAndPopularOffer(
        List<InAppBundleParam> inAppBundleParams, string bestBundleId, string popularBundleId, string bestCoinId, string popularCoinId)
    {
        foreach (var offer in inAppBundleParams.Where(offer => offer.ID != ""))
        {
            // The flags are only ever switched on, so a label that the offer already had survives.
            // The offers are changed in place and the same list is returned.
            offer.OfferParam.IsBestOffer |= offer.ID == bestBundleId || offer.ID == bestCoinId;
            offer.OfferParam.IsPopularOffer |= offer.ID == popularBundleId || offer.ID == popularCoinId;
        }

        return inAppBundleParams;
    }

    public bool IsSaleDiscountEnable() => repository.GetNewStoreConfigDataModel().isSaleDiscountEnable;

    public bool IsCoinMoreTextEnable() => repository.GetNewStoreConfigDataModel().isCoinMoreTextEnable;

    public string GetCoinMoreTextWithId(string? inAppId) => repository.GetCoinMoreTextWithId(inAppId);

    public string GetStoreVersion() => IsDynamicStoreEnable() ? "V2" : "V1";

    public void AddQiroPassAnalyticsAdditions(
        Dictionary<string, object?> parameters, QiroPassPurchasePopUpOpenReason openReason, InAppModel? inAppModel, OpenStoreReason? openStoreReason = null)
    {
        var isFailScreen = openReason == QiroPassPurchasePopUpOpenReason.FailScreen;
        // The fail screen counts as the store, so it also reports an impression source, even
        // without an openStoreReason.
        var isInStore = isFailScreen || openReason == QiroPassPurchasePopUpOpenReason.Store;
        (parameters["store_version"], parameters["type"], parameters["source"]) = (GetStoreVersion(), "Qiro Pass", isInStore ? "Store" : "Badge");
        if (isInStore)
            parameters["impression_source"] = isFailScreen || openStoreReason != null ? StoreReports.ImpressionSourceOf(openStoreReason, isFailScreen) : "";
        if (inAppModel == null)
            return;

        parameters["SKU_1"] = inAppModel.id;
        RewardsUtil.AddAllRewardParams(parameters, inAppModel.giftData);
        if (inAppModel.giftData != null)
            parameters["reward_items"] = StoreReports.RewardItems(inAppModel.giftData);
    }

    /// <summary>
    /// Takes the last entry by position, not by date, so the history must run from oldest to
    /// newest; StoreHistoryState.Raise sorts it that way after a merge.
    /// </summary>
    private static BuyHistoryItem? GetLastSpecialOffer(IReadOnlyList<BuyHistoryItem> history) =>
        history.LastOrDefault(bought => bought.inAppModel is { IsSpecialOffer: true, Id.Length: > 0 });

    /// <summary>The first place for an offer that is not in the list.</summary>
    private static int FindNextSpecialOffer(BuyHistoryItem? last, List<string> ids) =>
        Math.Min(ids.FindIndex(id => id == last?.inAppModel.Id) + 1, ids.Count - 1);

    /// <summary>
    /// An unknown package id gives a fresh model instead of null, so the callers can read its lists
    /// directly.
    /// </summary>
    private StorePackageModel Package(string id) => repository.GetStorePackageModelWithId(id) ?? new();
}

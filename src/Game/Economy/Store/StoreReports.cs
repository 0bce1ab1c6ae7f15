using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Configuration;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Rounding;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Economy.Store;

/// <summary>What reports say of the offer that a button sells.</summary>
public sealed record NewStoreStatReporter(string InAppId, bool IsInSale, bool IsBestOffer, bool IsPopularOffer) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary) =>
        (dictionary["inAppId"], dictionary["inSale"], dictionary["bestOffer"], dictionary["popularOffer"]) = (InAppId, IsInSale, IsBestOffer, IsPopularOffer);
}

/// <summary>Tells whether the store opened in a sale.</summary>
public sealed record OpenMarketStatReporter(bool IsInSale) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary) => dictionary["inSale"] = IsInSale;
}

/// <summary>The texts by which the store's reports name things.</summary>
public static class StoreReports
{
    public static string RewardItems(IEnumerable<GiftData>? gifts) => Json.Write(RewardsUtil.GetCalculatedRewards(gifts));

    public static string ImpressionSourceOf(OpenStoreReason? reason, bool isFailScreen) =>
        isFailScreen ? "fail_are_you_sure_screen" : reason == OpenStoreReason.CoinVisualizer ? "StoreBadgeClicked" : "OOC";
}

/// <summary>Reports what the player does in the newer and the dynamic store, each as a stat and as an event.</summary>
public sealed class NewStoreStatSender(
    LiveEventAnalyticsService events,
    VLMAnalytics inHouse,
    GameStatsManager stats,
    INewStoreService store,
    IStoreSaleService sales,
    IIapService products,
    StorePasses passes,
    DynamicStorePackageParam dynamicStore,
    Lazy<IDailyPuzzleAnalytics> dailyPuzzle,
    IGameStateManager gameState) : IDynamicStoreStats
{
    // The reports expect this value in every sale, whatever its own ratio.
    private const float ReportedSaleRatio = 0.5f;

    private static bool InSale => StoreData.PlayerActivityTrackRecord.inSale;

    public void SendOpenMarketEvent()
    {
        Stat("open_market", new OpenMarketStatReporter(InSale)).Send();
        events.SendOpenMarketStat(InSale);
    }

    public void SendClickStoreMoreButtonEvent()
    {
        Stat("click_store_more_button").Send();
        events.SendClickStoreMoreButtonStat();
    }

    public void SendClickStoreRestoreButtonEvent()
    {
        Stat("click_store_restore_button").Send();
        events.SendClickStoreRestoreButtonStat();
    }

    public void SendCloseStoreEvent()
    {
        var state = gameState.GameState == GameState.DAILYQUEST ? dailyPuzzle.Value.AnalyticsGameState : $"{gameState.GameState}";
        Stat("close_newstore").AddExtraStat("game_state", state).Send();
        events.SendCloseNewStoreStat();
    }

    public void SendClickPurchaseButtonEvent(NewStoreStatReporter offer)
    {
        Stat("click_store_purchase_button", offer).Send();
        events.SendClickStorePurchaseButtonStat(offer.InAppId, offer.IsInSale, offer.IsBestOffer, offer.IsPopularOffer);
    }

    public void SendNewStorePurchaseEvent(NewStoreStatReporter offer)
    {
        Stat("purchased_from_newstore", offer).Send();
        events.SendPurchasedFromNewStoreStat(offer.InAppId, offer.IsInSale, offer.IsBestOffer, offer.IsPopularOffer);
    }

    public void SendSalePurchaseEvent(InAppBundleParam offer)
    {
        var (sale, goods) = (offer.SaleParam, offer.RewardParam);
        events.SendPurchasedFromSaleStat(
            offer.ID, offer.Product.isoCurrencyCode, (float)offer.Product.localizedPrice, products.GetDollarEquivalent(offer.ID), ReportedSaleRatio,
            sale.NewCoinAmount - sale.OldCoinAmount, sale.NewCoinAmount, goods.UndoCount, goods.ShuffleCount, goods.HintCount, goods.LifeCount,
            $"{{Coins:{sale.OldCoinAmount}, Undo:{goods.UndoCount}, SuperUndo:{goods.HintCount}, Shuffle:{goods.ShuffleCount}, unlimited_life:{goods.LifeCount}}}");
    }

    /// <param name="impression">"Preview" or "Full".</param>
    public void SendStoreImpressionStat(string impression, OpenStoreReason reason, List<InAppBundleParam> offers)
    {
        var entries = offers.FindAll(offer => offer.InAppType != InAppType.QiroPass || passes.IsOlderForSale).ConvertAll(EntryOf);
        events.SendStoreImpressionStat(
            impression, reason, InSale, InSale ? sales.GetRemainingSaleDurationInSeconds() / 60 : 0,
            offers.FindLast(offer => offer.IsSpecialOffer) is { } special ? EntryOf(special) : "",
            entries.Count == 0 ? "" : $"{{{string.Join(", ", entries)}}}", entries.Count);

        string EntryOf(InAppBundleParam offer) => store.IsDynamicStoreEnable() ? $"{offer.ID}_{offer.PackId ?? "qiro_pass"}" : offer.ID;
    }

    public IReadOnlyDictionary<string, object?> GetDynamicStoreStats(int bundleAmountsToReport, InAppModel? purchasedInAppModel)
    {
        var values = new Dictionary<string, object?> { ["store_version"] = store.GetStoreVersion(), ["amount"] = bundleAmountsToReport };
        if (!store.IsDynamicStoreEnable())
            return values;

        if (purchasedInAppModel is { } bought)
            (values["SKU_1"], values["key_sku_1"]) = (bought.id, $"{bought.id}_{bought.packId}");
        if (dynamicStore.DynamicStoreConfigDisplayDataModel?.FunnelSettings is [{ } funnel, ..])
            (values["cooldown"], values["recourse"]) = (funnel.FunnelResetHours, funnel.FunnelOfferRecourse);
        values["in_sale"] = InSale;
        if (InSale)
            values["sale_ratio"] = Math.Round(StoreData.SaleMultiplier - 1, 2);
        return values;
    }

    private StatSender Stat(string name, IStatReporter? first = null) => new StatSender(name, [first, stats], inHouse).AddExtraStat("progress", PlayerData.Progress);
}

/// <summary>Reports how a sale that has just begun rounds the coins of each product.</summary>
public sealed class SendStoreGrrActivatedStatCommand(List<InAppBundleParam> inAppBundleParams, IGlobalRoundingService rounding, LiveEventAnalyticsService events)
    : ICommand
{
    public void Execute()
    {
        if (!rounding.IsEnabled())
            return;

        var sale = StoreData.PlayerActivityTrackRecord;
        var products = inAppBundleParams.Where(_ => sale.inSale).Select(offer => new Product(
            offer.ID, offer.SaleParam.OldCoinAmount, offer.SaleParam.SaleMultiplier, offer.SaleParam.NewCoinAmountBeforeRound, offer.SaleParam.NewCoinAmount,
            nameof(GiftType.Coin)));
        events.SendGlobalRoundingRulesTriggeredStat(
            SaleAnnouncer.EventName, Stage.Clock.ToUtc(sale.saleStartTime), Stage.Clock.ToUtc(sale.saleEndTime), JArray.FromObject(products));
    }

    private sealed record Product(string ProductId, int BaseAmount, float Multiplier, int FromAmount, int FinalAmount, string Type);
}

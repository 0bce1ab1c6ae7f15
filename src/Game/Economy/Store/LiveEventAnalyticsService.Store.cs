using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store;

namespace Oravine.Game.Base.Analytics;

// The store with its sales and offers, the piggy bank and the refill bundle.
public sealed partial class LiveEventAnalyticsService
{
    // The reports expect this value in every sale, whatever its own ratio.
    private const double ReportedSaleRatio = 0.5;

    private Lazy<IDynamicStoreStats> _storeStats = null!;

    public void SendPiggyBankBroken() => CreateEvent("PiggyBankBroken").Send();

    public void SendPiggyBankView(bool forced, bool purchasable, string impressionSource) => CreateEvent("PiggyBankView")
        .AddParam("forced", forced.ToAnalyticsBool())
        .AddParam("purchasable", purchasable.ToAnalyticsBool())
        .AddParam("impression_source", impressionSource)
        .Send();

    public void SendRefillBannerPackClickStat() => CreateEvent("RefillBannerPackClick").Send();

    public void SendRefillBannerPackImpressionStat() => CreateEvent("RefillBannerPackImpression").Send();

    public void SendClickStoreMoreButtonStat() => CreateEvent("click_store_more_button").Send();

    public void SendClickStoreRestoreButtonStat() => CreateEvent("restore_purchase_button_clicked").Send();

    public void SendCloseNewStoreStat() => CreateEvent("close_newstore").AddParam("game_state", GameState).Send();

    public void SendOpenMarketStat(bool isInSale) => CreateEvent("openmarket").AddParam("in_sale", isInSale.ToAnalyticsBool()).Send();

    public void SendOnMarketOpenStat(string? specialOfferId, OpenStoreReason openStoreReason) => CreateEvent("openmarket")
        .AddParam("open_store_reason", openStoreReason)
        .AddParam("special_offer_id", specialOfferId)
        .AddParam("board_ids", GetBoardIds())
        .AddParam("game_state", GameStateText)
        .Send();

    public void SendClickStorePurchaseButtonStat(string inAppId, bool isInSale, bool isBestOffer, bool isPopularOffer) => CreateEvent("click_store_purchase_button")
        .AddParam("in_app_id", inAppId)
        .AddParam("in_sale", isInSale.ToAnalyticsBool())
        .AddParam("best_offer", isBestOffer.ToAnalyticsBool())
        .AddParam("popular_offer", isPopularOffer.ToAnalyticsBool())
        .Send();

    public void SendPurchasedFromNewStoreStat(string inAppId, bool isInSale, bool isBestOffer, bool isPopularOffer) => CreateEvent("purchased_from_newstore")
        .AddParam("in_app_id", inAppId)
        .AddParam("best_offer", isBestOffer.ToAnalyticsBool())
        .AddParam("popular_offer", isPopularOffer.ToAnalyticsBool())
        .AddParam("in_sale", isInSale.ToAnalyticsBool())
        .AddParamIfNotNull("store_sale_ratios", isInSale ? ReportedSaleRatio : null)
        .Send();

    public void SendPurchasedFromSaleStat(
        string inAppId, string? currency, float price, double dollarEquivalent, float saleRatio, int extraCoins, int rewardCoins,
        int rewardUndo, int rewardShuffle, int rewardSuperUndo, int rewardLimitlessLife, string? rewardItems) => CreateEvent("sale_purchased")
        .AddParam("product", inAppId)
        .AddParam("currency", currency)
        .AddParam("price", price)
        .AddParam("dollar_equivalent", dollarEquivalent)
        .AddParam("sale_ratio", saleRatio)
        .AddParam("extra_coins", extraCoins)
        .AddParam("reward_coins", rewardCoins)
        .AddParam("reward_unlimited_life", rewardLimitlessLife)
        .AddParam("reward_items", rewardItems)
        .Send();

    public void SendStoreImpressionStat(
        string impression, OpenStoreReason reason, bool sale, int saleDuration, string? storeBundleName, string? packList, int bundlesAmount) =>
        CreateEvent("store_impression")
            .AddParam("store_screen", impression)
            .AddParam("impression_source", reason == OpenStoreReason.CoinVisualizer ? "StoreBadgeClicked" : "OOC")
            .AddParam("sale_enabled", sale.ToAnalyticsBool())
            .AddParam("store_bundle", storeBundleName)
            .AddParam("game_state", GameStateText)
            .AddParamIfNotNull("sale_duration_left", sale ? saleDuration : null)
            .AddParamIfNotNull("store_pack_list", NullIfEmpty(packList))
            .AddParams(_storeStats.Value.GetDynamicStoreStats(bundlesAmount, null))
            .Send();

    public void SendGlobalRoundingRulesTriggeredStat(string eventName, DateTime originalStartTimeUtc, DateTime endTimeUtc, JArray products) =>
        CreateEvent("grr_triggered")
            .AddParam("event_id", StringUtils.GenerateEventId(eventName, originalStartTimeUtc, endTimeUtc))
            .AddParam("products", products.ToString(Formatting.None))
            .Send();

    public void SendPromotionActivationStat(
        string eventName, string type, DateTime startTimeUtc, DateTime endTimeUtc, string promotionEventId, string? configurationSource, bool isSale,
        string? promotionConfigurationId = null)
    {
        var activation = CreateEvent("promotion_activation")
            .AddParam("promotion_event_id", promotionEventId)
            .AddParam("promotion_event_name", eventName)
            .AddParam("type", type);
        WithDates(activation, startTimeUtc, endTimeUtc)
            .AddParamIfNotNull("promotion_configuration_id", promotionConfigurationId)
            .AddParamIfNotNull("configuration_origin", configurationSource)
            .AddParam("in_sale", isSale)
            .Send();
    }

    public void SendPromotionImpressionStat(
        string eventName, string type, string impressionSource, string rewardItems, IEnumerable<GiftData>? gifts, string promotionID,
        string? promotionConfigurationId, IReadOnlyDictionary<string, object?>? additionalParams = null, string? configurationSource = null, bool isSale = false)
    {
        var sum = RewardsUtil.GetCalculatedRewards(gifts);
        SendPromotionImpressionStat(
            eventName, type, impressionSource, rewardItems, sum.Coins, sum.Undo, sum.SuperUndo, sum.Shuffle, sum.Magnet,
            sum.LimitedSuperUndo, sum.LimitedShuffle, sum.LimitedUndo, sum.LimitedMagnet, sum.Life, sum.UnlimitedLife,
            promotionID, promotionConfigurationId, additionalParams, configurationSource, isSale);
    }

    public void SendPromotionImpressionStat(
        string eventName, string type, string impressionSource, string rewardItems, int coin, int undo, int superUndo, int shuffle, int magnet,
        int limitedSuperUndo, int limitedShuffle, int limitedUndo, int limitedMagnet, int life, int limitlessLife, string promotionID,
        string? promotionConfigurationId, IReadOnlyDictionary<string, object?>? additionalParams = null, string? configurationSource = null, bool isSale = false) =>
        CreatePromotionEvent("promotion_impression", promotionID, promotionConfigurationId, eventName, type)
            .AddParam("impression_source", impressionSource)
            .AddParam("reward_items", rewardItems)
            .AddParam("reward_coins", coin)
            .AddParam("reward_life", life)
            .AddParam("reward_unlimited_life", limitlessLife)
            .AddParam("in_sale", isSale)
            .AddParam("reward_limited_super_undo", limitedSuperUndo)
            .AddParam("reward_limited_shuffle", limitedShuffle)
            .AddParam("reward_limited_undo", limitedUndo)
            .AddParam("reward_limited_magnet", limitedMagnet)
            .AddParamIfNotNull("configuration_origin", configurationSource)
            .AddParams(additionalParams)
            .Send();

    public void SendPromotionPopUpClickStat(
        string id, string? promotionConfigurationId, string eventName, string type, IReadOnlyDictionary<string, object?>? additionalParams = null,
        string? configurationSource = null, bool inSale = false) =>
        CreatePromotionEvent("promotion_popup_click", id, promotionConfigurationId, eventName, type)
            .AddParam("in_sale", inSale)
            .AddParamIfNotNull("configuration_origin", configurationSource)
            .AddParams(additionalParams)
            .Send();

    [Inject]
    private void InjectStore(Lazy<IDynamicStoreStats> storeStats) => _storeStats = storeStats;

    private IAnalyticsEvent CreatePromotionEvent(string name, string id, string? configurationId, string eventName, string type) => CreateEvent(name)
        .AddParam("promotion_event_id", id)
        .AddParam("promotion_configuration_id", configurationId)
        .AddParam("promotion_event_name", eventName)
        .AddParam("type", type);
}

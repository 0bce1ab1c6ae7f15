using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Promotions.Reports;

// What the store and the inventory report of a bought offer.
public static partial class PromotionAnalyticUtilities
{
    public static Dictionary<string, object?> CreateInAppPurchaseParams(
        PromotionViewData promotionViewData, PromotionLiveOpOffersData purchasedOffer, IIapService iapService, ILogger logger)
    {
        var fields = new Dictionary<string, object?>(promotionViewData.AnalyticsPayload);
        if (PromotionUtilities.IsMultiLaneAchievement(promotionViewData.EventSubType) && purchasedOffer.Payment.Type == OfferPaymentKind.Real)
            fields["request_id"] = Guid.NewGuid().ToString();
        if (promotionViewData.FindOffer(purchasedOffer.Id) is not { } visibleOffer)
        {
            logger.Error($"Failed to enrich in_app_purchase_client due to an error finding a matching offer in Data, similar to View. {purchasedOffer.Id}");
            return fields;
        }

        AddCommonPromotionFields(fields, promotionViewData, visibleOffer);
        AddPayTableEntry(fields, visibleOffer, promotionViewData.PromotionName, payTableIndex: 1, iapService);
        fields["source"] = "Promotion";
        fields["impression_source"] = promotionViewData.ImpressionSource;
        if (promotionViewData.ImpressionSource == "LobbyReturn")
            fields["game_state"] = "LOBBY";
        fields["product_id"] = null;
        return fields;
    }

    public static InventoryUpdatePayload CreateInventoryUpdatePayload(
        string promotionId, string? promotionName, string? promotionGroupType, string? promotionSubType, PromotionLiveOpOffersData offerData,
        int purchasedOfferIndex, PromotionViewData? promotionViewData)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(offerData.Payment switch
        {
            { Type: OfferPaymentKind.Real } => InventoryUpdateReason.IAP,
            { Currency: OfferCurrencyKind.Free } => InventoryUpdateReason.IAPFree,
            _ => InventoryUpdateReason.IAPSoftCurrency,
        });

        var fields = payload.ExtraInfoStreaming;
        fields["source"] = promotionSubType;
        fields["event_id"] = promotionId;
        fields["step"] = purchasedOfferIndex;
        fields["is_challenge_ind"] = offerData.Mission != null;
        if (promotionViewData?.ProgressBar is { } bar)
            fields["total_accumulated_points"] = bar.Progress.Value;
        if (offerData.Payment.Type == OfferPaymentKind.Real)
        {
            fields["SKU"] = offerData.Sku;
            fields["product_id"] = offerData.Sku;
            fields["key_sku"] = GetKeySku(offerData.Sku, purchasedOfferIndex, promotionName);
        }

        if (offerData.Mission is { } mission)
        {
            fields["task_type"] = mission.MissionType;
            fields["task_amount"] = mission.TargetProgress;
            fields["stage"] = mission.TabIndex;
            fields["is_block_linear_mission"] = offerData.IsBlockLinear;
            fields["accumulated_points"] = offerData.MilestonePoints;
            fields["is_milestone"] = false;
        }

        if (promotionGroupType == PromotionUtilities.InLevelBoosters)
            fields["sub_type"] = "in_level_booster_permanent_promotion";
        if (promotionViewData?.OffersGroups?.Find(group => group.OffersIndex.Contains(offerData.Index)) is { } offersGroup)
            fields["group_id"] = offersGroup.ID;
        AddRewardsFields(fields, offerData.Rewards ?? offerData.LegacyRewards, offerData.Id);
        return payload;
    }
}

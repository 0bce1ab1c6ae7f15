using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Promotions.Reports;

// The reports that are about one offer. Most are not sent for the header of a tab.
public sealed partial class PromotionsAnalyticsService
{
    private static string? GetUnsupportedRewards(PromotionOfferViewData offer)
    {
        var unsupported = RewardsUtil.GetAggregatedGiftsFromGenericRewards(offer.Rewards ?? new([])).FindAll(gift => gift.giftType switch
        {
            GiftType.Booster => !Enum.IsDefined((BoosterType)gift.type),
            GiftType.LimitedBooster => !Enum.IsDefined((LimitedBoosterType)gift.type),
            var type => !Enum.IsDefined(type),
        });
        return unsupported.Count > 0 ? Json.Write(unsupported.Select(gift => $"{gift}")) : null;
    }

    private void SendImpressionAnalytic(PromotionImpressionPayload impression, bool isOpen)
    {
        var (viewData, visibleOffers) = impression;
        Report($"{nameof(SendImpressionAnalytic)} for popup state open: {isOpen}", isOpen ? "promotion_impression" : "promotion_popup_closed", viewData, fields =>
        {
            var offer = PromotionAnalyticUtilities.FindUserCurrentOffer(visibleOffers);
            AddSources(fields, viewData);
            AddRealPurchaseSkuData(fields, offer);
            PromotionAnalyticUtilities.UpdateImpressionsCount(fields, viewData.Id);
            PromotionAnalyticUtilities.AddCommonPromotionFields(fields, viewData, offer);
            PromotionAnalyticUtilities.AddGroupsPromotionFields(fields, viewData);
            PromotionAnalyticUtilities.AddMissionPromotionFields(fields, offer);
            if (GetUnsupportedRewards(offer) is { } unsupported)
                fields["unsupported_rewards"] = unsupported;
            foreach (var (index, visible) in visibleOffers.Index())
                PromotionAnalyticUtilities.AddPayTableEntry(fields, visible, viewData.PromotionName, index + 1, iapService);
            fields["is_next_free"] = IsNextFree(visibleOffers, offer);
            AddLanes(fields, viewData);
        });
    }

    private void OnPromotionTooltipDisplayed(string promotionId, PromotionTooltipDisplayedAnalyticsPayload tooltip) =>
        Report(nameof(OnPromotionTooltipDisplayed), "tooltip_opened", tooltip.PromotionViewData, fields =>
        {
            if (tooltip.PromotionOfferViewData?.Rewards is { } rewards)
            {
                var totals = RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards));
                fields["reward_items"] = Json.Write(totals);
                RewardsUtil.AddAllRewardParams(fields, totals);
            }

            (fields["tooltip_type"], fields["step"], fields["page_name"]) = (tooltip.PromotionOfferViewData?.MissionData?.MissionTooltip, tooltip.Step, promotionId);
            PromotionAnalyticUtilities.AddGroupsPromotionFields(fields, tooltip.PromotionViewData);
        });

    private void OnPromotionOfferUnlocked(PromotionOfferUnlockedPayload unlocked)
    {
        var viewData = unlocked.PromotionViewData;
        var offer = viewData.OffersData[unlocked.OfferIndex];
        if (offer.IsTab || (PromotionUtilities.IsMultiLaneAchievement(viewData.EventSubType) && unlocked.Reason == null))
            return;

        Report(nameof(OnPromotionOfferUnlocked), "promotion_offer_unlocked", viewData, fields =>
        {
            fields["action"] = unlocked.UnlockingOfferIndex + 1;
            AddOffer(fields, viewData, offer);
            PromotionAnalyticUtilities.AddMissionPromotionFields(fields, offer);
            MultiLaneAnalyticUtilities.AddLaneFields(fields, viewData, offer);
            MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(fields, viewData);
            if (unlocked.Reason != null)
                fields["reason"] = unlocked.Reason;
        });
    }

    private void OnPromotionOfferPurchaseClicked(PromotionOfferPurchaseClickedPayload payload)
    {
        var (viewData, click) = payload;
        if (viewData.FindOffer(click.OfferId) is { IsTab: true } header && !MultiLaneAnalyticUtilities.IsPaidLane(viewData, header))
            return;

        Report(nameof(OnPromotionOfferPurchaseClicked), "promotion_popup_click", viewData, fields =>
        {
            var offer = viewData.OffersData.First(each => each.OfferId == click.OfferId);
            fields["button_type"] = "Purchase";
            AddSources(fields, viewData);
            (fields["clicked_button"], fields["button_value"]) = (click.ClickedButtonIndex, click.OfferButtonText);
            fields["coordinates"] = FormattableString.Invariant($"{click.ClickPositionX}:{click.ClickPositionY}");
            AddOffer(fields, viewData, offer);
            PromotionAnalyticUtilities.AddMissionPromotionFields(fields, offer);
            PromotionAnalyticUtilities.AddGroupsPromotionFields(fields, viewData);
            fields["is_next_free"] = IsNextFree(viewData.OffersData, offer);
            MultiLaneAnalyticUtilities.AddClickFields(fields, viewData, offer, click.ClickType);
            AddLanes(fields, viewData);
        });
    }

    private void OnPromotionSoftCurrencyPurchase(SoftCurrencyPurchasePayload payload)
    {
        var context = payload.PromotionPurchaseContext;
        if (context.PromotionViewData is not { } viewData
            || viewData.FindOffer(context.OfferData.Id) is not { IsTab: false, PaymentData.PaymentKind: OfferPaymentKind.Virtual } offer)
            return;

        var isBooster = context.GroupType == PromotionUtilities.InLevelBoosters;
        Report(nameof(OnPromotionSoftCurrencyPurchase), "in_app_purchase_soft_currency_client", viewData, fields =>
        {
            AddSources(fields, viewData);
            AddOffer(fields, viewData, offer);
            if (fields["type"] is PromotionUtilities.PermanentPromotion)
                (fields["amount"], fields["source"]) = (offer.Rewards?.Rewards.FirstOrDefault()?.Amount, "Coin");
            if (isBooster)
                fields["group_type"] = "booster";
        });

        if (offer.PaymentData.IsFree)
            return;
        var price = context.OfferData.Payment.Price;
        appCycle.SendSoftCurrencyStat(
            InventorySpendType.Coin, InventorySpendSource.Coin, InventorySpendReason.InAppPurchaseSoftCurrency, price, price,
            new Dictionary<string, object?> { ["event_id"] = viewData.Id, ["sub_type"] = isBooster ? $"in_level_boosters_promotion_{context.SubType}" : null });
    }

    // It tells the counts from before the claim that has set the offers moving.
    private void OnPromotionAnimationStarted(PromotionAnimationStatePayload payload) =>
        ReportMove(nameof(OnPromotionAnimationStarted), "promotion_animation_started", payload, (fields, offer) =>
            (fields["quantity"], fields["consumed"]) = (offer.PurchasesLeft + 1, offer.PurchaseLimit - offer.PurchasesLeft - 1));

    private void OnPromotionAnimationFinished(PromotionAnimationStatePayload payload) =>
        ReportMove(nameof(OnPromotionAnimationFinished), "promotion_animation_ended", payload, PromotionAnalyticUtilities.AddMissionPromotionFields);

    private void ReportMove(string handler, string name, PromotionAnimationStatePayload payload, Action<IDictionary<string, object?>, PromotionOfferViewData> addOwn)
    {
        var viewData = payload.PromotionViewData;
        if (viewData.OffersData[payload.OfferIndex] is not { IsTab: false } offer)
            return;

        Report(handler, name, viewData, fields =>
        {
            AddOffer(fields, viewData, offer);
            addOwn(fields, offer);
            MultiLaneAnalyticUtilities.AddLaneFields(fields, viewData, offer);
            MultiLaneAnalyticUtilities.AddCurrentBadgeLocation(fields, viewData);
            fields["is_next_free"] = IsNextFree(viewData.OffersData, offer);
        });
    }

    private void AddOffer(IDictionary<string, object?> fields, PromotionViewData viewData, PromotionOfferViewData offer)
    {
        PromotionAnalyticUtilities.AddPayTableEntry(fields, offer, viewData.PromotionName, payTableIndex: 1, iapService);
        AddRealPurchaseSkuData(fields, offer);
        PromotionAnalyticUtilities.AddCommonPromotionFields(fields, viewData, offer);
    }

    private void AddRealPurchaseSkuData(IDictionary<string, object?> fields, PromotionOfferViewData offer)
    {
        if (offer.PaymentData is not { PaymentKind: OfferPaymentKind.Real, Sku: { } sku } || iapService.GetInAppModel(sku) is not { } product)
            return;
        fields["price_point_usd"] = (float)inAppConfigDataService.GetDollarEquivalent(product.id ?? sku);
        (fields["price"], fields["currency"]) = ((float)product.localizedPrice, product.isoCurrencyCode);
    }
}

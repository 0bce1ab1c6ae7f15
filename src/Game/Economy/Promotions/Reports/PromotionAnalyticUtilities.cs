using System.Globalization;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Presentation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Legacy;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions.Reports;

/// <summary>Describes a promotion and its offers to the analytics. Where <c>Add</c> is used, a name that is there already is a fault.</summary>
public static partial class PromotionAnalyticUtilities
{
    private const string ImpressionsLog = "impressions_log";

    public static int WholeMinutes(long milliseconds) => (int)Math.Clamp(milliseconds / TimeSpan.MillisecondsPerMinute, int.MinValue, int.MaxValue);

    public static int CountPaidOffers(PromotionLiveOpConfig config) => config.Offers.Count(offer => offer.Payment.Type == OfferPaymentKind.Real);

    public static void EnrichViewAnalyticsPayload(IDictionary<string, object?> eventParams, string promotionId, PromotionLiveOpConfig promotionConfig)
    {
        var now = Container.Root?.TryResolve<ITimeProvider>()?.ServerTimeInMilliseconds;
        eventParams["event_id"] = promotionId;
        eventParams["promotion_configuration_id"] = promotionConfig.Name;
        eventParams["type"] = promotionConfig.Type;
        eventParams["sub_type"] = promotionConfig.SubType;
        eventParams["group_type"] = promotionConfig.GroupType;
        eventParams["start_date"] = promotionConfig.StartDate;
        eventParams["end_date"] = promotionConfig.EndDate;
        eventParams["duration"] = WholeMinutes(promotionConfig.EndDate - promotionConfig.StartDate);
        eventParams["time_left"] = WholeMinutes(promotionConfig.EndDate - now ?? 0);
        eventParams["creative"] = promotionConfig.Theme?.Id;
        eventParams["amount"] = CountPaidOffers(promotionConfig);
        eventParams["total_missions_count"] = promotionConfig.Offers.Count(offer => offer.Mission is { IsTab: false });
        AddSoftCoinAmount(eventParams, promotionConfig);
    }

    public static void AddSoftCoinAmount(IDictionary<string, object?> eventParams, PromotionLiveOpConfig promotionConfig)
    {
        if (promotionConfig is { Type: PromotionUtilities.PermanentPromotion, Offers: [var first, ..] })
            eventParams["coins_amount"] = first.Payment.Price;
    }

    public static void AddImpressionFields(IDictionary<string, object?> eventParams, string promotionId, PromotionLiveOpConfig liveOpConfig)
    {
        eventParams["promotion_priority"] = liveOpConfig.Priority;
        eventParams[ImpressionsLog] = ByTrigger(trigger => ShownCount(promotionId, trigger.Trigger));
        eventParams["frequency"] = ByTrigger(trigger => trigger.Frequency);
        eventParams["capping"] = ByTrigger(trigger => trigger.Capping);
        eventParams["first_run"] = ByTrigger(trigger => trigger.FirstRun);

        string ByTrigger(Func<LiveOpTriggerData, int> value) => Json.Write(liveOpConfig.DisplayTriggers.ToDictionary(trigger => trigger.Trigger ?? "", value));
    }

    public static void UpdateImpressionsCount(IDictionary<string, object?> eventParams, string promotionId)
    {
        var triggers = Json.Read<Dictionary<string, int>>($"{eventParams[ImpressionsLog]}")!.Keys;
        eventParams[ImpressionsLog] = Json.Write(triggers.ToDictionary(name => name, name => ShownCount(promotionId, name)));
    }

    public static void EnrichTabsAnalyticsPayload(IDictionary<string, object?> eventParams, PromotionTabsManagement? tabsManagement)
    {
        if (tabsManagement == null || tabsManagement.GetTotalTabs() == 0)
            return;
        eventParams.TryAdd("stage", tabsManagement.GetLastUnlockedTab());
        eventParams.TryAdd("total_stages", tabsManagement.GetTotalTabs());
    }

    public static void EnrichMilestonesAnalyticsPayload(IDictionary<string, object?> eventParams, MilestoneProgressBarViewData? milestoneProgressBar)
    {
        if (milestoneProgressBar == null)
            return;
        eventParams.TryAdd("total_accumulated_points", milestoneProgressBar.Progress.Value);
        eventParams.TryAdd("total_milestones", milestoneProgressBar.MilestoneGoals.Count);
    }

    /// <summary>The first that is open; else the last of all.</summary>
    public static PromotionOfferViewData FindUserCurrentOffer(IReadOnlyList<PromotionOfferViewData> offers) =>
        offers.FirstOrDefault(offer => !offer.IsConsumed && !offer.IsOfferLocked.Value && !offer.IsTab) ?? offers[^1];

    public static void AddCommonPromotionFields(IDictionary<string, object?> eventParams, PromotionViewData promotionViewData, PromotionOfferViewData visibleOffer)
    {
        eventParams.Add("step_index", promotionViewData.OffersData.Length);
        eventParams.Add("step", StepOf(visibleOffer));
        eventParams.Add("quantity", visibleOffer.PurchasesLeft);
        eventParams.Add("consumed", visibleOffer.PurchaseLimit - visibleOffer.PurchasesLeft);
        eventParams.Add("product_name", visibleOffer.PaymentData.HardCurrencyProductId);
        eventParams.Add("is_challenge_ind", visibleOffer.MissionData != null);
        if (promotionViewData.ProgressBar is { } bar)
            eventParams.TryAdd("total_accumulated_points", bar.Progress.Value);
        if (promotionViewData.PromotionPresentationHandlingStrategy is FallbackPresentationStrategy fallback)
            eventParams.Add("is_default", fallback.IsRemoteReady() ? 0 : 1);
        AddRewardsFields(eventParams, visibleOffer.Rewards, visibleOffer.OfferId);
    }

    public static void AddRewardsFields(IDictionary<string, object?> eventParams, GenericRewardsData? rewards, string offerId)
    {
        if (rewards == null)
            return;

        var totals = RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards));
        var items = Json.Write(totals);
        RewardsUtil.AddAllRewardParams(eventParams, totals);
        eventParams.Add("reward_items", items);
        eventParams.Add("reward_id", RewardsUtil.GetRewardId(offerId + items));

        List<string?> chests = [.. rewards.Rewards.OfType<LegacyChestRewardData>().Select(chest => $"{chest.ChestType}")];
        if (chests.Count == 0)
            chests.AddRange(rewards.Rewards.OfType<GenericRewardChestData>().Select(chest => chest.Name));
        if (chests.Count > 0)
            eventParams.Add("reward_chest", Json.Write(chests));
    }

    public static void AddMissionPromotionFields(IDictionary<string, object?> eventParams, PromotionOfferViewData visibleOffer)
    {
        if (visibleOffer.MissionData is not { } mission)
            return;

        eventParams.Add("mission_target", mission.TargetProgress);
        eventParams.Add("current_points_in_mission", mission.Progress);
        eventParams.Add("task_type", mission.MissionType);
        eventParams.Add("is_consumable", visibleOffer.HasRewardWaiting);
        eventParams.Add("is_block_linear_mission", visibleOffer.IsBlockLinear);
        eventParams.Add("is_block_by_all_previous_mission", visibleOffer.IsBlockedByAllPrevious);
        eventParams.Add("is_mission_locked", visibleOffer.IsOfferLocked.Value);
        eventParams.Add("accumulated_points", visibleOffer.MilestonePoints);
    }

    public static void AddGroupsPromotionFields(IDictionary<string, object?> eventParams, PromotionViewData? promotionViewData)
    {
        if (promotionViewData?.OffersGroups is not { Count: > 0 } groups)
            return;

        eventParams.Add("group_number", groups.Count);
        eventParams.Add("groups_list", Json.Write(groups.Select(group =>
        {
            var offers = Array.FindAll(promotionViewData.OffersData, offer => group.OffersIndex.Contains(offer.OfferIndex));
            var goal = Array.Find(offers, offer => offer.MissionData is { IsComplete: false }) ?? offers[^1];

            // The reports have target and progress this way round.
            return new
            {
                index = group.Index, group_id = group.ID, goal_index = StepOf(goal), goal_type = goal.MissionData?.MissionType,
                goal_target = goal.MissionData?.Progress, goal_progress = goal.MissionData?.TargetProgress,
            };
        })));
    }

    public static void AddPayTableEntry(
        IDictionary<string, object?> eventParams, PromotionOfferViewData offerData, string? promotionName, int payTableIndex, IIapService iapService)
    {
        var payment = offerData.PaymentData;
        switch (payment.PaymentKind)
        {
            case OfferPaymentKind.Real:
                eventParams.Add($"SKU_{payTableIndex}", payment.Sku);
                eventParams.Add($"key_sku_{payTableIndex}", GetKeySku(payment.Sku, StepOf(offerData), promotionName));
                if (iapService.GetInAppModel(payment.Sku ?? "") is { } product)
                    AddPrice("real_money", (float)iapService.GetDollarEquivalent(product.id ?? ""));
                break;
            case OfferPaymentKind.Virtual:
                AddPrice(payment.CurrencyKind.ToString().ToLowerInvariant(), float.TryParse(payment.Price, CultureInfo.InvariantCulture, out var price) ? price : 0);
                break;
            default:
                throw new NotSupportedException($"Can't enrich pay table due to {payment.PaymentKind} not being supported.");
        }

        void AddPrice(string type, float amount)
        {
            eventParams.Add($"pay_table_type_{payTableIndex}", type);
            eventParams.Add($"pay_table_amount_{payTableIndex}", amount);
        }
    }

    public static string GetKeySku(string? sku, int index, string? promotionName) => $"{sku}_{promotionName}_{index}";

    private static int StepOf(PromotionOfferViewData offer) => offer.MissionData?.AnalyticsMissionIndex ?? offer.OfferIndex + 1;

    private static int ShownCount(string promotionId, string? trigger) => FrequencyGameAction.GetShownCount(PromotionTriggerUtilities.GetTriggerId(promotionId, trigger));
}

using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Store.Purchases;

namespace Oravine.Game.Economy.Promotions.Reports;

/// <summary>A lane's header and its missions.</summary>
public sealed record PromotionLane(PromotionOfferViewData Head, List<PromotionOfferViewData> Missions);

/// <summary>Adds the lanes to a promotion's reports, and nothing for a promotion without lanes.</summary>
public static partial class MultiLaneAnalyticUtilities
{
    public const string GroupType = "live_op";
    public const string ClickTypePurchaseLane = "PurchaseLane";
    public const string ClickTypeClaimAll = "ClaimAll";
    public const string ClickTypeClaim = "Claim";
    public const string TooltipTypeFinishMissions = "finish_missions_to_earn_more_rewards";
    public const string TooltipTypePurchaseToClaim = "purchase_to_claim";

    private const string LanesInfo = "lanes_info";
    private const string MissionsCompleted = "missions_completed";
    private const string TotalMissionsCount = "total_missions_count";

    public static bool IsMultiLane(PromotionLiveOpConfig? config) => PromotionUtilities.IsMultiLaneAchievement(config?.SubType);

    public static string? GroupTypeOf(PromotionLiveOpConfig config) => IsMultiLane(config) ? GroupType : config.SubType;

    public static bool IsPaidLane(PromotionViewData viewData, PromotionOfferViewData? offer) =>
        HasLanes(viewData) && offer is { IsTab: true, PaymentData.PaymentKind: OfferPaymentKind.Real };

    /// <summary>By their tab index; reports number them from 0.</summary>
    public static List<PromotionLane> GetLanes(PromotionViewData? viewData) => viewData == null ? [] :
    [
        .. from head in viewData.OffersData
           where head.IsTab
           orderby head.MissionData!.TabIndex
           select new PromotionLane(head, [.. viewData.MissionsOf(head.MissionData!.TabIndex)]),
    ];

    public static void EnrichViewAnalyticsPayload(IDictionary<string, object?> eventParams, PromotionLiveOpConfig config, PromotionViewData viewData, IIapService iapService)
    {
        if (!IsMultiLane(config))
            return;

        var lanes = GetLanes(viewData);
        eventParams["group_type"] = GroupType;
        eventParams[TotalMissionsCount] = lanes.Select(lane => lane.Missions.Count).DefaultIfEmpty().Max();
        eventParams[MissionsCompleted] = CountCompletedMissions(lanes);
        eventParams[LanesInfo] = Json.Write(CreateLanesInfo(lanes, iapService));
    }

    public static void AddBadgeFields(IDictionary<string, object?> eventParams, PromotionLiveOpConfig config, PromotionViewData viewData)
    {
        if (!IsMultiLane(config))
            return;

        eventParams["promotion_configuration_id"] = config.Name;
        eventParams["group_type"] = GroupType;
        CopyFromPayload(eventParams, viewData, TotalMissionsCount, MissionsCompleted, LanesInfo);
        AddLanesRewardItems(eventParams, viewData);
    }

    public static void AddLanesRewardItems(IDictionary<string, object?> eventParams, PromotionViewData viewData)
    {
        if (HasLanes(viewData))
            eventParams["reward_items"] = Json.Write(ByNumber(GetLanes(viewData), lane => lane.Missions.ConvertAll(mission => GetTotalReward([mission]))));
    }

    /// <param name="step">From 1; a header comes after its missions.</param>
    public static bool TryGetLaneAndStep(PromotionViewData? viewData, PromotionOfferViewData? offer, out int lane, out int step)
    {
        (lane, step) = (-1, 0);
        if (!HasLanes(viewData) || offer?.MissionData is not { } mission)
            return false;

        var lanes = GetLanes(viewData);
        lane = lanes.FindIndex(each => each.Head.MissionData!.TabIndex == mission.TabIndex);
        if (lane >= 0)
            step = (mission.IsTab ? lanes[lane].Missions.Count : lanes[lane].Missions.IndexOf(offer)) + 1;
        return lane >= 0;
    }

    public static void AddLaneFields(IDictionary<string, object?> eventParams, PromotionViewData viewData, PromotionOfferViewData offer)
    {
        if (TryGetLaneAndStep(viewData, offer, out var lane, out var step))
            (eventParams["lane"], eventParams["step"]) = (lane, step);
    }

    public static void AddClickFields(IDictionary<string, object?> eventParams, PromotionViewData viewData, PromotionOfferViewData? offer, string? clickType)
    {
        if (!TryGetLaneAndStep(viewData, offer, out var lane, out var step))
            return;

        eventParams["click_type"] = clickType = ClickTypeOf(offer!, clickType);
        eventParams["lane"] = lane;
        eventParams["step"] = clickType is ClickTypeClaim or ClickTypeClaimAll ? step : null;
    }

    public static void AddEarnedFields(IDictionary<string, object?> eventParams, PromotionViewData? viewData, PromotionOfferViewData? offer, string? clickType)
    {
        if (viewData == null || !TryGetLaneAndStep(viewData, offer, out var lane, out var step))
            return;

        eventParams["promotion_configuration_id"] = viewData.PromotionName;
        eventParams["sub_type"] = viewData.EventSubType;
        eventParams["group_type"] = GroupType;
        eventParams["reason"] = viewData.EventSubType;
        eventParams["source"] = IsPaidLane(viewData, GetLanes(viewData)[lane].Head) ? "IAP" : "IAPFree";
        eventParams["click_type"] = ClickTypeOf(offer!, clickType);
        (eventParams["lane"], eventParams["step"]) = (lane, step);
        CopyFromPayload(eventParams, viewData, LanesInfo);
        AddCurrentBadgeLocation(eventParams, viewData);
    }

    public static Dictionary<string, object?> CreateTooltipExtraAnalytics(PromotionViewData? viewData, PromotionOfferViewData offer, string? tooltipType)
    {
        var fields = new Dictionary<string, object?>(viewData?.AnalyticsPayload ?? []);
        if (tooltipType != null)
            fields["tooltip_type"] = tooltipType;
        if (viewData == null || !TryGetLaneAndStep(viewData, offer, out var lane, out var step))
            return fields;

        fields["event_id"] = viewData.Id;
        fields["promotion_configuration_id"] = viewData.PromotionName;
        fields["type"] = "achievements";
        fields["sub_type"] = viewData.EventSubType;
        (fields["lane"], fields["step"]) = (lane, step);
        CopyFromPayload(fields, viewData, MissionsCompleted, LanesInfo);
        AddCurrentBadgeLocation(fields, viewData);
        return fields;
    }

    /// <summary>Of the lane that has come furthest; the lanes share their missions.</summary>
    public static int CountCompletedMissions(List<PromotionLane> lanes) =>
        lanes.Select(lane => lane.Missions.Count(mission => mission.MissionData!.IsComplete)).DefaultIfEmpty().Max();

    public static Dictionary<string, object> CreateLanesInfo(List<PromotionLane> lanes, IIapService iapService) => ByNumber<object>(lanes, lane =>
    {
        var payment = lane.Head.PaymentData;
        var isPaid = payment.PaymentKind == OfferPaymentKind.Real;
        var isPurchased = !isPaid || lane.Head.IsConsumed;
        var collected = StepsWhere(mission => mission.IsConsumed);
        var claimable = StepsWhere(mission => !mission.IsConsumed && mission.MissionData!.IsComplete);
        return new
        {
            sku = isPaid ? payment.Sku : null,
            price_point_usd = isPaid ? GetPriceInUsd(payment.Sku, iapService) : 0,
            is_purchased = isPurchased,
            total_reward = GetTotalReward(lane.Missions),
            total_missions = lane.Missions.Count,
            claimed_count = collected.Count,
            claimable_count = isPurchased ? claimable.Count : 0,
            locked_claimable_count = isPurchased ? 0 : claimable.Count,
            steps_collected = collected,
            claimable_steps = isPurchased ? claimable : [],
        };

        List<int> StepsWhere(Func<PromotionOfferViewData, bool> counts) => [.. lane.Missions.Index().Where(each => counts(each.Item)).Select(each => each.Index + 1)];
    });

    public static float GetPriceInUsd(string? sku, IIapService iapService) =>
        iapService.GetInAppModel(sku ?? "") is { } product ? (float)iapService.GetDollarEquivalent(product.id ?? "") : 0;

    public static Dictionary<string, int> GetTotalReward(IEnumerable<PromotionOfferViewData> missions) => missions
        .SelectMany(mission => RewardsUtil.GetCollectablesAggregatedRewards(mission.Rewards?.Rewards ?? []))
        .AggregateBy(NameOf, 0, (sum, reward) => sum + reward.Amount)
        .ToDictionary();

    // Plain rewards often come without a name.
    private static string NameOf(IGenericRewardData reward) => reward is GenericRewardData { Name: null or "" } item
        ? GiftUtil.ConvertGiftDataToAnalyticsTypeString(RewardsUtil.CreateGiftDataFromGenericReward(item), out _)
        : reward.Name ?? "";

    private static bool HasLanes(PromotionViewData? viewData) => PromotionUtilities.IsMultiLaneAchievement(viewData?.EventSubType);

    private static string ClickTypeOf(PromotionOfferViewData offer, string? given) =>
        !string.IsNullOrEmpty(given) ? given : offer.IsTab ? ClickTypePurchaseLane : ClickTypeClaim;

    private static Dictionary<string, T> ByNumber<T>(List<PromotionLane> lanes, Func<PromotionLane, T> describe) =>
        lanes.Index().ToDictionary(lane => $"{lane.Index}", lane => describe(lane.Item));

    private static void CopyFromPayload(IDictionary<string, object?> eventParams, PromotionViewData viewData, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            eventParams[name] = viewData.AnalyticsPayload.GetValueOrDefault(name);
    }
}

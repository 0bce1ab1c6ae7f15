using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Milestones;

/// <param name="UnclaimedMilestones">The indexes of the milestones whose rewards wait.</param>
public sealed record MilestoneAnalyticsData(
    MilestoneData MilestoneData, IReadOnlyDictionary<string, object?>? ExtraPayload, List<int>? UnclaimedMilestones, List<MilestoneData>? MilestoneGoals = null);

/// <param name="Source">Where in the world the points come from.</param>
/// <param name="MissionIndex">What has brought them, in the owner's terms.</param>
public sealed record ProgressBarAccumulatedSignalPayload(Vector2 Source, int MissionIndex, int Points);

public sealed record MilestoneCollectableAnimationFinishPayload(GenericRewardsData GenericRewardsData, bool IsLastMilestone, bool IsAutoClaim);

public sealed record AccumulatedPointsReceivedAnalyticsPayload(int AccumulatedPoints, ProgressBarEventData EventData, int SourceId);

public sealed record ProgressBarProgressMetricPayload(ProgressBarEventData EventData);

/// <param name="IsManualClaim">Despite its name, true for a bar that claims by itself: the metric is read that way.</param>
public sealed record ProgressBarReachMilestoneMetricPayload(ProgressBarEventData EventData, int MilestoneIndex, bool IsManualClaim);

/// <param name="IsManualClaim">Despite its name, true for an automatic claim.</param>
public sealed record ProgressBarMilestoneClaimedMetricPayload(ProgressBarEventData EventData, int MilestoneIndex, bool IsManualClaim);

/// <summary>Lets points fly to the bar. Like all keyed signals of the bar, its key is the id of the owning event.</summary>
public sealed class ProgressBarAccumulatedSignal : IdentitySignal<string, ProgressBarAccumulatedSignalPayload>;

/// <summary>Points have taken off (false) or landed (true).</summary>
public sealed class ProgressBarAnimatingAccumulationItem : IdentitySignal<string, bool>;

/// <summary>The bar's fill has come to a milestone.</summary>
public sealed class MilestoneReachedTargetSignal : IdentitySignal<string, MilestoneData>;

/// <summary>The milestone with this index is to be paid.</summary>
public sealed class MilestoneClaimedClickedSignal : IdentitySignal<string, int>;

public sealed class MilestoneCollectableAnimationFinishSignal : IdentitySignal<string, MilestoneCollectableAnimationFinishPayload>;

public sealed class AllMilestonesClaimedSignal : IdentitySignal<string>;

public sealed class MilestoneProgressBarProgressAnalyticSignal : Signal<MilestoneAnalyticsData>;

public sealed class MilestoneProgressBarMilestoneCompletedAnalyticSignal : Signal<MilestoneAnalyticsData>;

public sealed class AccumulatedPointsReceivedAnalyticsSignal : Signal<AccumulatedPointsReceivedAnalyticsPayload>;

public sealed class ProgressBarProgressMetricSignal : Signal<ProgressBarProgressMetricPayload>;

public sealed class ProgressBarReachMilestoneMetricSignal : Signal<ProgressBarReachMilestoneMetricPayload>;

public sealed class ProgressBarMilestoneClaimedMetricSignal : Signal<ProgressBarMilestoneClaimedMetricPayload>;

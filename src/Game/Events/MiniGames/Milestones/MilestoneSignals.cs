/*
 * Defines the analytics signals for a progress bar's points and milestones, together with the
 * records they carry.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Milestones;

/// <summary>A mark on a mini-game's progress bar.</summary>
public sealed record MilestoneData(int Index, int Target, GenericRewardsData? Rewards);

/// <param name="UnclaimedMilestones">Their indexes.</param>
public sealed record MilestoneAnalyticsData(MilestoneData MilestoneData, IReadOnlyDictionary<string, object?>? ExtraPayload, List<int>? UnclaimedMilestones);

/// <summary>The event to which a progress bar belongs.</summary>
public sealed record ProgressBarEventData(string EventId, string? EventType, string? EventSubType);

public sealed record AccumulatedPointsReceivedAnalyticsPayload(int AccumulatedPoints, ProgressBarEventData EventData, int SourceId);

/// <summary>
/// Shares its payload type with the completion signal, so the signal's type alone tells progress
/// from completion.
/// </summary>
public sealed class MilestoneProgressBarProgressAnalyticSignal : Signal<MilestoneAnalyticsData>;

public sealed class MilestoneProgressBarMilestoneCompletedAnalyticSignal : Signal<MilestoneAnalyticsData>;

/// <summary>
/// Has no key, so a listener learns which event the points belong to from EventData in the payload.
/// </summary>
public sealed class AccumulatedPointsReceivedAnalyticsSignal : Signal<AccumulatedPointsReceivedAnalyticsPayload>;

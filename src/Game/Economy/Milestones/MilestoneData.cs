using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Milestones;

/// <summary>A mark on a progress bar.</summary>
/// <param name="Index">Its place among the milestones, from 0.</param>
/// <param name="Target">The total of points at which it is reached.</param>
public sealed record MilestoneData(int Index, int Target, GenericRewardsData? Rewards);

/// <summary>The event to which a progress bar belongs.</summary>
public sealed record ProgressBarEventData(string EventId, string? EventType, string? EventSubType);

/// <summary>All that a bar shows.</summary>
public sealed record MilestoneProgressBarViewData
{
    public required ProgressBarEventData ProgressBarEventData { get; init; }

    public BindableProperty<int> Progress { get; init; } = new();

    /// <summary>By rising target.</summary>
    public required List<MilestoneData> MilestoneGoals { get; init; }

    /// <summary>A reached milestone needs no tap.</summary>
    public bool AutoClaim { get; init; }

    /// <summary>The milestones stand at equal distances, whatever their targets.</summary>
    public bool EvenSpacing { get; init; }
}

/// <summary>The range of one bar: <paramref name="Length"/> points up to <paramref name="Target"/>.</summary>
public sealed record MilestoneBarViewData(ProgressBarEventData ProgressBarEventData, int Index, int Target, int Length, bool AutoClaim);

/// <summary>A total as one bar shows it, within its range.</summary>
public sealed record VisualProgress(int Target, int Start, int Current);

namespace Oravine.Game.LiveOps.Progress.Steps;

/// <summary>What a view plays, step after step; the parts of one step play together.</summary>
public sealed record GenericProgressViewData(List<List<GenericProgressComponentData?>> ProgressSteps);

/// <summary>One part of a step. Its exact type decides who plays it.</summary>
public abstract record GenericProgressComponentData
{
    public string? EventId { get; init; }
}

/// <summary>Where a resting bar stands.</summary>
public sealed record GenericProgressIdleMissionBarComponentData(int MissionIndex, int CurrentAmount);

/// <summary>The part of a bar's move that lies within one mission.</summary>
/// <param name="StartIndex">The first mission of the whole move.</param>
/// <param name="totalPoints">The points at the end of a whole rise; in a fall, at the end of this part.</param>
public sealed record GenericProgressMissionBarComponentData(int MissionIndex, int FromPoint, int ToPoint, int StartIndex, int EndIndex, int totalPoints);

/// <summary>The bar at rest, where the player saw it last.</summary>
/// <param name="LastMissionIndex">Where the player is now.</param>
public sealed record GenericProgressIdleBarComponentData(
    GenericProgressConfig Config, List<int>? UnclaimedMissions, GenericProgressIdleMissionBarComponentData IdleMissionBarComponentData, bool RewardRevealAnimation,
    int LastMissionIndex) : GenericProgressComponentData;

/// <summary>The bar on its way.</summary>
public sealed record GenericProgressBarComponentData(GenericProgressConfig Config, List<int>? UnclaimedMissions, List<GenericProgressMissionBarComponentData> ProgressMissions)
    : GenericProgressComponentData;

/// <summary>The points that were gained.</summary>
public sealed record GenericProgressAccumulationComponentData(int AccumulationPoint, int Life = 0) : GenericProgressComponentData;

/// <summary>The explanation for a first visit.</summary>
public sealed record GenericProgressInfoComponentData : GenericProgressComponentData;

public sealed record GenericProgressIdleInfoComponentData(string Id) : GenericProgressComponentData;

/// <summary>The event is over.</summary>
public sealed record GenericProgressEndComponentData(bool FinishedAllMissions) : GenericProgressComponentData;

/// <summary>The event is over, and prizes wait.</summary>
public sealed record GenericProgressEndCollectAllComponentData(bool FinishedAllMissions) : GenericProgressComponentData;

/// <summary>So many prizes wait.</summary>
public record GenericProgressRewardIndicationComponentData(int RewardsToCollect) : GenericProgressComponentData;

/// <summary>The same when none waited before.</summary>
public sealed record GenericProgressInRewardIndicationComponentData(int RewardsToCollect, int Life = 0) : GenericProgressRewardIndicationComponentData(RewardsToCollect);

/// <summary>No prize waits.</summary>
public sealed record GenericProgressOutRewardIndicationComponentData : GenericProgressComponentData;

/// <summary>So many lives are left.</summary>
public sealed record GenericProgressIdleLifeComponentData(int Life) : GenericProgressComponentData;

public sealed record GenericProgressDecreaseLifeComponentData(int FromLife, int ToLife) : GenericProgressComponentData;

/// <summary>Lives come back to a player who stands on a mission's border.</summary>
public sealed record GenericProgressIncreaseLifeComponentData(int FromLife, int Life) : GenericProgressComponentData;

/// <summary>Lives come back on the way through a mission.</summary>
public sealed record GenericProgressIncreaseLifeInAirComponentData(int FromLife, int Life) : GenericProgressComponentData;

using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.LiveOps.Progress;

/// <summary>Finds missions on a track, and tells where the player stands between them.</summary>
public static class GenericProgressUtility
{
    public static GenericProgressMission? GetMission(GenericProgressConfig? config, int missionIndex)
    {
        if (config?.Missions is not { Count: > 0 })
            CoreLogger.LogError($"Unable to get mission data, missionIndex {missionIndex}", GenericProgressConst.GPE);
        return config?.Missions?.Find(mission => mission?.MissionIndex == missionIndex);
    }

    /// <summary>The nearest checkpoint at or before a place in the list.</summary>
    public static GenericProgressMission? GetCheckpointMission(GenericProgressConfig? config, int missionIndex)
    {
        if (config?.Missions is { Count: > 0 } missions && missionIndex < missions.Count)
            return missions.Take(missionIndex + 1).LastOrDefault(mission => mission?.IsCheckpoint == true);
        CoreLogger.LogError($"The GenericProgressConfig data is not validate, missionIndex {missionIndex}", GenericProgressConst.GPE);
        return null;
    }

    /// <summary>Whether a fall would cost nothing: at the very beginning, or at the start of a checkpoint.</summary>
    public static bool IsCurrentProgressOnCheckpoint(GenericProgressConfig? config, GenericProgressStateData? state) =>
        config?.Missions is { Count: > 0 } && state != null
        && (state.CurrentAmount == 0 || (GetMission(config, state.MissionIndex) is { IsCheckpoint: true } mission && mission.StartPoint == state.CurrentAmount));

    /// <summary>A state without lives has none left.</summary>
    public static int GetLife(GenericProgressStateData? state) => state?.Extension?.ToObject<GenericProgressLifeData>()?.LifeItem ?? 0;

    public static bool IsCompletedMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) => progressData.ToPoint >= mission.TargetPoint;

    /// <summary>The move takes a mission back that was complete.</summary>
    public static bool IsUncompletedMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        progressData.FromPoint >= mission.TargetPoint && progressData.ToPoint < mission.TargetPoint;

    /// <summary>Plays the scenario at a place; the first one also stands for those that are missing.</summary>
    public static Task ExecuteIndexOrFirst(IReadOnlyList<ScenarioBase?> scenarios, int index) =>
        (index >= 0 && index < scenarios.Count ? scenarios[index] : scenarios.FirstOrDefault()).ExecuteCommandsSafe();

    public static GenericProgressScrollItemData GenerateScrollItemData(
        int index, int currentAmount, List<GenericProgressMission> missions, List<int> unclaimedMissions, string? eventId)
    {
        var mission = missions[index];
        var isCompleted = currentAmount >= mission.TargetPoint;
        return new()
        {
            EventId = eventId, Index = index, Start = mission.StartPoint, Target = mission.TargetPoint,
            Progress = Math.Min(Math.Max(currentAmount, mission.StartPoint), mission.TargetPoint),
            ContainerId = mission.ContainerUniqueId, IsCompleted = isCompleted, IsCheckpoint = mission.IsCheckpoint,
            IsClaimed = isCompleted && !unclaimedMissions.Contains(index), Rewards = mission.Rewards ?? mission.LegacyRewards,
        };
    }
}

using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Progress;

/// <summary>One track of missions: its rules, the player's place on it, and what its reports tell.</summary>
public sealed record GenericProgressData(GenericProgressStateData? State, GenericProgressConfig? Config, Dictionary<string, object?>? Analytics);

/// <summary>The player's place on a track.</summary>
public sealed record GenericProgressStateData
{
    public string? EventId { get; init; }

    public int MissionIndex { get; init; }

    /// <summary>The points since the track's beginning.</summary>
    public int CurrentAmount { get; init; }

    /// <summary>What a variant adds, such as <see cref="GenericProgressLifeData"/>.</summary>
    public JToken? Extension { get; init; }
}

/// <summary>The lives that are left on a track that has some.</summary>
public sealed record GenericProgressLifeData(int LifeItem);

public sealed record GenericProgressConfig(List<GenericProgressMission>? Missions);

/// <summary>A stretch of a track, with the prize at its end.</summary>
public sealed record GenericProgressMission
{
    public int MissionIndex { get; init; }

    public int StartPoint { get; init; }

    public int TargetPoint { get; init; }

    public bool IsCheckpoint { get; init; }

    public GenericRewardsData? Rewards { get; init; }

    public GenericRewardsData? LegacyRewards { get; init; }
}

/// <summary>Finds missions on a track.</summary>
public static class GenericProgressUtility
{
    public const string LogTag = "GPE";

    public static GenericProgressMission? GetMission(GenericProgressConfig config, int missionIndex)
    {
        if (config.Missions is not { Count: > 0 })
            CoreLogger.LogError($"Unable to get mission data, missionIndex {missionIndex}", LogTag);
        return config.Missions?.Find(mission => mission.MissionIndex == missionIndex);
    }

    /// <summary>The nearest checkpoint at or before a place in the list.</summary>
    public static GenericProgressMission? GetCheckpointMission(GenericProgressConfig config, int missionIndex)
    {
        if (config.Missions is { } missions && missionIndex >= 0 && missionIndex < missions.Count)
            return missions.Take(missionIndex + 1).LastOrDefault(mission => mission.IsCheckpoint);
        CoreLogger.LogError($"The GenericProgressConfig data is not validate, missionIndex {missionIndex}", LogTag);
        return null;
    }
}

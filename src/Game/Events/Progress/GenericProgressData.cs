using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.Progress;

/// <summary>One track of missions: its rules, the player's place on it, and what its reports tell.</summary>
public sealed record GenericProgressData(GenericProgressStateData? State, GenericProgressConfig? Config, Dictionary<string, object?>? Analytics = null)
{
    public GenericProgressStateData? State { get; set; } = State;

    public GenericProgressConfig? Config { get; set; } = Config;

    public Dictionary<string, object?>? Analytics { get; set; } = Analytics;
}

/// <summary>The player's place on a track.</summary>
public sealed record GenericProgressStateData
{
    public string? EventId { get; init; }

    public int MissionIndex { get; init; }

    /// <summary>The points since the track's beginning.</summary>
    public int CurrentAmount { get; init; }

    public bool Completed { get; init; }

    public GenericProgressMetaData? MetaData { get; init; }

    /// <summary>What a variant adds, such as <see cref="GenericProgressLifeData"/>.</summary>
    public JToken? Extension { get; init; }
}

public sealed class GenericProgressMetaData
{
    /// <summary>The indexes of the missions whose prizes wait.</summary>
    public List<int>? UnclaimedMissions { get; set; }

    /// <summary>The backend's stamp; a newer state has a larger one.</summary>
    public long LastTimeUpdate { get; set; }
}

/// <summary>The lives that are left on a track that has some.</summary>
public sealed record GenericProgressLifeData(int LifeItem);

/// <param name="Extension">The settings of a variant.</param>
public sealed record GenericProgressConfig(List<GenericProgressMission>? Missions, JToken? Extension = null);

/// <summary>A stretch of a track, with the prize at its end.</summary>
public sealed record GenericProgressMission
{
    /// <summary>What points are multiplied by while the player is here.</summary>
    public int PointsMultiplier { get; init; }

    public int MissionIndex { get; init; }

    public int StartPoint { get; init; }

    public int TargetPoint { get; init; }

    /// <summary>A fall ends at the start of the nearest one.</summary>
    public bool IsCheckpoint { get; init; }

    /// <summary>The view in which the prize is shown.</summary>
    public string? ContainerUniqueId { get; init; }

    [JsonProperty("rewardsV2")]
    public GenericRewardsData? Rewards { get; init; }

    [JsonProperty("rewards")]
    public GenericRewardsData? LegacyRewards { get; init; }
}

public static class GenericProgressConst
{
    /// <summary>The tag in the log, and the name of the backend's domain.</summary>
    public const string GPE = "GPE";
}

/// <summary>Finds missions on a track.</summary>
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
}

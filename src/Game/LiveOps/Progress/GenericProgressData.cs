using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.LiveOps.Progress;

/// <summary>One track of missions: its rules, the player's place on it, and what its reports tell. A feature derives its own.</summary>
public class GenericProgressData
{
    public GenericProgressStateData? State { get; set; }

    public GenericProgressConfig? Config { get; set; }

    public Dictionary<string, object?>? Analytics { get; set; }
}

/// <summary>The player's place on a track.</summary>
/// <param name="CurrentAmount">The points since the track's beginning.</param>
/// <param name="Extension">What a variant adds, such as <see cref="GenericProgressLifeData"/>.</param>
public record GenericProgressStateData(
    string? EventId = null, int MissionIndex = 0, int CurrentAmount = 0, bool Completed = false, GenericProgressMetaData? MetaData = null, JToken? Extension = null);

public class GenericProgressMetaData
{
    /// <summary>The indexes of the missions whose prizes wait.</summary>
    public List<int>? UnclaimedMissions { get; set; }

    /// <summary>The backend's stamp; a newer state has a larger one.</summary>
    public long LastTimeUpdate { get; set; }
}

/// <summary>The lives that are left on a track that has some.</summary>
public sealed record GenericProgressLifeData(int LifeItem);

public class GenericProgressConfig
{
    public List<GenericProgressMission>? Missions { get; set; }

    /// <summary>The settings of a variant.</summary>
    public JToken? Extension { get; set; }
}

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

/// <summary>What one cell of a track's list shows.</summary>
public sealed class GenericProgressScrollItemData
{
    public string? EventId { get; init; }

    /// <summary>The mission's place in the list.</summary>
    public int Index { get; init; }

    public int Start { get; init; }

    public int Target { get; init; }

    /// <summary>The player's points, kept within the mission.</summary>
    public int Progress { get; set; }

    public string? ContainerId { get; init; }

    public bool IsCompleted { get; set; }

    public bool IsCheckpoint { get; init; }

    public bool IsClaimed { get; set; }

    /// <summary>The prize was won and not taken yet, perhaps before a fall.</summary>
    public bool IsPrizeWaiting { get; set; }

    public GenericRewardsData? Rewards { get; init; }
}

public static class GenericProgressConst
{
    /// <summary>The tag in the log, and the name of the backend's domain.</summary>
    public const string GPE = "GPE";
}

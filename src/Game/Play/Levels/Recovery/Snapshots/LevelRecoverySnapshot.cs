using MessagePack;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>An attempt in progress. Stored by position, like all records in it: a number never gets a new meaning.</summary>
[MessagePackObject]
public sealed class LevelRecoverySnapshot
{
    [Key(0)] public SinkwellRecoverySnapshotData? SinkwellRecoverySnapshotData { get; set; }
    [Key(1)] public List<NewEngineBoardStats>? EngineAnalyticsParams { get; set; }
    [Key(2)] public Dictionary<string, string>? GameState { get; set; }
    [Key(3)] public int Progress { get; set; }
    [Key(4)] public bool IsInEgt { get; set; }
    [Key(5)] public int SnapshotVersion { get; set; }
    [Key(6)] public List<int>? TreatedXpValues { get; set; }
}

/// <summary>Which board was played. The puzzle fills in only the path and the level: its board has a journal of its own.</summary>
[MessagePackObject]
public sealed class SinkwellRecoverySnapshotData
{
    [Key(0)] public SinkwellRecoveryLevelLayout? SinkwellLayout { get; set; }
    [Key(1)] public Dictionary<BoosterType, float>? ActiveBoosters { get; set; }
    [Key(2)] public Dictionary<int, float>? ActivePreBoosters { get; set; }
    [Key(3)] public string? AssetPath { get; set; }
    [Key(4)] public int LevelId { get; set; }
    [Key(5)] public int? LoseReason { get; set; }
    [Key(6)] public Dictionary<string, List<SinkwellRecoveryRewardsMapItem>>? InLevelRewardsMap { get; set; }
    [Key(7)] public bool WinStreakPreboostersCreated { get; set; }
    [Key(8)] public Dictionary<int, Dictionary<string, object?>>? DlbAnalyticsCache { get; set; }
    [Key(9)] public Dictionary<SinkwellItemPowerType, float>? ActivePowers { get; set; }
}

/// <summary>A reward that lies on the board.</summary>
[MessagePackObject]
public sealed class SinkwellRecoveryRewardsMapItem
{
    [Key(1)] public string? Type { get; set; }
    [Key(2)] public string? Name { get; set; }
    [Key(3)] public int Amount { get; set; }
}

public enum SinkwellItemPowerType
{
    None = 0,
    SizeDecrease = 2,
    ReverseMagnet = 4,
    HoleBlocker = 8,
}

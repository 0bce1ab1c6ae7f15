using MessagePack;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>The place that the format keeps for a board in mid-play. The puzzle neither writes nor uses it.</summary>
[MessagePackObject]
public sealed class SinkwellRecoveryLevelLayout
{
    [Key(0)] public List<SinkwellRecoveryLevelLayoutElement>? Elements { get; set; }
    [Key(1)] public SinkwellPlayerRecoveryData? PlayerRecoveryData { get; set; }
    [Key(2)] public SinkwellRecoveryBlockersData? GoalBlockersRecoveryData { get; set; }
    [Key(3)] public SinkwellMovingPlatformRecoveryData? MovingPlatformRecoveryData { get; set; }
    [Key(4)] public SinkwellCarrierRecoveryData? CarrierRecoveryData { get; set; }
}

[MessagePackObject]
public sealed class SinkwellRecoveryLevelLayoutElement
{
    [Key(0)] public bool Consumed { get; set; }
    [Key(1)] public string? ItemId { get; set; }
    [Key(2)] public int Index { get; set; }
    [Key(3)] public Vector3 Position { get; set; }
    [Key(4)] public Vector3 Rotation { get; set; }
    [Key(5)] public float Scale { get; set; }
    [Key(6)] public bool IsGrouped { get; set; }
    [Key(7)] public int GroupId { get; set; }
    [Key(8)] public bool ActivatePhysicsOnAwake { get; set; }
    [Key(9)] public int ShrunkAmount { get; set; }
    [Key(10)] public int BlockerDependencyGroupId { get; set; }
    [Key(11)] public bool IsInLevelReward { get; set; }
    [Key(12)] public bool IsDlbTreatment { get; set; }
    [Key(13)] public bool Hidden { get; set; }
    [Key(14)] public int CurrentDynamicStep { get; set; }
    [Key(15)] public float StepProgress { get; set; }
    [Key(16)] public bool IsDynamicItem { get; set; }
}

[MessagePackObject]
public sealed class SinkwellPlayerRecoveryData
{
    [Key(0)] public int PlayerLevel { get; set; }
    [Key(1)] public float PlayerXp { get; set; }
    [Key(2)] public Vector3 SpawnPosition { get; set; }
}

[MessagePackObject]
public sealed class SinkwellRecoveryBlockersData
{
    [Key(0)] public Dictionary<int, List<SinkwellRecoveryBlockersGroupData>>? GoalBlockersData { get; set; }
}

[MessagePackObject]
public sealed class SinkwellRecoveryBlockersGroupData
{
    [Key(0)] public int BlockerType { get; set; }
    [Key(1)] public int GoalProgress { get; set; }
    [Key(2)] public int BlockerGroupId { get; set; }
    [Key(3)] public int BlockerGoalAmount { get; set; }
    [Key(4)] public string? BlockerGoalType { get; set; }
    [Key(5)] public bool AnimationShown { get; set; }
}

[MessagePackObject]
public sealed class SinkwellMovingPlatformRecoveryData
{
    [Key(0)] public Dictionary<int, SinkwellMovingPlatformGroupRecoveryData>? PlatformGroups { get; set; }
}

[MessagePackObject]
public sealed class SinkwellMovingPlatformGroupRecoveryData
{
    [Key(0)] public int GroupId { get; set; }
    [Key(1)] public float PathProgress { get; set; }
    [Key(2)] public int CurrentPathIndex { get; set; }
    [Key(3)] public float CurrentPauseTimer { get; set; }
    [Key(4)] public bool IsMovingForward { get; set; }
    [Key(5)] public Vector3 PlatformPosition { get; set; }
}

[MessagePackObject]
public sealed class SinkwellCarrierRecoveryData
{
    [Key(0)] public Dictionary<int, SinkwellCarrierGroupRecoveryData>? CarrierGroups { get; set; }
    [Key(1)] public Dictionary<int, int>? ItemToCarrierMapping { get; set; }
}

[MessagePackObject]
public sealed class SinkwellCarrierGroupRecoveryData
{
    [Key(0)] public int GroupId { get; set; }
    [Key(1)] public int CarrierItemIndex { get; set; }
    [Key(2)] public Vector3 LastPosition { get; set; }
}

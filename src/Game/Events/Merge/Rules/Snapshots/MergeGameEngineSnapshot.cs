using MessagePack;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules.Snapshots;

/// <summary>All that a board needs to go on later.</summary>
[MessagePackObject]
public sealed class MergeGameEngineSnapshot
{
    [Key(0)] public MergeGameEntity[]? Entities { get; set; }

    [Key(1)] public int LastEntityId { get; set; }
}

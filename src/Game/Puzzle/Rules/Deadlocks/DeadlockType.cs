namespace Oravine.Game.Puzzle.Rules.Deadlocks;

/// <summary>The kind of blocker that leaves the player without a move. From 1 to 7 they are the blocker types of that number.</summary>
public enum DeadlockType
{
    Unknown = 0,
    IceBlocker = 1,
    WeightBlocker = 2,
    ConeBlocker = 3,
    LockedJellyBlocker = 4,
    CupcakeBlocker = 5,
    CrateBlocker = 6,
    NestedJellyBlocker = 7,
}

/// <summary>What blocks, by kind, in the order in which it was found.</summary>
internal sealed class BlockerMap : OrderedDictionary<DeadlockType, List<int>>;

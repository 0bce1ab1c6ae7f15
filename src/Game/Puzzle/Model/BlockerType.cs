namespace Oravine.Game.Puzzle.Model;

/// <summary>A kind of blocker that can leave the player without a move.</summary>
public enum BlockerType
{
    None = 0,
    Ice = 1,
    Weight = 2,
    Cone = 3,
    LockedJelly = 4,
    Cupcake = 5,
    Crate = 6,
    NestingJelly = 7,
}

public static class BlockerTypeExtensions
{
    /// <summary>The blocker's name in analytics, or null for none.</summary>
    public static string? ToAnalyticsSource(this BlockerType type) => type switch
    {
        BlockerType.Ice => "ice_deadlock",
        BlockerType.Weight => "weight_deadlock",
        BlockerType.Cone => "cone_deadlock",
        BlockerType.LockedJelly => "locked_jelly_deadlock",
        BlockerType.Cupcake => "cupcake_deadlock",
        BlockerType.Crate => "crate_deadlock",
        BlockerType.NestingJelly => "nested_jelly_deadlock",
        _ => null,
    };
}

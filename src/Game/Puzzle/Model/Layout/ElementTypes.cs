namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>The element types of a board document.</summary>
public static class ElementTypes
{
    public const string RegularCell = "regular_cell";
    public const string GateCell = "gate_cell";
    public const string AccordionCell = "accordion_cell";
    public const string ChainCell = "chain_cell";
    public const string MergedCell = "merged_cell";
    public const string ColorChangingCell = "color_changing_cell";

    // These cover an area.
    public const string Chain = "chain";
    public const string BlockedArea = "blocked_area";
    public const string RemovableWall = "removable_wall";
    public const string CupcakeTray = "cupcake_tray";
    public const string Ufo = "ufo";

    // These stand in the queue.
    public const string Shooter = "shooter";
    public const string NestingJelly = "nesting_jelly";
    public const string PairShooter = "pair_shooter";
    public const string Key = "key";
    public const string RemovableWallKey = "removable_wall_key";
    public const string QueueLock = "queue_lock";

    /// <summary>Put into the queue by a pre-booster, never by a document.</summary>
    public const string Firework = "firework";

    /// <summary>Locks a holder slot; has no position.</summary>
    public const string Cow = "cow";

    /// <summary>An element of any other type is left out.</summary>
    public static IReadOnlySet<string> All { get; } = new HashSet<string>
    {
        RegularCell, GateCell, AccordionCell, ChainCell, MergedCell, ColorChangingCell, Chain, BlockedArea, RemovableWall, CupcakeTray, Ufo,
        Shooter, NestingJelly, PairShooter, Key, RemovableWallKey, QueueLock, Firework, Cow,
    };
}

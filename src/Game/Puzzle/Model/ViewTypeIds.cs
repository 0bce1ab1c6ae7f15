/*
 * Names the views as text constants, to be compared with the ViewTypeId of an entity's
 * ViewComponent. BlockerAnalyticsHelper picks gates, chains, walls and other blockers by them; a
 * text that no entity carries gives an empty list and no error, so a changed value has to change
 * wherever entities get theirs.
 */
namespace Oravine.Game.Puzzle.Model;

/// <summary>The kinds of view that draw the puzzle's entities.</summary>
public static class ViewTypeIds
{
    public const string None = "None";

    // On the board.
    public const string Gate = "Gate";
    public const string Chain = "Chain";
    public const string BlockedArea = "BlockedArea";
    public const string Bomb = "Bomb";
    public const string MergedPixel = "MergedPixel";
    public const string RemovableWall = "RemovableWall";
    public const string ColorChangingBlocker = "ColorChangingBlocker";
    public const string Accordion = "Accordion";
    /// <summary>
    /// The text is shorter than the constant's name, so nameof would not give the same value.
    /// </summary>
    public const string CupcakeTrayBlocker = "CupcakeTray";
    public const string CollectableUfo = "CollectableUfo";

    // In the queue and the holder.
    public const string Machine = "Machine";
    public const string MachineHard = "MachineHard";
    public const string MachineSuperHard = "MachineSuperHard";
    public const string FlippingJellyMachine = "FlippingJellyMachine";
    public const string NestingJellyMachine = "NestingJellyMachine";
    public const string PairShooter = "PairShooter";
    public const string Joker = "Joker";
    public const string Firework = "Firework";
    public const string Key = "Key";
    public const string RemovableWallKey = "RemovableWallKey";
    public const string Lock = "Lock";
    public const string Weight = "Weight";
    public const string HolderCow = "HolderCow";

    // Worn by shooters.
    public const string Ice = "Ice";
    public const string Crate = "Crate";
    public const string Hidden = "Hidden";
}

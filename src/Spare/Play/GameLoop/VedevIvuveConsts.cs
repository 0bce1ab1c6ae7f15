namespace Oravine.Game.Play.GameLoop;

/// <summary>What names the puzzle among the game's modes.</summary>
public static class VedevIvuveConsts
{
    /// <summary>Begins the keys of its texts.</summary>
    public const string GamePrefix = "vi";
}

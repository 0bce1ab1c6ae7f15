namespace Oravine.Game.Base.Kits;

/// <summary>Through this the level editor starts a test level in the game and gets the player back. Any thread may subscribe.</summary>
public static class TestLevelService
{
    /// <summary>The number by which a test level goes.</summary>
    public const int TestLevelIndex = 99999;

    /// <summary>How many different tiles the level has, and whether the player chooses pre-boosters first.</summary>
    public static event Action<int, bool>? RunTestLevel;

    public static event Action? ReturnToLevelEditor;

    /// <summary>The file of the board that stands in for every level; none in the ordinary game.</summary>
    public static string? Board { get; set; }

    /// <summary>Whether the editor was opened from a test, and not for the first time.</summary>
    public static bool ReturnedFromLobby { get; private set; }

    public static void DispatchTestLevel(int uniqueTilesCount, bool boosterSelection) => RunTestLevel?.Invoke(uniqueTilesCount, boosterSelection);

    public static void DispatchReturnToLevelEditor() => ReturnToLevelEditor?.Invoke();

    public static void SetReturnedFromLobby(bool value) => ReturnedFromLobby = value;
}

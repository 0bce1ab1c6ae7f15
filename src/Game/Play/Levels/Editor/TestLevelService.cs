namespace Oravine.Game.Play.Levels.Editor;

/// <summary>Through this, whoever makes boards tries one in the game and comes back.</summary>
public static class TestLevelService
{
    /// <summary>A board is to be tried; the flag tells whether the player starts it from the lobby, to choose boosters first.</summary>
    public static event Action<string, bool>? RunTestLevel;

    public static event Action? ReturnToLevelEditor;

    /// <summary>The file of the board that stands in for every level; none in the ordinary game.</summary>
    public static string? Board { get; set; }

    /// <summary>Whether the editor was opened from a test, and not for the first time.</summary>
    public static bool ReturnedFromLobby { get; internal set; }

    public static void DispatchTestLevel(string board, bool boosterSelection = false) => RunTestLevel?.Invoke(board, boosterSelection);

    public static void DispatchReturnToLevelEditor() => ReturnToLevelEditor?.Invoke();
}

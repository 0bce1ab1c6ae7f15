namespace Oravine.Game.Base.Common;

/// <summary>Where the player is: in the lobby or in which sort of level.</summary>
public enum GameState
{
    NOTINITIALIZED = 0,
    NORMALSEQUENCE = 1,
    DAILYQUEST = 2,
    LOBBY = 3,
}

namespace Oravine.Game.Play.GameLoop;

/// <summary>How an attempt at a level stands. Stored by number.</summary>
public enum LevelState
{
    LevelWon = 0,
    LevelFailed = 1,
    LevelCancelled = 2,
    InLevel = 3,
}

namespace Oravine.Game.Puzzle.Model;

/// <summary>Where a pre-booster came from.</summary>
public enum PreBoosterSource
{
    Inventory = 0,
    LevelWinStreak = 1,
}

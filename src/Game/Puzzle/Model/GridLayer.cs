namespace Oravine.Game.Puzzle.Model;

/// <summary>The two layers of the board: its own cells, and the overlay pieces that lie over them.</summary>
public enum GridLayer
{
    Layer1 = 0,
    Layer2 = 1,
}

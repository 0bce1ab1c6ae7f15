using Oravine.Game.Puzzle.View.Board;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>The rectangle of cells that a group covers.</summary>
public readonly record struct CellArea(int Left, int Bottom, int Width, int Height)
{
    public static CellArea Around(IReadOnlyList<GridPoint> cells)
    {
        var (left, bottom) = (cells.Min(cell => cell.X), cells.Min(cell => cell.Y));
        return new(left, bottom, cells.Max(cell => cell.X) - left + 1, cells.Max(cell => cell.Y) - bottom + 1);
    }

    /// <summary>The area's middle, relative to the grid.</summary>
    public Vector3 CenterOn(VedevIvuveGridView grid) =>
        (grid.GetCellPosition(Left, Bottom) + grid.GetCellPosition(Left + Width - 1, Bottom + Height - 1)) / 2;

    /// <summary>The middles of all its cells, seen from its own, one cell being one unit.</summary>
    public IEnumerable<Vector3> Cells()
    {
        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
                yield return new(x - (Width - 1) / 2f, 0, y - (Height - 1) / 2f);
        }
    }
}

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>A straight blocker: its length and width in cells, and the turn in degrees from z to where its last cells lie.</summary>
public readonly record struct GroupLine(int Length, int Width, float Turn)
{
    /// <param name="cells">In the group's order.</param>
    public static GroupLine Of(IReadOnlyList<GridPoint> cells, CellArea area)
    {
        var (first, last) = (cells[0], cells[^1]);
        var (x, y) = (last.X - first.X, last.Y - first.Y);
        return area.Height > area.Width
            ? new(area.Height, area.Width, y >= 0 ? 0 : 180)
            : new(area.Width, area.Height, x >= 0 ? 90 : 270);
    }
}

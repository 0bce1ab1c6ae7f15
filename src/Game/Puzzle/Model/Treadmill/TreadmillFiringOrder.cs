namespace Oravine.Game.Puzzle.Model.Treadmill;

/// <summary>The edge of the board that a shooter passes, in the order in which the treadmill passes them.</summary>
public enum TreadmillEdge
{
    None = 0,
    Bottom = 1,
    Right = 2,
    Top = 3,
    Left = 4,
}

/// <summary>Which columns or rows an edge faces, and which cell a shooter there sees first. Travel is counter-clockwise.</summary>
public static class TreadmillFiringOrder
{
    /// <summary>Fills the result with the edge's columns or rows in the order in which a shooter passes them.</summary>
    public static void GetColumnOrRowRange(TreadmillEdge edge, int gridWidth, int gridHeight, List<int> result)
    {
        result.Clear();
        var count = edge switch
        {
            TreadmillEdge.Bottom or TreadmillEdge.Top => gridWidth,
            TreadmillEdge.Right or TreadmillEdge.Left => gridHeight,
            _ => throw UnknownEdge(edge),
        };
        var isAscending = edge is TreadmillEdge.Bottom or TreadmillEdge.Right;
        for (var i = 0; i < count; i++)
            result.Add(isAscending ? i : count - 1 - i);
    }

    public static GridPoint? GetFirstCellOnEdge(
        TreadmillEdge edge, int columnOrRowIndex, int gridWidth, int gridHeight, Func<int, int, bool> hasCellAt)
    {
        var (start, step, count) = edge switch
        {
            TreadmillEdge.Bottom => (new GridPoint(columnOrRowIndex, 0), new GridPoint(0, 1), gridHeight),
            TreadmillEdge.Right => (new GridPoint(gridWidth - 1, columnOrRowIndex), new GridPoint(-1, 0), gridWidth),
            TreadmillEdge.Top => (new GridPoint(columnOrRowIndex, gridHeight - 1), new GridPoint(0, -1), gridHeight),
            TreadmillEdge.Left => (new GridPoint(0, columnOrRowIndex), new GridPoint(1, 0), gridWidth),
            _ => throw UnknownEdge(edge),
        };
        for (var i = 0; i < count; i++)
        {
            var cell = new GridPoint(start.X + i * step.X, start.Y + i * step.Y);
            if (hasCellAt(cell.X, cell.Y))
                return cell;
        }
        return null;
    }

    private static ArgumentOutOfRangeException UnknownEdge(TreadmillEdge edge) => new(nameof(edge), edge, null);
}

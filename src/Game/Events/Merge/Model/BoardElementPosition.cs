namespace Oravine.Game.Events.Merge.Model;

/// <summary>A place on a merge board. Rows count downwards from the top, columns from the left.</summary>
public readonly record struct BoardElementPosition(int Row, int Column)
{
    public static readonly BoardElementPosition Up = new(-1, 0);
    public static readonly BoardElementPosition Down = new(1, 0);
    public static readonly BoardElementPosition Left = new(0, -1);
    public static readonly BoardElementPosition Right = new(0, 1);
    public static readonly BoardElementPosition UpLeft = Up + Left;
    public static readonly BoardElementPosition UpRight = Up + Right;
    public static readonly BoardElementPosition DownLeft = Down + Left;
    public static readonly BoardElementPosition DownRight = Down + Right;

    public static BoardElementPosition operator +(BoardElementPosition a, BoardElementPosition b) => new(a.Row + b.Row, a.Column + b.Column);

    public static BoardElementPosition operator -(BoardElementPosition a, BoardElementPosition b) => new(a.Row - b.Row, a.Column - b.Column);

    public static BoardElementPosition operator *(BoardElementPosition position, int factor) => new(position.Row * factor, position.Column * factor);

    /// <summary>The places down from the start, or up from it when reversed.</summary>
    public static List<BoardElementPosition> VerticalInterval(BoardElementPosition start, int rowsCount, bool reversed) =>
        Interval(start, reversed ? Up : Down, rowsCount);

    /// <summary>The places to the right of the start, or to the left when reversed.</summary>
    public static List<BoardElementPosition> HorizontalInterval(BoardElementPosition start, int columnsCount, bool reversed) =>
        Interval(start, reversed ? Left : Right, columnsCount);

    /// <summary>The view keys its animations by this text.</summary>
    public override string ToString() => $"[Row: {Row}, Column: {Column}]";

    private static List<BoardElementPosition> Interval(BoardElementPosition start, BoardElementPosition step, int count) =>
        [.. Enumerable.Range(0, Math.Max(count, 0)).Select(index => start + step * index)];
}

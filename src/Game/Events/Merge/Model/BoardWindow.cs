namespace Oravine.Game.Events.Merge.Model;

/// <summary>The rows of a tall board that the player sees: the lowest ones first, and one higher with each scrolled row.</summary>
public sealed class BoardWindow(int rowsCount, int appliedScrollRows)
{
    public const int VisibleRows = 7;

    /// <summary>How many rows lie above the window at the start.</summary>
    public int MaxScrollRows { get; } = Math.Max(rowsCount - VisibleRows, 0);

    public int AppliedScrollRows { get; private set; } = appliedScrollRows;

    public int TopRow => MaxScrollRows - AppliedScrollRows;

    public int BottomRow => TopRow + VisibleRows - 1;

    public bool IsOnBoard(int row) => row >= 0 && row < rowsCount;

    public bool Contains(int row) => row >= TopRow && row <= BottomRow;

    public void Scroll(int rows) => AppliedScrollRows += rows;
}

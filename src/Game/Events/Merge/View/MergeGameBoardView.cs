using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View;

/// <summary>The cells of one row from the left.</summary>
public sealed class RowOfCells(params IEnumerable<MergeGameCellView?> cells)
{
    public List<MergeGameCellView?> Cells { get; } = [.. cells];

    public int Count => Cells.Count;
}

/// <summary>The grid of cells of a merge board. A board taller than its window moves it up and down.</summary>
/// <remarks>All cells lie in one <see cref="Grid"/> without gaps: the pointer's place is reckoned from their size.</remarks>
public sealed partial class MergeGameBoardView(BoardSelectorView? boardSelector, params IEnumerable<RowOfCells> board) : Component
{
    private List<RowOfCells> _board = [.. board];
    private Grid? _cellsGrid;

    public Func<MergeGameCellView>? LightCellPrefab { get; init; }

    public Func<MergeGameCellView>? DarkCellPrefab { get; init; }

    public SfxComponentView? SfxComponent { get; init; }

    /// <summary>What belongs to the whole board, such as the cover of hidden areas.</summary>
    public IReadOnlyList<ComponentView> BoardComponents { get; init; } = [];

    public int NumberOfRows => _board.Count;

    public int NumberOfColumns => _board.Count > 0 ? _board[0].Count : 0;

    public Grid? CellsGrid => _cellsGrid ??= GetAllCells().FirstOrDefault(cell => cell.Exists())?.Owner.Parent as Grid;

    public Element? CellsHolder => CellsGrid;

    public float RowHeight => CellsGrid is { } grid ? grid.Cell.Y + grid.Spacing.Y : 0;

    public bool TryGetCell(BoardElementPosition position, [NotNullWhen(true)] out MergeGameCellView? cellView)
    {
        cellView = position.Row >= 0 && position.Row < _board.Count && position.Column >= 0 && position.Column < _board[position.Row].Count
            ? _board[position.Row].Cells[position.Column]
            : null;
        return cellView != null;
    }

    public List<MergeGameCellView> GetAllCells() => [.. _board.SelectMany(row => row.Cells).OfType<MergeGameCellView>()];

    public bool TryGetBoardComponent<T>([NotNullWhen(true)] out T? component) where T : class
    {
        component = BoardComponents.FirstOrDefault(found => found is T) is var found && found.Exists() ? found as T : null;
        return component != null;
    }

    public BoardSelectorView? GetBoardSelectorView() => boardSelector;

    public void ResetBoardSelectorView() => boardSelector?.PlayDeselectScenario().Forget();

    /// <summary>Lays the cells out anew for a board of another size, light and dark in turn. Needs one cell to begin with.</summary>
    public bool EnsureSize(int rows, int columns)
    {
        if (rows <= 0 || columns <= 0)
            return false;
        if (NumberOfRows == rows && NumberOfColumns == columns)
            return true;
        if (LightCellPrefab == null || DarkCellPrefab == null || CellsGrid is not { } grid)
            return false;

        var extraRows = rows - NumberOfRows;
        foreach (var cell in GetAllCells().Where(cell => cell.Exists()))
        {
            cell.Owner.Active = false;
            cell.Owner.Destroy();
        }

        grid.Columns = columns;
        _board = [.. Enumerable.Range(0, rows).Select(row => new RowOfCells(Enumerable.Range(0, columns).Select(column => AddCell(grid, row + column)).ToList()))];
        // The upper edge stays where it is.
        grid.Offset -= new Vector2(0, RowHeight * extraRows * (1 - grid.Pivot.Y));
        grid.Size += new Vector2(0, RowHeight * extraRows);
        return true;
    }

    /// <summary>Whether the grid is whole and fits a board, and if not, why.</summary>
    public (bool IsValid, string Message) Validate(int requiredRows, int requiredColumns)
    {
        if (_board.Count == 0)
            return (false, "Board has no rows");
        for (var row = 0; row < _board.Count; row++)
        {
            var count = _board[row].Count;
            if (count == 0)
                return (false, $"Row at index {row} has no cells");
            for (var column = 0; column < count; column++)
            {
                if (!_board[row].Cells[column].Exists())
                    return (false, $"Cell at row {row}, column {column} is null");
            }

            if (count != NumberOfColumns)
                return (false, $"Row at index {row} has inconsistent cell count ({count} instead of {NumberOfColumns})");
        }

        if (NumberOfRows != requiredRows)
            return (false, $"Board row count is: {NumberOfRows} - does not match required rows: {requiredRows}");
        if (NumberOfColumns != requiredColumns)
            return (false, $"Board column count is: {NumberOfColumns} - does not match required columns: {requiredColumns}");
        return (true, "");
    }

    /// <summary>Makes the board ready for the next game that takes it from the pool.</summary>
    public void Reset()
    {
        StopScroll();
        if (_holderRestPosition is { } rest && ScrollContent is { } content)
            content.Offset = rest;
        foreach (var cell in GetAllCells())
            cell.Reset();
        foreach (var component in BoardComponents)
            component.Reset();
    }

    private MergeGameCellView AddCell(Grid grid, int place)
    {
        var cell = (place % 2 == 0 ? LightCellPrefab : DarkCellPrefab)!();
        grid.Add(cell.Owner);
        return cell;
    }
}

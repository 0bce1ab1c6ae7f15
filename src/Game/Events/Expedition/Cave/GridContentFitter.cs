namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>Makes the cells of a grid so large that a row fills its width.</summary>
/// <param name="gridParent">Whose width is filled.</param>
public sealed class GridContentFitter(Element gridParent, Grid gridComponent) : Component
{
    /// <summary>Whether the spacing is that of two neighbours, or the sum of a row's.</summary>
    public enum SpacingType { Fixed = 0, Total = 1 }

    public SpacingType Type { get; init; }

    public float Spacing { get; init; }

    /// <summary>A cell's height to its width is Y to X.</summary>
    public Vector2 CellAspect { get; init; } = Vector2.One;

    /// <summary>As many columns as rows.</summary>
    /// <param name="maxFit">With a row that is not full rather than a larger square.</param>
    public void UpdateGridByCount(int contentCount, bool maxFit)
    {
        var side = MathF.Sqrt(contentCount);
        UpdateGridFitByColumn((int)(maxFit ? MathF.Ceiling(side) : MathF.Floor(side)));
    }

    public void UpdateGridByChildCount(bool maxFit) => UpdateGridByCount(gridParent.Children.Count, maxFit);

    public void UpdateByChildCountMin() => UpdateGridByChildCount(maxFit: false);

    public void UpdateByChildCountMax() => UpdateGridByChildCount(maxFit: true);

    public void UpdateGridFitByColumn(int columnCount)
    {
        if (columnCount == 0)
            return;

        // One column has no gap to share the spacing.
        var spacing = Type == SpacingType.Fixed ? Spacing : columnCount == 1 ? 0 : Spacing / (columnCount - 1);
        var cell = GetCellSize(columnCount, spacing);
        UpdateGridComponent(cell.X, cell.Y, spacing);
        gridComponent.Columns = columnCount;
    }

    public Vector2 GetCellSize(int columnCount, float spacing)
    {
        var width = (gridParent.Size.X - (columnCount - 1) * spacing) / columnCount;
        return new(width, width * (CellAspect.Y / CellAspect.X));
    }

    public void UpdateGridComponent(float cellSizeX, float cellSizeY, float spacing) =>
        (gridComponent.Cell, gridComponent.Spacing) = (new(cellSizeX, cellSizeY), new(spacing));

    public List<Element>? CreateEmptyCells(int cellCount)
    {
        if (cellCount < 1)
            return null;
        List<Element> cells = [.. Enumerable.Range(0, cellCount).Select(index => new Slot($"Cell_{index}"))];
        cells.ForEach(gridParent.Add);
        return cells;
    }

    public List<Element>? CreateEmptyCellsFitted(int cellCount, bool maxFit)
    {
        var cells = CreateEmptyCells(cellCount);
        UpdateGridByCount(cellCount, maxFit);
        return cells;
    }
}

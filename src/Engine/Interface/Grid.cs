namespace Oravine.Engine.Interface;

/// <summary>Children in cells of one size, row by row.</summary>
public sealed class Grid : LayoutGroup
{
    public Grid(Vector2 cell, Vector2 spacing = default, string name = "Grid") : base(name) =>
        (Cell, Spacing) = (cell, spacing);

    public Vector2 Cell
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    public Vector2 Spacing
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    /// <summary>How many cells stand in a row; 0 for as many as fit.</summary>
    public int Columns
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    protected override Extent MeasureItems(Axis axis)
    {
        var index = (int)axis;
        var columns = axis == Axis.Horizontal && Columns == 0 ? Items.Count : ColumnCount;
        var count = axis == Axis.Horizontal ? Math.Min(columns, Items.Count) : (Items.Count + columns - 1) / Math.Max(columns, 1);
        var length = PaddingOn(axis) + Lengths(count, index);
        return new(axis == Axis.Horizontal && Columns == 0 ? PaddingOn(axis) + Cell[index] : length, length);
    }

    protected override void ArrangeItems(Axis axis)
    {
        var index = (int)axis;
        var columns = ColumnCount;
        var rows = (Items.Count + columns - 1) / columns;
        var used = Lengths(axis == Axis.Horizontal ? Math.Min(columns, Items.Count) : rows, index);
        var start = (axis == Axis.Horizontal ? Padding.Left : Padding.Top) +
                    (Rect.Size[index] - PaddingOn(axis) - used) * AlignmentOn(axis);
        for (var i = 0; i < Items.Count; i++)
        {
            var place = axis == Axis.Horizontal ? i % columns : i / columns;
            Place(Items[i], axis, start + place * (Cell[index] + Spacing[index]), Cell[index]);
        }
    }

    private int ColumnCount
    {
        get
        {
            if (Columns > 0)
                return Columns;
            var room = Rect.Width - Padding.Horizontal;
            return Math.Max(1, (int)((room + Spacing.X + 0.01f) / (Cell.X + Spacing.X)));
        }
    }

    private float Lengths(int count, int index) => count * Cell[index] + Math.Max(count - 1, 0) * Spacing[index];
}

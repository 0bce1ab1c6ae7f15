namespace Oravine.Game.Interface.Widgets;

/// <summary>
/// Lets its children flow like the words of a paragraph: each keeps the size it prefers and a new row begins where
/// one is full.
/// </summary>
public sealed class DynamicFlowLayoutGroup(string name = "Flow") : LayoutGroup(name)
{
    private readonly List<Element> _rowList = [];
    private float _layoutHeight;

    /// <summary>Gives each child of a row the row's height.</summary>
    public bool ChildForceExpandHeight { get; set; }

    /// <summary>Shares a row's free width among its flexible children.</summary>
    public bool ChildForceExpandWidth { get; set; }

    /// <summary>The gap between neighbours, and between rows.</summary>
    public float Spacing { get; set; }

    /// <summary>What the gap between rows is larger by.</summary>
    public float YMargin { get; set; }

    private bool IsLowerAlign => Align >= Alignment.LowerLeft;

    private bool IsMiddleAlign => Align is >= Alignment.MiddleLeft and <= Alignment.MiddleRight;

    protected override Extent MeasureItems(Axis axis)
    {
        if (axis == Axis.Horizontal)
            return new(GetGreatestMinimumChildWidth() + Padding.Horizontal, -1, -1);
        _layoutHeight = SetLayout(null);
        return new(_layoutHeight, _layoutHeight, -1);
    }

    protected override void ArrangeItems(Axis axis)
    {
        if (axis == Axis.Vertical)
            _layoutHeight = SetLayout(null);
        SetLayout(axis);
    }

    private float GetGreatestMinimumChildWidth() => Items.Count == 0 ? 0 : Items.Max(item => item.Measure(Axis.Horizontal).Min);

    /// <summary>Builds the rows, places them along an axis if one is given, and returns their whole height.</summary>
    private float SetLayout(Axis? axis)
    {
        var (height, maxWidth) = (Rect.Height, Rect.Width - Padding.Horizontal);
        var yOffset = IsLowerAlign ? Padding.Bottom : Padding.Top;
        float rowWidth = 0, rowHeight = 0;

        // Aligned to the foot, the rows are built from the last child up.
        for (var i = 0; i < Items.Count; i++)
        {
            var item = Items[IsLowerAlign ? Items.Count - 1 - i : i];
            var width = MathF.Min(item.Measure(Axis.Horizontal).Preferred, maxWidth);
            var gap = _rowList.Count > 0 ? Spacing : 0;
            if (_rowList.Count > 0 && rowWidth + gap + width > maxWidth)
            {
                EndRow();
                yOffset += rowHeight + Spacing + YMargin;
                (rowWidth, rowHeight, gap) = (0, 0, 0);
            }

            _rowList.Add(item);
            rowWidth += gap + width;
            rowHeight = MathF.Max(rowHeight, item.Measure(Axis.Vertical).Preferred);
        }

        EndRow();
        return yOffset + rowHeight + (IsLowerAlign ? Padding.Top : Padding.Bottom);

        void EndRow()
        {
            if (axis is { } placed)
                LayoutRow(rowWidth, rowHeight, maxWidth, CalculateRowVerticalOffset(height, yOffset, rowHeight), placed);
            _rowList.Clear();
        }
    }

    private void LayoutRow(float rowWidth, float rowHeight, float maxWidth, float yOffset, Axis axis)
    {
        var (xOffset, extra) = (Padding.Left, 0f);
        if (!ChildForceExpandWidth)
            xOffset += (maxWidth - rowWidth) * AlignmentOn(Axis.Horizontal);
        else if (_rowList.Count(IsFlexible) is > 0 and var flexible)
            extra = (maxWidth - rowWidth) / flexible;

        if (IsLowerAlign)
            _rowList.Reverse();
        foreach (var item in _rowList)
        {
            var width = MathF.Min(item.Measure(Axis.Horizontal).Preferred + (IsFlexible(item) ? extra : 0), maxWidth);
            if (axis == Axis.Horizontal)
            {
                Place(item, axis, xOffset, width);
            }
            else
            {
                var height = ChildForceExpandHeight ? rowHeight : item.Measure(Axis.Vertical).Preferred;
                Place(item, axis, yOffset + (rowHeight - height) * AlignmentOn(Axis.Vertical), height);
            }

            xOffset += width + Spacing;
        }
    }

    /// <summary>How far the top of a row lies below the top of the group.</summary>
    private float CalculateRowVerticalOffset(float groupHeight, float yOffset, float currentRowHeight)
    {
        if (IsLowerAlign)
            return groupHeight - yOffset - currentRowHeight;
        return IsMiddleAlign ? yOffset + (groupHeight - _layoutHeight) / 2 : yOffset;
    }

    private static bool IsFlexible(Element item) => item.Measure(Axis.Horizontal).Flexible > 0;
}

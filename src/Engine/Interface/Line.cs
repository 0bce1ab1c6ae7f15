namespace Oravine.Engine.Interface;

/// <summary>Children one after the other. What is left over goes to the flexible ones.</summary>
public abstract class Line : LayoutGroup
{
    private readonly Axis _along;

    private protected Line(string name, Axis along, float spacing) : base(name) => (_along, Spacing) = (along, spacing);

    public float Spacing
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    /// <summary>Whether the children fill the line's whole breadth.</summary>
    public bool StretchAcross
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    /// <summary>Whether the last child comes first.</summary>
    public bool Reversed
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
        float min = 0, preferred = 0, flexible = 0;
        foreach (var item in Items)
        {
            var extent = item.Measure(axis);
            if (axis == _along)
            {
                min += extent.Min;
                preferred += extent.Preferred;
                flexible += extent.Flexible;
            }
            else
            {
                min = MathF.Max(min, extent.Min);
                preferred = MathF.Max(preferred, extent.Preferred);
                flexible = MathF.Max(flexible, extent.Flexible);
            }
        }

        var around = PaddingOn(axis) + (axis == _along ? Gaps : 0);
        return new(min + around, preferred + around, flexible);
    }

    protected override void ArrangeItems(Axis axis)
    {
        var room = Rect.Size[(int)axis] - PaddingOn(axis);
        var start = axis == Axis.Horizontal ? Padding.Left : Padding.Top;
        if (axis == _along)
            ArrangeAlong(start, room - Gaps);
        else
            ArrangeAcross(start, room);
    }

    private float Gaps => Spacing * Math.Max(Items.Count - 1, 0);

    private void ArrangeAlong(float start, float room)
    {
        float min = 0, preferred = 0, flexible = 0;
        foreach (var item in Items)
        {
            var extent = item.Measure(_along);
            min += extent.Min;
            preferred += extent.Preferred;
            flexible += extent.Flexible;
        }

        // Too little room takes from what the children want above their least; spare room goes to the flexible ones.
        var wish = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0f, 1f) : 1f;
        var spare = MathF.Max(room - preferred, 0);
        var share = flexible > 0 ? spare / flexible : 0;
        if (flexible <= 0)
            start += (room - MathF.Max(MathF.Min(room, preferred), min)) * AlignmentOn(_along);

        for (var i = 0; i < Items.Count; i++)
        {
            var item = Items[Reversed ? Items.Count - 1 - i : i];
            var extent = item.Measure(_along);
            var length = extent.Min + (extent.Preferred - extent.Min) * wish + extent.Flexible * share;
            Place(item, _along, start, length);
            start += length + Spacing;
        }
    }

    private void ArrangeAcross(float start, float room)
    {
        var axis = _along == Axis.Horizontal ? Axis.Vertical : Axis.Horizontal;
        foreach (var item in Items)
        {
            var extent = item.Measure(axis);
            var fills = StretchAcross || extent.Flexible > 0;
            var length = fills ? MathF.Max(room, extent.Min) : extent.Preferred;
            Place(item, axis, start + (room - length) * AlignmentOn(axis), length);
        }
    }
}

/// <summary>Children side by side, from left to right.</summary>
public class Row(float spacing = 0, string name = "Row") : Line(name, Axis.Horizontal, spacing);

/// <summary>Children below each other, from the top down.</summary>
public class Column(float spacing = 0, string name = "Column") : Line(name, Axis.Vertical, spacing);

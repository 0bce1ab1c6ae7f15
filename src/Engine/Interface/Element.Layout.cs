using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

public partial class Element
{
    private readonly record struct Measurement(int Pass, Extent Extent);

    private Measurement _width, _height;
    private bool? _fitWidth, _fitHeight;

    // The layout pass that last arranged the element.
    internal int ArrangedIn;

    /// <summary>The least that a layout gives the element.</summary>
    public Vector2 MinSize { get; set => ChangeLayout(ref field, value); }

    /// <summary>What a layout gives if it can; a negative part leaves it to the content.</summary>
    public Vector2 PreferredSize { get; set => ChangeLayout(ref field, value); } = new(-1);

    /// <summary>The element's share of the room that a layout has left over.</summary>
    public Vector2 Flexible { get; set => ChangeLayout(ref field, value); }

    /// <summary>Whether layouts leave the element where it is.</summary>
    public bool IgnoreLayout
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    /// <summary>Whether the element takes the width that its content prefers.</summary>
    public bool FitWidth
    {
        get => _fitWidth ?? FitsUnasked(Axis.Horizontal);
        set
        {
            _fitWidth = value;
            MarkLayout();
        }
    }

    /// <summary>Whether the element takes the height that its content prefers.</summary>
    public bool FitHeight
    {
        get => _fitHeight ?? FitsUnasked(Axis.Vertical);
        set
        {
            _fitHeight = value;
            MarkLayout();
        }
    }

    /// <summary>How long the element wants to be, all opinions taken together.</summary>
    public Extent Measure(Axis axis)
    {
        ref var last = ref axis == Axis.Horizontal ? ref _width : ref _height;
        if (last.Pass == Layout.Pass && Layout.IsRunning)
            return last.Extent;
        var extent = MeasureWithout(null, axis);
        last = new(Layout.Pass, extent);
        return extent;
    }

    /// <summary>As <see cref="Measure"/>, as if one of the components had no opinion.</summary>
    public Extent MeasureWithout(ILayoutOpinion? ignored, Axis axis)
    {
        var index = (int)axis;
        var extent = Extent.Unknown;
        var strongest = int.MinValue;
        for (var i = 0; i < Components.Count; i++)
        {
            var component = Components[i];
            if (component is not ILayoutOpinion opinion || opinion == ignored || !component.Enabled || component.IsDestroyed)
                continue;
            extent = opinion.LayoutPriority > strongest ? opinion.Measure(axis).Or(extent) : extent.Or(opinion.Measure(axis));
            strongest = Math.Max(strongest, opinion.LayoutPriority);
        }

        extent = extent.Or(new(
            MinSize[index] > 0 ? MinSize[index] : -1, PreferredSize[index], Flexible[index] > 0 ? Flexible[index] : -1));
        if (extent.Min < 0 || extent.Preferred < 0 || extent.Flexible < 0)
            extent = extent.Or(HasOwnLength(axis) ? new(0, _ownSize[index]) : MeasureContent(axis));

        var min = MathF.Max(extent.Min, 0);
        return new(min, MathF.Max(extent.Preferred, min), MathF.Max(extent.Flexible, 0));
    }

    /// <summary>Has the layout around this element, or its own, done anew before the next drawing.</summary>
    public void MarkLayout() => Layout.Mark(this);

    /// <summary>What the content asks for, where no size was given.</summary>
    protected virtual Extent MeasureContent(Axis axis) => default;

    /// <summary>Arranges the children along one axis.</summary>
    protected internal virtual void ArrangeChildren(Axis axis) { }

    /// <summary>Whether the element fits its content when nobody has said so.</summary>
    protected virtual bool FitsUnasked(Axis axis) => false;

    /// <summary>Whether the element was given a length, or takes it from its parent.</summary>
    protected bool HasOwnLength(Axis axis)
    {
        var index = (int)axis;
        return (axis == Axis.Horizontal ? _fitWidth : _fitHeight) != true && (_ownSize[index] != 0 || _anchorMin[index] != _anchorMax[index]);
    }

    protected override void OnChildrenChanged() => MarkLayout();

    protected override void OnActiveChanged()
    {
        MarkMoved();
        MarkLayout();
        _activeSince = Stage.Clock.UnscaledTime;
        if (IsActive && Parent is not Element && GetAbove<Canvas>(inactive: true) == null)
            Add(new Canvas());
    }

    /// <summary>Gives the element a place along one axis of its parent, counted from the upper left corner.</summary>
    internal void PlaceIn(Axis axis, float position, float size)
    {
        if (axis == Axis.Horizontal)
        {
            _anchorMin.X = _anchorMax.X = 0;
            _size.X = size;
            _offset.X = position + size * _pivot.X;
        }
        else
        {
            _anchorMin.Y = _anchorMax.Y = 1;
            _size.Y = size;
            _offset.Y = -position - size * (1 - _pivot.Y);
        }

        MarkMoved();
    }

    internal void FitTo(Axis axis, float length)
    {
        if (_size[(int)axis] == length)
            return;
        _size[(int)axis] = length;
        MarkMoved();
    }

    private void ChangeLayout(ref Vector2 place, Vector2 value)
    {
        if (place == value)
            return;
        place = value;
        MarkLayout();
    }
}

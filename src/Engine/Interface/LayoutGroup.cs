using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>
/// An element that arranges its children. Where it was given no size of its own, it takes the size of its content.
/// </summary>
public abstract class LayoutGroup : Element
{
    private readonly List<Element> _items = [];
    private Vector2 _arrangedSize;

    protected LayoutGroup(string name) : base(name) { }

    /// <summary>Free room between the sides and the children.</summary>
    public Edges Padding
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    }

    public Alignment Align
    {
        get;
        set
        {
            field = value;
            MarkLayout();
        }
    } = Alignment.MiddleCenter;

    /// <summary>The children that take part. Measuring them, which some do in every frame, makes no garbage.</summary>
    protected List<Element> Items => _items;

    /// <summary>0 for left or upper, a half for the middle, 1 for right or lower.</summary>
    protected float AlignmentOn(Axis axis) => (axis == Axis.Horizontal ? (int)Align % 3 : (int)Align / 3) / 2f;

    protected float PaddingOn(Axis axis) => axis == Axis.Horizontal ? Padding.Horizontal : Padding.Vertical;

    internal bool HasNewSize => Rect.Size != _arrangedSize;

    /// <summary>What the children need, with the padding.</summary>
    protected abstract Extent MeasureItems(Axis axis);

    /// <summary>Gives each of <see cref="Items"/> its place along one axis.</summary>
    protected abstract void ArrangeItems(Axis axis);

    /// <summary>Places a child; the position counts from the upper left corner.</summary>
    protected static void Place(Element item, Axis axis, float position, float length) => item.PlaceIn(axis, position, length);

    protected override bool FitsUnasked(Axis axis) => !HasOwnLength(axis);

    protected sealed override Extent MeasureContent(Axis axis)
    {
        Collect();
        return MeasureItems(axis);
    }

    protected internal sealed override void ArrangeChildren(Axis axis)
    {
        Collect();
        ArrangeItems(axis);
        _arrangedSize = Rect.Size;
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (IsActive)
            Layout.Enter(this);
        else
            Layout.Leave(this);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Layout.Leave(this);
    }

    private void Collect()
    {
        _items.Clear();
        for (var i = 0; i < Children.Count; i++)
        {
            if (Children[i] is Element { Active: true, IgnoreLayout: false } item && item.Exists())
                _items.Add(item);
        }
    }
}

using Oravine.Engine.Graphics;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>
/// A scene object with a rectangle. It hangs on anchors inside its parent's rectangle; the rectangle of a root is
/// the whole display. One unit is one unit of the world, y runs upwards.
/// </summary>
public partial class Element : SceneObject
{
    private Vector2 _anchorMin = Side.Center;
    private Vector2 _anchorMax = Side.Center;
    private Vector2 _pivot = Side.Center;
    private Vector2 _offset;
    private Vector2 _size;

    private double _activeSince;

    // The size that was asked for; a layout may have given another one.
    private Vector2 _ownSize;

    /// <param name="name">Of a path, such as that of a picture, the last part is taken.</param>
    public Element(string name = "Element") : base(name[(name.LastIndexOf('/') + 1)..]) { }

    /// <summary>The lower left anchor, as a fraction of the parent's rectangle.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value); }

    /// <summary>The upper right anchor. Where it differs from the lower left one, the element grows with its parent.</summary>
    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value); }

    /// <summary>The point of the own rectangle that <see cref="Offset"/>, rotation and scale refer to.</summary>
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }

    /// <summary>The way from the anchors to the pivot.</summary>
    public Vector2 Offset { get => _offset; set => Change(ref _offset, value); }

    /// <summary>Width and height, in addition to what the anchors span.</summary>
    public Vector2 Size
    {
        get => _size;
        set
        {
            _ownSize = value;
            if (_size == value)
                return;
            Change(ref _size, value);
            MarkLayout();
        }
    }

    /// <summary>Both anchors in one point.</summary>
    public Vector2 Anchor
    {
        get => (_anchorMin + _anchorMax) / 2;
        set => (AnchorMin, AnchorMax) = (value, value);
    }

    /// <summary>Anchors and pivot in one: puts the element's own corner, side or middle on that of its parent.</summary>
    public Vector2 Dock
    {
        get => Anchor;
        set => (Anchor, Pivot) = (value, value);
    }

    /// <summary>Fills the parent, leaving these distances to its sides.</summary>
    public Edges Inset
    {
        get
        {
            var low = _offset - _pivot * _size;
            var high = low + _size;
            return new(low.X, -high.X, -high.Y, low.Y);
        }
        set
        {
            (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
            Size = new(-value.Horizontal, -value.Vertical);
            Offset = new Vector2(value.Left, value.Bottom) + _pivot * _size;
        }
    }

    /// <summary>For how long it has been switched on with all that it stands on, whether or not something covers it.</summary>
    public double SecondsInSight
    {
        get
        {
            var since = _activeSince;
            for (SceneObject? place = this; place != null; place = place.Parent)
                since = Math.Max(since, place.Get<Canvas>()?.ShownAt ?? 0);
            return IsActive ? Stage.Clock.UnscaledTime - since : 0;
        }
    }

    /// <summary>The own rectangle, seen from the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var size = _size;
            if (_anchorMin != _anchorMax)
                size += ParentRect.Size * (_anchorMax - _anchorMin);
            return new(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>What the anchors refer to: the parent's rectangle, or the display.</summary>
    public Rect ParentRect => Parent is Element parent ? parent.Rect : Rect.Around(Vector2.Zero, Display.Size);

    public WorldCorners WorldCorners
    {
        get
        {
            var rect = Rect;
            return new(
                ToWorld(new(rect.Left, rect.Bottom, 0)), ToWorld(new(rect.Left, rect.Top, 0)),
                ToWorld(new(rect.Right, rect.Top, 0)), ToWorld(new(rect.Right, rect.Bottom, 0)));
        }
    }

    /// <summary>The upright rectangle around the element in the world.</summary>
    public Rect WorldRect
    {
        get
        {
            var (a, b, c, d) = WorldCorners;
            return Rect.Between(
                MathF.Min(MathF.Min(a.X, b.X), MathF.Min(c.X, d.X)), MathF.Min(MathF.Min(a.Y, b.Y), MathF.Min(c.Y, d.Y)),
                MathF.Max(MathF.Max(a.X, b.X), MathF.Max(c.X, d.X)), MathF.Max(MathF.Max(a.Y, b.Y), MathF.Max(c.Y, d.Y)));
        }
    }

    public override Vector3 Position
    {
        get => new(AnchorPoint + _offset, base.Position.Z);
        set
        {
            Offset = new Vector2(value.X, value.Y) - AnchorPoint;
            if (value.Z != base.Position.Z)
                base.Position = new(0, 0, value.Z);
        }
    }

    private Vector2 AnchorPoint
    {
        get
        {
            var parent = ParentRect;
            var anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
            return new(parent.X + parent.Width * anchor.X, parent.Y + parent.Height * anchor.Y);
        }
    }

    /// <summary>Puts the finished element on a corner, side or the middle of its parent.</summary>
    public Element At(Vector2 dock, float x = 0, float y = 0)
    {
        (Dock, Offset) = (dock, new(x, y));
        return this;
    }

    /// <summary>Moves the pivot without moving the element on the screen.</summary>
    public void MovePivot(Vector2 pivot)
    {
        var rect = Rect;
        var from = ToWorld(new(rect.X + rect.Width * pivot.X, rect.Y + rect.Height * pivot.Y, 0));
        Pivot = pivot;
        WorldPosition = from;
    }

    /// <summary>Whether a point of the world lies on the element: inside its rectangle, unless it has another shape.</summary>
    public virtual bool Contains(Vector2 world) => PointOf(world) is { } point && Rect.Contains(point);

    /// <summary>The point as the element's own rectangle counts; none for an element without width or height.</summary>
    protected Vector2? PointOf(Vector2 world)
    {
        if (!Matrix4x4.Invert(LocalToWorld, out var toLocal))
            return null;
        var local = Vector3.Transform(new(world, WorldPosition.Z), toLocal);
        return new(local.X, local.Y);
    }

    /// <summary>Whether children are neither seen nor hit outside of the rectangle.</summary>
    public virtual bool ClipsChildren => false;

    /// <summary>Whether parents that clip cut off the element itself; its children decide for themselves.</summary>
    public bool IsClipped { get; set; } = true;

    /// <summary>How far above its place the element is drawn with all below it. It is hit where it stands.</summary>
    public virtual float Lift => 0;

    /// <summary>Draws the element itself, in its own space; its children follow by themselves.</summary>
    protected internal virtual void Draw(Painter painter) { }

    /// <summary>Called after all children were drawn.</summary>
    protected internal virtual void DrawAfterChildren(Painter painter) { }

    internal void FollowDisplay() => MarkMoved();

    private void Change(ref Vector2 place, Vector2 value)
    {
        if (place == value)
            return;
        place = value;
        MarkMoved();
    }
}

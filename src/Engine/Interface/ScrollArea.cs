using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface;

/// <summary>
/// A window onto something larger, which the finger moves. It coasts on when it is let go and springs back from
/// beyond its ends. The first child is what moves.
/// </summary>
public class ScrollArea : ClipArea, IBeginDrag, IDrag, IEndDrag, IWheel
{
    private const float SpringSpeed = 14;
    private const float WheelStep = 180;

    // The layout's rounding is no way back: following it would look as if somebody had moved the content.
    private const float LeastWay = 0.01f;

    private Vector2 _dragStart;
    private Vector2 _lastOffset;
    private Vector2 _glide;

    public ScrollArea(Axis axis = Axis.Vertical, string name = "ScrollArea") : base(name)
    {
        (IsHorizontal, IsVertical) = (axis == Axis.Horizontal, axis == Axis.Vertical);
        Add(new Mover(this));
    }

    /// <summary>Raised when the content has moved.</summary>
    public event Action? Moved;

    public event Action? DragBegan;

    public event Action? DragEnded;

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; }

    /// <summary>Whether the content may be pulled beyond its ends and springs back.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>Whether content that is smaller than the window stands in its middle, and not at its beginning.</summary>
    public bool CentresSmallContent { get; set; }

    /// <summary>The stretch in which the content fades out while it goes on behind the window's end; 0 for a clear edge.</summary>
    public float FadeLength { get; set; }

    /// <summary>Whether fingers and coasting move the content.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Whether the content moves on by itself when it is let go.</summary>
    public bool Coasts { get; set; } = true;

    /// <summary>The part of its speed that the coasting content keeps in each second.</summary>
    public float CoastingKept { get; set; } = 0.135f;

    public bool IsDragged { get; private set; }

    /// <summary>Units a second; exactly zero when the content rests.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>What is scrolled.</summary>
    public Element? Scrolled => Children.Count > 0 ? Children[0] as Element : null;

    /// <summary>
    /// Where the window stands on the content, from 0 at the left and lower end to 1 at the right and upper end.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (Scrolled is not { } scrolled)
                return Vector2.Zero;
            var (view, content) = (Rect, AreaOf(scrolled));
            return new(Part(view.Left - content.Left, content.Width - view.Width), Part(view.Bottom - content.Bottom, content.Height - view.Height));

            static float Part(float hidden, float room) => room <= 0 ? hidden > 0 ? 1 : 0 : hidden / room;
        }
        set
        {
            if (Scrolled is not { } scrolled)
                return;
            var (view, content) = (Rect, AreaOf(scrolled));
            var room = Vector2.Max(content.Size - view.Size, Vector2.Zero);
            MoveTo(scrolled.Offset + OnAxes(new Vector2(view.Left - content.Left, view.Bottom - content.Bottom) - room * value));
        }
    }

    protected override Vector2 Fade
    {
        get
        {
            if (FadeLength <= 0 || Scrolled is not { } scrolled)
                return default;
            var (view, content) = (Rect, AreaOf(scrolled));
            return OnAxes(Vector2.Clamp(new(content.Right - view.Right, view.Bottom - content.Bottom), Vector2.Zero, new(FadeLength)));
        }
    }

    /// <summary>Whether a movement goes rather along the area's own way than across it.</summary>
    internal bool Follows(Vector2 way) => IsHorizontal == IsVertical || IsHorizontal == MathF.Abs(way.X) >= MathF.Abs(way.Y);

    /// <summary>Ends all movement where it is.</summary>
    public void StopMovement() => (Velocity, _glide) = (Vector2.Zero, Vector2.Zero);

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (!Enabled || Scrolled is not { } scrolled)
            return;
        StopMovement();
        IsDragged = true;
        _dragStart = scrolled.Offset - e.Position;
        DragBegan?.Invoke();
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!IsDragged || Scrolled is not { } scrolled)
            return;
        var wanted = scrolled.Offset + OnAxes(_dragStart + e.Position - scrolled.Offset);
        var back = Back(scrolled, wanted - scrolled.Offset);
        MoveTo(wanted + back - (IsElastic ? Stretch(back) : Vector2.Zero));
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (!IsDragged)
            return;
        IsDragged = false;
        DragEnded?.Invoke();
    }

    public virtual void OnWheel(PointerEvent e)
    {
        if (Enabled)
            _glide -= OnAxes(new(-e.Steps * WheelStep, e.Steps * WheelStep));
    }

    /// <summary>How far the content would have to move to lie inside its limits again.</summary>
    protected Vector2 Back(Element scrolled, Vector2 moved = default)
    {
        var (view, content) = (Rect, AreaOf(scrolled));
        var rest = CentresSmallContent ? view.Center - content.Center : new Vector2(view.Left - content.Left, view.Top - content.Top);
        return OnAxes(new(
            content.Width <= view.Width ? rest.X - moved.X : Within(content.Left + moved.X, content.Right + moved.X, view.Left, view.Right),
            content.Height <= view.Height ? rest.Y - moved.Y : Within(content.Bottom + moved.Y, content.Top + moved.Y, view.Bottom, view.Top)));

        static float Within(float low, float high, float from, float to) => low > from ? from - low : high < to ? to - high : 0;
    }

    protected void MoveTo(Vector2 offset)
    {
        if (Scrolled is not { } scrolled || scrolled.Offset == offset)
            return;
        scrolled.Offset = offset;
        Moved?.Invoke();
    }

    protected override void OnChildrenChanged()
    {
        base.OnChildrenChanged();
        if (Scrolled is { } scrolled && scrolled.AnchorMin == Side.Center && scrolled.AnchorMax == Side.Center)
            scrolled.Dock = IsVertical ? Side.Top : Side.Left;
    }

    /// <summary>Called each frame, after everything else has moved.</summary>
    protected virtual void Advance(float seconds)
    {
        if (Scrolled is not { } scrolled || seconds <= 0)
            return;
        if (IsDragged)
        {
            Velocity = Vector2.Lerp(Velocity, (scrolled.Offset - _lastOffset) / seconds, MathF.Min(seconds * 10, 1));
        }
        else if (Enabled)
        {
            Coast(scrolled, seconds);
        }

        _lastOffset = scrolled.Offset;
    }

    private void Coast(Element scrolled, float seconds)
    {
        if (!Coasts)
            Velocity = Vector2.Zero;
        var step = Velocity * seconds;
        if (_glide != Vector2.Zero)
        {
            var glided = _glide.LengthSquared() < 1 ? _glide : _glide * (1 - MathF.Exp(-seconds * SpringSpeed));
            _glide -= glided;
            step += glided;
        }

        var back = Back(scrolled, step);
        if (back.LengthSquared() < LeastWay * LeastWay)
        {
            Velocity *= MathF.Pow(CoastingKept, seconds);
        }
        else if (IsElastic && _glide == Vector2.Zero)
        {
            Velocity *= MathF.Pow(0.0001f, seconds);
            step += back.LengthSquared() < 0.25f ? back : back * (1 - MathF.Exp(-seconds * SpringSpeed));
        }
        else
        {
            StopMovement();
            step += back;
        }

        if (Velocity.LengthSquared() < 25)
            Velocity = Vector2.Zero;
        MoveTo(scrolled.Offset + step);
    }

    private Vector2 OnAxes(Vector2 way) => new(IsHorizontal ? way.X : 0, IsVertical ? way.Y : 0);

    /// <summary>What is left of a pull beyond the ends: the further, the harder.</summary>
    private Vector2 Stretch(Vector2 pull)
    {
        var size = Rect.Size;
        return new(Stretch(pull.X, size.X), Stretch(pull.Y, size.Y));

        static float Stretch(float pull, float size) =>
            size <= 0 ? 0 : MathF.Sign(pull) * (1 - 1 / (MathF.Abs(pull) * 0.55f / size + 1)) * size;
    }

    private static Rect AreaOf(Element scrolled)
    {
        var (rect, place, scale) = (scrolled.Rect, scrolled.Position, scrolled.Scale);
        return new(place.X + rect.X * scale.X, place.Y + rect.Y * scale.Y, rect.Width * scale.X, rect.Height * scale.Y);
    }

    private sealed class Mover(ScrollArea area) : Component, ILateUpdate
    {
        public void LateUpdate() => area.Advance(Stage.Clock.UnscaledDelta);
    }
}

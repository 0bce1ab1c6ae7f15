namespace Oravine.Game.Interface.Tutorials.Hands;

/// <summary>Darkens everything but one place or two, which get a bright rim. What lies in the dark can't be tapped.</summary>
internal sealed class Spotlight : Element
{
    private const int PointsOfCorner = 9;
    private const int Points = PointsOfCorner * 4;
    private const float Radius = 56;
    private const float FarAway = 4000;

    // From the place outwards: the rim with its two soft edges, then the dark.
    private static readonly float[] Distances = [0, 2, 12, 14, 15, FarAway];

    private static readonly ushort[] Triangles = JoinRings();

    private readonly Vertex2D[] _corners = new Vertex2D[Points * Distances.Length];
    private readonly Shade[] _shades;

    // Lessons are often read one after the other, with a finger that rests in one place.
    private readonly SeenFirst _guard = new() { SecondsWhileTapping = 0.4f };
    private Rect? _place;

    public Spotlight() : base("Spotlight")
    {
        Inset = default;
        _shades = [new(this), new(this), new(this), new(this), new(this)];
        Content = [.. _shades, _guard];
    }

    /// <summary>A tap in the dark, or in the light while <see cref="IsOpen"/> is off.</summary>
    public event Action? Clicked;

    /// <summary>Whether taps reach what stands in the light.</summary>
    public bool IsOpen { get; set; }

    /// <summary>None before there is something to be seen in the light.</summary>
    public float Darkness { get; set; }

    /// <summary>The place in the light; everything is dark without one.</summary>
    public Rect? Place
    {
        get => _place;
        set
        {
            _place = value;
            ArrangeShades();
        }
    }

    /// <summary>A second place in the light, higher or lower than the first. Taps don't reach it.</summary>
    public Rect? OtherPlace { get; set; }

    /// <summary>A slanted shape around the middle of the place, for two things of which one stands higher; the light is upright without one.</summary>
    public (Vector2 Size, float Angle)? Slant { get; set; }

    /// <summary>Something else is in the light from now on. A tap must not skip it before it was seen.</summary>
    public void ShowNext() => _guard.Restart();

    protected override void Draw(Painter painter)
    {
        if (_place is not { } place)
        {
            painter.Quad(Rect, Palette.Dim.WithAlpha(Darkness));
            return;
        }

        if (OtherPlace is not { } other)
        {
            DrawAround(painter, place, Slant, -FarAway, FarAway);
            return;
        }

        var (low, high) = place.Center.Y < other.Center.Y ? (place, other) : (other, place);
        var border = (low.Top + high.Bottom) / 2;
        DrawAround(painter, low, null, -FarAway, border);
        DrawAround(painter, high, null, border, FarAway);
    }

    /// <summary>The light on one place, and the dark around it between two heights.</summary>
    private void DrawAround(Painter painter, Rect place, (Vector2 Size, float Angle)? shape, float lowest, float highest)
    {
        var dark = Palette.Dim.WithAlpha(Darkness);
        var (middleOfAll, turn) = (place.Center, (Sin: 0f, Cos: 1f));
        if (shape is { } slant)
        {
            turn = MathF.SinCos(slant.Angle);
            place = new(place.Center.X - slant.Size.X / 2, place.Center.Y - slant.Size.Y / 2, slant.Size.X, slant.Size.Y);
        }

        ReadOnlySpan<Color> colors = [Color.White.WithAlpha(0), Color.White, Color.White, Palette.Violet.WithAlpha(0.9f), dark, dark];
        var radius = MathF.Min(Radius, MathF.Min(place.Width, place.Height) / 2);
        for (var i = 0; i < Points; i++)
        {
            var corner = i / PointsOfCorner;
            var (sin, cos) = MathF.SinCos((corner + (i % PointsOfCorner) / (PointsOfCorner - 1f)) * MathF.PI / 2);
            var middle = new Vector2(
                corner is 0 or 3 ? place.Right - radius : place.Left + radius,
                corner is 0 or 1 ? place.Top - radius : place.Bottom + radius);
            for (var ring = 0; ring < Distances.Length; ring++)
            {
                var (x, y) = (middle.X + cos * (radius + Distances[ring]) - middleOfAll.X, middle.Y + sin * (radius + Distances[ring]) - middleOfAll.Y);
                var point = middleOfAll + new Vector2(x * turn.Cos - y * turn.Sin, x * turn.Sin + y * turn.Cos);
                point.Y = Math.Clamp(point.Y, lowest, highest);
                _corners[ring * Points + i] = new(new(point, 0), Vector2.Zero, colors[ring]);
            }
        }

        painter.Triangles(null, _corners, Triangles);
    }

    private static ushort[] JoinRings()
    {
        var order = new List<ushort>();
        for (var ring = 0; ring < Distances.Length - 1; ring++)
        {
            for (var i = 0; i < Points; i++)
            {
                var (near, next) = (ring * Points + i, ring * Points + (i + 1) % Points);
                foreach (var corner in (int[])[near, near + Points, next + Points, near, next + Points, next])
                    order.Add((ushort)corner);
            }
        }

        return [.. order];
    }

    private void ArrangeShades()
    {
        var all = Rect;
        // Without a light one shade covers all: a tap that strays from one to another counts for none.
        var place = _place ?? new(all.Left, all.Bottom, all.Width, 0);
        _shades[0].Cover(Rect.Between(all.Left, place.Top, all.Right, all.Top));
        _shades[1].Cover(Rect.Between(all.Left, all.Bottom, all.Right, place.Bottom));
        _shades[2].Cover(Rect.Between(all.Left, place.Bottom, place.Left, place.Top));
        _shades[3].Cover(Rect.Between(place.Right, place.Bottom, all.Right, place.Top));
        _shades[4].Cover(place);
        _shades[4].Active = !IsOpen;
    }

    private sealed class Shade : Element, IPointerClick
    {
        private readonly Spotlight _light;

        public Shade(Spotlight light) : base("Shade") => (_light, Tappable) = (light, true);

        public void Cover(Rect area) => (Size, Offset) = (Vector2.Max(area.Size, Vector2.Zero), area.Center);

        public void OnPointerClick(PointerEvent e) => _light.Clicked?.Invoke();
    }
}

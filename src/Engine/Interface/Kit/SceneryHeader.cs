using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>The scenery with which a feature opens: it covers the top of its parent from side to side and ends in a golden line.</summary>
public sealed class SceneryHeader : Picture
{
    private const int CornerSteps = 8;

    private static readonly Mould Gold = new(Tone.Yellow.Light, Tone.Yellow.Lip) { Drop = 4, DropColor = Palette.Deep.WithAlpha(0.14f) };

    /// <param name="art">Such as "headers/album". What doesn't fit is cut from its sides or its sky.</param>
    public SceneryHeader(string art, float height) : base(art, "Scenery")
    {
        (AnchorMin, AnchorMax, Pivot, Size) = (Side.TopLeft, Side.TopRight, Side.Top, new(0, height));
        Add(new Plate(Gold, "Golden line") { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(0, 12) });
    }

    /// <summary>How far to the right of the middle the picture's own middle stands, where its subject would be cut.</summary>
    public float Shift { get; set => Change(ref field, value); }

    /// <summary>The radius of the upper corners.</summary>
    public float Radius { get; set => Change(ref field, value); }

    public override Rect PictureArea
    {
        get
        {
            var (area, native) = (Rect, NativeSize);
            var size = native * MathF.Max(area.Width / native.X, area.Height / native.Y);
            return new(area.Center.X - size.X / 2 + Shift, area.Bottom, size.X, size.Y);
        }
    }

    protected override void Build(PictureMesh mesh, Rect area)
    {
        var seen = Rect;
        var first = Add(new(seen.Left, seen.Bottom));
        var last = Add(new(seen.Right, seen.Bottom));
        AddCorner(new(seen.Right - Radius, seen.Top - Radius), 0);
        AddCorner(new(seen.Left + Radius, seen.Top - Radius), 1);

        void AddCorner(Vector2 middle, int quarter)
        {
            for (var step = 0; step <= CornerSteps; step++)
            {
                var (sin, cos) = MathF.SinCos((quarter + (float)step / CornerSteps) * MathF.PI / 2);
                var next = Add(middle + new Vector2(cos, sin) * Radius);
                mesh.Triangle(first, last, next);
                last = next;
            }
        }

        int Add(Vector2 point) => mesh.Add(point, new((point.X - area.Left) / area.Width, (area.Top - point.Y) / area.Height), Color);
    }
}

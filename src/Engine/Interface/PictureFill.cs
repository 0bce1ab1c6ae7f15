using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface;

/// <summary>The directions in which a filled picture grows.</summary>
public enum FillMethod { Horizontal = 0, Vertical = 1, Radial90 = 2, Radial180 = 3, Radial360 = 4 }

/// <summary>
/// The arc that a radial fill runs along: degrees clockwise from straight up, around a centre. Radii belong to the
/// two axes, so that in a rectangle the arc is part of an ellipse.
/// </summary>
public readonly record struct FillArc(Vector2 Center, Vector2 Radii, float Start, float Span)
{
    /// <param name="origin">Corner (90°: lower left, upper left, upper right, lower right) or side (180°: bottom,
    /// left, top, right; 360°: bottom, right, top, left) at which the fill begins.</param>
    public static FillArc Of(Rect area, FillMethod method, int origin, bool clockwise)
    {
        var radii = area.Size / 2;
        var center = area.Center;
        if (method == FillMethod.Radial360)
            return new(center, radii, 180 - 90 * origin, 360);

        if (method == FillMethod.Radial90)
        {
            center = new(origin < 2 ? area.Left : area.Right, origin is 0 or 3 ? area.Bottom : area.Top);
            return new(center, area.Size, origin * 90 + (clockwise ? 0 : 90), 90);
        }

        if (origin is 1 or 3)
            (center.X, radii.X) = (origin == 1 ? area.Left : area.Right, area.Width);
        else
            (center.Y, radii.Y) = (origin == 0 ? area.Bottom : area.Top, area.Height);
        return new(center, radii, origin * 90 + 270 + (clockwise ? 0 : 180), 180);
    }
}

/// <summary>Builds the part of a picture that its fill amount shows.</summary>
internal static class PictureFill
{
    public static void Build(PictureMesh mesh, Sprite? sprite, Rect area, Color color, FillMethod method, int origin, bool clockwise, float amount)
    {
        if (amount < 0.001f || area.Width <= 0 || area.Height <= 0)
            return;
        var uv = sprite?.Outer ?? new Vector4(0, 0, 1, 1);
        if (method is FillMethod.Horizontal or FillMethod.Vertical || amount >= 1)
            Cut(mesh, area, uv, color, method, origin, MathF.Min(amount, 1));
        else
            Sweep(mesh, area, uv, color, FillArc.Of(area, method, origin, clockwise), amount * (clockwise ? 1 : -1));
    }

    private static void Cut(PictureMesh mesh, Rect area, Vector4 uv, Color color, FillMethod method, int origin, float amount)
    {
        var from = origin == 1 ? 1 - amount : 0;
        var part = method == FillMethod.Vertical
            ? area with { Y = area.Y + area.Height * from, Height = area.Height * amount }
            : area with { X = area.X + area.Width * from, Width = area.Width * amount };
        mesh.Quad(null, part, UvAt(new(part.Left, part.Top), area, uv), UvAt(new(part.Right, part.Bottom), area, uv), color);
    }

    private static void Sweep(PictureMesh mesh, Rect area, Vector4 uv, Color color, FillArc arc, float amount)
    {
        float from = arc.Start, to = arc.Start + arc.Span * amount;
        if (from > to)
            (from, to) = (to, from);
        var center = mesh.Add(arc.Center, UvAt(arc.Center, area, uv), color);
        var last = Edge(from);
        // The rectangle's corners lie on the diagonals, whatever its shape, since the radii stretch with it.
        for (var corner = MathF.Floor((from + 45) / 90) * 90 + 45; corner < to; corner += 90)
            last = Join(last, Edge(corner));
        Join(last, Edge(to));

        int Edge(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            var reach = 1 / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            var point = arc.Center + arc.Radii * new Vector2(sin, cos) * reach;
            return mesh.Add(point, UvAt(point, area, uv), color);
        }

        int Join(int before, int next)
        {
            mesh.Triangle(center, before, next);
            return next;
        }
    }

    private static Vector2 UvAt(Vector2 point, Rect area, Vector4 uv) => new(
        uv.X + (uv.Z - uv.X) * (point.X - area.Left) / area.Width,
        uv.Y + (uv.W - uv.Y) * (area.Top - point.Y) / area.Height);
}

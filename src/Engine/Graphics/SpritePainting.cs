namespace Oravine.Engine.Graphics;

/// <summary>The ways in which a sprite fills a rectangle.</summary>
public enum SpriteFit
{
    /// <summary>Stretched as a whole.</summary>
    Simple,

    /// <summary>Corners keep their size; edges and middle are stretched.</summary>
    Sliced,

    /// <summary>Corners keep their size; edges and middle are repeated.</summary>
    Tiled,
}

/// <summary>What takes rectangles with a part of a texture: the painter, or a mesh that is kept.</summary>
public interface IQuads
{
    /// <summary>The part of a picture between two uv corners, the first of them at the area's top left.</summary>
    void Quad(Texture? texture, Rect area, Vector2 topLeft, Vector2 bottomRight, Color color);
}

/// <summary>Draws sprites into rectangles.</summary>
public static class SpritePainting
{
    /// <param name="pixelsPerUnit">How many of the sprite's pixels make one unit of the rectangle, for borders and tiles.</param>
    public static void Sprite(this IQuads painter, Sprite sprite, Rect area, Color color,
        SpriteFit fit = SpriteFit.Simple, float pixelsPerUnit = 0)
    {
        if (area.Width <= 0 || area.Height <= 0)
            return;
        var outer = sprite.Outer;
        if (fit == SpriteFit.Simple || fit == SpriteFit.Sliced && !sprite.HasBorder)
        {
            painter.Quad(sprite.Texture, area, new(outer.X, outer.Y), new(outer.Z, outer.W), color);
            return;
        }

        var scale = 1 / (pixelsPerUnit > 0 ? pixelsPerUnit : sprite.PixelsPerUnit);
        var border = sprite.Border * scale;
        // Borders that do not fit beside each other shrink together.
        if (border.X + border.Z > area.Width)
            (border.X, border.Z) = (border.X * area.Width / (border.X + border.Z), border.Z * area.Width / (border.X + border.Z));
        if (border.Y + border.W > area.Height)
            (border.Y, border.W) = (border.Y * area.Height / (border.Y + border.W), border.W * area.Height / (border.Y + border.W));

        var inner = sprite.Inner;
        ReadOnlySpan<float> xs = [area.Left, area.Left + border.X, area.Right - border.Z, area.Right];
        ReadOnlySpan<float> ys = [area.Top, area.Top - border.W, area.Bottom + border.Y, area.Bottom];
        ReadOnlySpan<float> us = [outer.X, inner.X, inner.Z, outer.Z];
        ReadOnlySpan<float> vs = [outer.Y, inner.Y, inner.W, outer.W];
        var tile = new Vector2(
            sprite.Area.Width - sprite.Border.X - sprite.Border.Z, sprite.Area.Height - sprite.Border.Y - sprite.Border.W) * scale;

        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var part = Rect.Between(xs[column], ys[row + 1], xs[column + 1], ys[row]);
                if (part.Width <= 0 || part.Height <= 0)
                    continue;
                var uv = new Vector4(us[column], vs[row], us[column + 1], vs[row + 1]);
                if (fit == SpriteFit.Sliced)
                    painter.Quad(sprite.Texture, part, new(uv.X, uv.Y), new(uv.Z, uv.W), color);
                else
                    Repeat(painter, sprite.Texture, part, uv, new(column == 1 ? tile.X : part.Width, row == 1 ? tile.Y : part.Height), color);
            }
        }
    }

    /// <summary>Lays tiles from the lower left corner on; the last ones are cut.</summary>
    private static void Repeat(IQuads painter, Texture texture, Rect area, Vector4 uv, Vector2 tile, Color color)
    {
        // A tile of almost no size would take for ever.
        tile = Vector2.Max(tile, new(area.Width / 256, area.Height / 256));
        for (var y = area.Bottom; y < area.Top - 1e-4f; y += tile.Y)
        {
            var height = MathF.Min(tile.Y, area.Top - y);
            for (var x = area.Left; x < area.Right - 1e-4f; x += tile.X)
            {
                var width = MathF.Min(tile.X, area.Right - x);
                painter.Quad(texture, new(x, y, width, height),
                    new(uv.X, uv.W + (uv.Y - uv.W) * height / tile.Y),
                    new(uv.X + (uv.Z - uv.X) * width / tile.X, uv.W), color);
            }
        }
    }
}

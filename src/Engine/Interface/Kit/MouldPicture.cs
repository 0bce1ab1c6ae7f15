using Oravine.Engine.Graphics;
using SkiaSharp;

namespace Oravine.Engine.Interface.Kit;

/// <summary>
/// The picture of a moulded part, kept by whoever shows it. It is rasterised at the window's scale, as small as it can
/// be stretched from, and shared by all parts of the same make.
/// </summary>
public sealed class MouldPicture
{
    private readonly record struct Key(Mould Mould, int Width, int Height, float Scale);

    private static readonly WeakCache<Key, Sprite> Sprites = new(kept: 100);

    private Key _key, _wanted;
    private Sprite? _sprite;

    public void Draw(Painter painter, Mould mould, Rect area)
    {
        if (area.Width <= 0 || area.Height <= 0)
            return;
        var scale = Display.Scale;

        // A little between the corners is enough to be stretched; a gradient can't be stretched downwards.
        var corner = MathF.Min(mould.Radius, MathF.Min(area.Width, area.Height) / 2) + mould.Blur;
        var width = MathF.Min(area.Width, MathF.Ceiling(corner * 2 + 4));
        var least = MathF.Ceiling(corner * 2 + mould.Lip + mould.Light + 4);
        var isStretchedDown = mould.Top == mould.Bottom && area.Height > least;
        var size = new Vector2(width, isStretchedDown ? least : area.Height);

        var key = new Key(mould, (int)MathF.Round(size.X * scale), (int)MathF.Round(size.Y * scale), scale);
        // While a part grows or shrinks its picture is stretched; at rest it is exact again.
        var rests = key == _wanted;
        _wanted = key;
        if (_sprite == null || key != _key && (rests || key.Mould != _key.Mould))
        {
            _sprite = Sprites.Get(key, (size, isStretchedDown), static (key, made) => Rasterise(key.Mould, made.size, key.Scale, made.isStretchedDown));
            _key = key;
        }

        painter.Sprite(_sprite, area.Grow(mould.Margin), Color.White, SpriteFit.Sliced, scale);
    }

    /// <summary>The part as a sliced sprite of a height, for pictures that are filled or bent.</summary>
    public static Sprite ToSprite(Mould mould, float height)
    {
        var size = new Vector2(MathF.Min(mould.Radius * 2, height) + 4, height);
        return Rasterise(mould, size, MathF.Max(Display.Scale, 1), isStretchedDown: false);
    }

    private static Sprite Rasterise(Mould mould, Vector2 size, float scale, bool isStretchedDown)
    {
        var margin = mould.Margin;
        var width = Math.Max(1, (int)MathF.Ceiling((size.X + 2 * margin) * scale));
        var height = Math.Max(1, (int)MathF.Ceiling((size.Y + 2 * margin) * scale));
        var pixels = Pixels.Draw(width, height, canvas =>
        {
            canvas.Scale(width / (size.X + 2 * margin), height / (size.Y + 2 * margin));
            canvas.Translate(margin, margin);
            Draw(canvas, mould, size);
        });

        var side = MathF.Floor((width - 2) / 2f);
        var end = isStretchedDown ? (margin + MathF.Min(mould.Radius, size.Y / 2) + mould.Blur + 1) * scale : 0;
        return new(Texture.TakeOver(width, height, pixels, "mould"))
        {
            PixelsPerUnit = scale,
            Border = new(side, isStretchedDown ? end + mould.Lip * scale : 0, side, isStretchedDown ? end + mould.Light * scale : 0),
        };
    }

    private static void Draw(SKCanvas canvas, Mould mould, Vector2 size)
    {
        var radius = MathF.Min(mould.Radius, MathF.Min(size.X, size.Y) / 2);
        if (mould.Drop > 0 || mould.Blur > 0)
        {
            using var blur = mould.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, mould.Blur / 2) : null;
            using var shadow = Box(size, radius, mould.Rim, mould.RimLip + mould.Drop);
            Fill(canvas, shadow, mould.DropColor, blur);
        }

        if (mould.RimLip > 0)
        {
            using var lower = Box(size, radius, mould.Rim, mould.RimLip);
            Fill(canvas, lower, mould.RimLipColor);
        }

        using var box = Box(size, radius);
        if (mould.Rim > 0)
        {
            using var rim = Box(size, radius, mould.Rim);
            Fill(canvas, rim, mould.RimColor);
        }

        using var raised = Box(size, radius, down: -mould.Lip);
        using var face = mould.Lip > 0 ? box.Op(raised, SKPathOp.Intersect) : new SKPath(box);
        if (mould.Lip > 0)
            Fill(canvas, box, mould.LipColor);

        using var paint = new SKPaint { IsAntialias = true };
        using var gradient = SKShader.CreateLinearGradient(
            new(0, 0), new(0, size.Y), [ToSkia(mould.Top), ToSkia(mould.Bottom)], SKShaderTileMode.Clamp);
        paint.Shader = gradient;
        canvas.DrawPath(face, paint);

        if (mould.Light <= 0)
            return;
        using var lowered = Box(size, radius, down: mould.Light);
        using var light = face.Op(lowered, SKPathOp.Difference);
        // The difference also has what lies below the lowered box; the light is only above.
        canvas.Save();
        canvas.ClipRect(new(0, 0, size.X, size.Y / 2));
        Fill(canvas, light, mould.LightColor);
        canvas.Restore();
    }

    private static SKPath Box(Vector2 size, float radius, float grown = 0, float down = 0)
    {
        using var path = new SKPathBuilder();
        var corner = radius <= 0 ? 0 : radius + grown;
        path.AddRoundRect(new(-grown, down - grown, size.X + grown, size.Y + grown + down), corner, corner);
        return path.Detach();
    }

    private static void Fill(SKCanvas canvas, SKPath path, Color color, SKMaskFilter? blur = null)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ToSkia(color), MaskFilter = blur };
        canvas.DrawPath(path, paint);
    }

    private static SKColor ToSkia(Color color) => new(
        (byte)MathF.Round(color.R * 255), (byte)MathF.Round(color.G * 255), (byte)MathF.Round(color.B * 255), (byte)MathF.Round(color.A * 255));
}

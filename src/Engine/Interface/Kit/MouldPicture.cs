using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>
/// The picture of a moulded part, kept by whoever shows it. It is rasterised at the window's scale, as small as it can
/// be stretched from, and shared by all parts of the same make.
/// </summary>
public sealed class MouldPicture
{
    private const float Between = 12;

    private readonly record struct Key(Mould Mould, int Width, int Height, float Scale, bool IsStretchedDown);

    private static readonly WeakCache<Key, Sprite> Sprites = new(kept: 100);

    private Key _key, _wanted;
    private Sprite? _sprite;

    public void Draw(Painter painter, Mould mould, Rect area)
    {
        if (area.Width <= 0 || area.Height <= 0)
            return;
        var scale = Display.Scale;

        // A little between the corners is enough to be stretched; a gradient can't be stretched downwards, and rays not at all.
        var corner = MathF.Min(mould.Radius, MathF.Min(area.Width, area.Height) / 2) + mould.Blur;
        var width = mould.Rays != null ? area.Width : MathF.Min(area.Width, MathF.Ceiling(corner * 2 + Between));
        var least = MathF.Ceiling(corner * 2 + mould.Lip + mould.Light + Between);
        var isStretchedDown = mould.Top == mould.Bottom && mould is { IsGlossy: false, Rays: null } && area.Height > least;
        var size = new Vector2(width, isStretchedDown ? least : area.Height);

        var key = new Key(mould, (int)MathF.Round(size.X * scale), (int)MathF.Round(size.Y * scale), scale, isStretchedDown);
        // While a part grows or shrinks its picture is stretched; at rest it is exact again.
        var rests = key == _wanted;
        _wanted = key;
        if (_sprite == null || key != _key && (rests || key.Mould != _key.Mould))
        {
            _sprite = Sprites.Get(key, size, static (key, size) => Rasterise(key.Mould, size, key.Scale, key.IsStretchedDown));
            _key = key;
        }

        painter.Sprite(_sprite, area.Grow(mould.Margin), Color.White, SpriteFit.Sliced, scale);
    }

    /// <summary>The part as a sliced sprite of a height, for pictures that are filled or bent.</summary>
    public static Sprite ToSprite(Mould mould, float height)
    {
        var size = new Vector2(MathF.Min(mould.Radius * 2, height) + Between, height);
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
            MouldPainting.Draw(canvas, mould, size);
        });

        var side = mould.Rays != null ? 0 : MathF.Floor((width - 2) / 2f);
        var end = isStretchedDown ? (margin + MathF.Min(mould.Radius, size.Y / 2) + mould.Blur + 1) * scale : 0;
        return new(Texture.TakeOver(width, height, pixels, "mould"))
        {
            PixelsPerUnit = scale,
            Border = new(side, isStretchedDown ? end + mould.Lip * scale : 0, side, isStretchedDown ? end + mould.Light * scale : 0),
        };
    }
}

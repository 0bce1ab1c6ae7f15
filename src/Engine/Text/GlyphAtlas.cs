using Oravine.Engine.Graphics;
using SkiaSharp;

namespace Oravine.Engine.Text;

/// <summary>A drawn glyph: where it lies on its page, and the box it fills around the glyph's origin, in ems.</summary>
internal sealed record GlyphImage(Texture Page, Vector2 TopLeft, Vector2 BottomRight, GlyphBox Box);

/// <summary>
/// Glyphs drawn once at the size they are seen at, white so that any colour fits, on a few shared textures.
/// A glyph's outline is a picture of its own: the glyph with thicker strokes, to be laid beneath it.
/// </summary>
internal static class GlyphAtlas
{
    // The first letter has to wait until its whole page is on the device.
    private const int PageSize = 1024;
    private const int MostPages = 16;
    private const float LargestSize = 512;
    private const float FinestSize = 128;

    private readonly record struct Key(FontFace Face, uint Glyph, int Size, int Stroke);

    private static readonly Dictionary<Key, GlyphImage> Images = [];
    private static readonly SKPaint Paint = new()
    {
        Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
    };

    private static Texture? _page;
    private static int _pages, _x, _y, _rowHeight;

    static GlyphAtlas() => DeviceResource.DeviceGone += Forget;

    /// <summary>Changes when the pages were emptied, so that images taken before are void.</summary>
    public static int Generation { get; private set; }

    /// <summary>
    /// The size to draw glyphs at when they are seen at a size in pixels. Small ones are drawn twice as large: their
    /// edges then stay sharp wherever they fall between the screen's pixels.
    /// </summary>
    public static float SizeFor(float seen)
    {
        var size = Math.Clamp(FinestSize, seen, seen * 2);
        return MathF.Max(1, MathF.Round(MathF.Min(size, LargestSize) * 4)) / 4;
    }

    /// <summary>The glyph at a size in pixels, its strokes thicker on each side by some pixels.</summary>
    public static GlyphImage Get(FontFace face, uint glyph, float size, float stroke)
    {
        var key = new Key(face, glyph, (int)(size * 4), (int)MathF.Round(stroke * 4));
        if (!Images.TryGetValue(key, out var image))
            Images[key] = image = Draw(face, glyph, size, key.Stroke / 4f);
        return image;
    }

    private static GlyphImage Draw(FontFace face, uint glyph, float size, float stroke)
    {
        var box = face.BoxOf(glyph);
        // One empty pixel all round keeps neighbours out when the picture is drawn between pixels.
        int left = (int)MathF.Floor(box.Left * size - stroke) - 1, top = (int)MathF.Ceiling(box.Top * size + stroke) + 1;
        int right = (int)MathF.Ceiling(box.Right * size + stroke) + 1, bottom = (int)MathF.Floor(box.Bottom * size - stroke) - 1;
        int width = Math.Min(right - left, PageSize), height = Math.Min(top - bottom, PageSize);

        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(-left, top);
            DrawGlyph(canvas, face, (ushort)glyph, size, stroke);
        }

        var (x, y) = MakeRoom(width, height);
        _page!.Write(x, y, width, height, bitmap.GetPixelSpan());
        return new(_page, new Vector2(x, y) / PageSize, new Vector2(x + width, y + height) / PageSize,
            new(left / size, (top - height) / size, (left + width) / size, top / size));
    }

    private static void DrawGlyph(SKCanvas canvas, FontFace face, ushort glyph, float size, float stroke)
    {
        using var font = new SKFont(face.Typeface, size * face.Scale) { Hinting = SKFontHinting.None, Subpixel = true };
        if (face.Colored)
        {
            using var builder = new SKTextBlobBuilder();
            builder.AddRun([glyph], font, SKPoint.Empty);
            using var blob = builder.Build();
            canvas.DrawText(blob, 0, 0, Paint);
            return;
        }

        using var path = font.GetGlyphPath(glyph);
        if (path == null)
            return;
        Paint.StrokeWidth = 2 * (stroke + face.Embolden * size);
        Paint.Style = Paint.StrokeWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        canvas.DrawPath(path, Paint);
    }

    private static (int X, int Y) MakeRoom(int width, int height)
    {
        if (_x + width > PageSize)
            (_x, _y, _rowHeight) = (0, _y + _rowHeight, 0);
        if (_page == null || _y + height > PageSize)
            AddPage();
        var place = (_x, _y);
        _x += width;
        _rowHeight = Math.Max(_rowHeight, height);
        return place;
    }

    /// <summary>Texts that still need their letters ask again; the old pages go when nothing draws with them.</summary>
    private static void Forget()
    {
        Images.Clear();
        _page = null;
        _pages = 0;
        Generation++;
    }

    private static void AddPage()
    {
        if (_pages == MostPages)
            Forget();
        _pages++;
        _page = new(PageSize, PageSize, $"letters {_pages}");
        _x = _y = _rowHeight = 0;
    }
}

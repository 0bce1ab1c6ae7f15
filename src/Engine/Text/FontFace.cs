using HarfBuzzSharp;
using Oravine.Engine.Storage;
using SkiaSharp;

namespace Oravine.Engine.Text;

/// <summary>The box around a glyph's ink, in ems from its origin, y upwards.</summary>
internal readonly record struct GlyphBox(float Left, float Bottom, float Right, float Top)
{
    public bool IsEmpty => Right <= Left || Top <= Bottom;

    public GlyphBox Move(float x, float y) => new(Left + x, Bottom + y, Right + x, Top + y);

    public GlyphBox Join(GlyphBox other) => new(
        MathF.Min(Left, other.Left), MathF.Min(Bottom, other.Bottom), MathF.Max(Right, other.Right), MathF.Max(Top, other.Top));
}

/// <summary>One font file: its letters' shapes for drawing, its tables for shaping. Opened when first needed.</summary>
internal sealed class FontFace(string file)
{
    private readonly Dictionary<uint, GlyphBox> _boxes = [];
    private Font? _font;
    private SKTypeface? _typeface;
    private bool _isBroken;

    /// <summary>Thickens the strokes of a font that is lighter than the rest, by this part of an em on each side.</summary>
    public float Embolden { get; init; }

    /// <summary>Brings letters that look too small or too large beside the others to their size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Whether the glyphs bring their own colours.</summary>
    public bool Colored { get; init; }

    public string Path => ContentFolder.File(System.IO.Path.Combine("fonts", file));

    public SKTypeface Typeface => _typeface ??=
        SKTypeface.FromFile(Path) ?? throw new FileNotFoundException($"The font {file} is missing or broken", Path);

    public Font Font => _font ??= OpenTables();

    public float UnitsPerEm { get; private set; }

    /// <summary>Whether the font can draw a character. One whose file can't be read draws none, and leaves them to the others.</summary>
    public bool Has(int codepoint)
    {
        if (_isBroken)
            return false;
        try
        {
            return Font.TryGetGlyph(codepoint, out _);
        }
        catch (Exception e)
        {
            _isBroken = true;
            Log.Error($"The font {file} is missing or broken: {e.Message}", "Text");
            return false;
        }
    }

    public GlyphBox BoxOf(uint glyph)
    {
        if (_boxes.TryGetValue(glyph, out var box))
            return box;
        return _boxes[glyph] = Colored ? MeasureColored(glyph) : Measure(glyph);
    }

    private Font OpenTables()
    {
        using var blob = Blob.FromFile(Path);
        var face = new Face(blob, 0);
        UnitsPerEm = face.UnitsPerEm;
        var tables = new Font(face);
        tables.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        return tables;
    }

    private GlyphBox Measure(uint glyph)
    {
        if (!Font.TryGetGlyphExtents(glyph, out var extents) || extents.Width == 0 || extents.Height == 0)
            return default;
        var unit = Scale / UnitsPerEm;
        return new(
            extents.XBearing * unit - Embolden, (extents.YBearing + extents.Height) * unit - Embolden,
            (extents.XBearing + extents.Width) * unit + Embolden, extents.YBearing * unit + Embolden);
    }

    // The tables only give the box of the plain outline, which coloured glyphs may not have.
    private GlyphBox MeasureColored(uint glyph)
    {
        const float size = 256;
        using var drawn = new SKFont(Typeface, size);
        Span<float> widths = stackalloc float[1];
        Span<SKRect> bounds = stackalloc SKRect[1];
        drawn.GetGlyphWidths([(ushort)glyph], widths, bounds);
        var unit = Scale / size;
        return new(bounds[0].Left * unit, -bounds[0].Bottom * unit, bounds[0].Right * unit, -bounds[0].Top * unit);
    }
}

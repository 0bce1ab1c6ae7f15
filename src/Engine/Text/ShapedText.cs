using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;

namespace Oravine.Engine.Text;

internal enum GlyphKind : byte { Letter, Blank, LineFeed, Sprite }

/// <summary>One glyph of a text, in reading order. Lengths are in ems.</summary>
internal struct Glyph
{
    public FontFace Face;
    public uint Id;
    public GlyphKind Kind;

    /// <summary>Odd for glyphs that run from right to left.</summary>
    public byte Level;

    /// <summary>Whether it is the first of those that draw the letter at <see cref="Index"/>.</summary>
    public bool Leads;

    /// <summary>Whether a line may begin with it.</summary>
    public bool MayBegin;

    public int Index, Piece;
    public float Advance, X, Y;
}

/// <summary>A line's glyphs: those up to <see cref="InkEnd"/> count for its width, blanks may follow up to <see cref="End"/>.</summary>
internal readonly record struct TextLine(int Start, int InkEnd, int End, float Width);

/// <summary>A text turned into glyphs, without a size yet, so that any size can be tried cheaply.</summary>
internal sealed class ShapedText
{
    private const float SpriteAdvance = 1.2f;

    // Each letter stays one by itself, so that effects can move it.
    private static readonly Feature[] NoLigatures = [new(Tag.Parse("liga"), 0)];
    private static readonly HarfBuzzSharp.Buffer Buffer = new();

    private readonly List<Glyph> _glyphs = [];
    private byte[] _levels = new byte[64];

    public MarkedText Marked { get; } = new();
    public List<TextLine> Lines { get; } = [];
    public Span<Glyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    /// <summary>Whether any letter runs from right to left.</summary>
    public bool IsMixed { get; private set; }

    public void Shape(string text, bool withTags, TextStyle style)
    {
        Marked.Read(text, withTags);
        _glyphs.Clear();
        FindLevels();

        var letters = Marked.Letters;
        var pieces = Marked.Pieces;
        for (int i = 0, piece = 0; i < letters.Length;)
        {
            while (piece + 1 < pieces.Count && pieces[piece + 1].Start <= i)
                piece++;
            var limit = piece + 1 < pieces.Count ? pieces[piece + 1].Start : letters.Length;
            var weight = pieces[piece].Black ? FontWeight.Black : style.Weight;
            if (letters[i] == '\n' || pieces[piece].Sprite >= 0)
            {
                AddSpecial(i, piece, weight);
                i++;
                continue;
            }
            var end = EndOfRun(letters, i, limit, weight, out var face);
            ShapeRun(i, end, face, piece, style.LetterSpacing);
            i = end;
        }
        MarkBreaks();
        if (style.TightUnits)
            TightenUnits();
    }

    /// <summary>Splits the text into lines of at most the given width. False when a word had to be cut for it.</summary>
    public bool Break(float width)
    {
        Lines.Clear();
        var all = Glyphs;
        var whole = true;
        int start = 0, inkEnd = 0, lastChance = 0, inkAtChance = 0;
        float pen = 0, ink = 0, widthAtChance = 0;
        for (var i = 0; i < all.Length; i++)
        {
            ref readonly var glyph = ref all[i];
            if (glyph.Kind == GlyphKind.LineFeed)
            {
                Lines.Add(new(start, inkEnd, i + 1, ink));
                start = inkEnd = lastChance = i + 1;
                pen = ink = 0;
                continue;
            }
            if (glyph.MayBegin && i > start)
                (lastChance, inkAtChance, widthAtChance) = (i, inkEnd, ink);
            if (glyph.Kind != GlyphKind.Blank && pen + glyph.Advance > width && glyph.Leads && i > start)
            {
                if (lastChance <= start)
                {
                    whole = false;
                    (lastChance, inkAtChance, widthAtChance) = (i, inkEnd, ink);
                }
                Lines.Add(new(start, inkAtChance, lastChance, widthAtChance));
                i = start = inkEnd = lastChance;
                pen = ink = 0;
            }
            pen += all[i].Advance;
            if (all[i].Kind != GlyphKind.Blank)
                (inkEnd, ink) = (i + 1, pen);
        }
        if (start < all.Length || Lines.Count == 0 || all[^1].Kind == GlyphKind.LineFeed)
            Lines.Add(new(start, inkEnd, all.Length, ink));
        return whole;
    }

    public float LongestLine()
    {
        var longest = 0f;
        foreach (var line in Lines)
            longest = MathF.Max(longest, line.Width);
        return longest;
    }

    /// <summary>The box around the glyphs of one letter, from where the letter begins on its line.</summary>
    public static GlyphBox BoxOf(ReadOnlySpan<Glyph> letter, out float advance)
    {
        advance = 0;
        var all = default(GlyphBox);
        foreach (ref readonly var glyph in letter)
        {
            var box = glyph.Kind switch
            {
                GlyphKind.Letter => glyph.Face.BoxOf(glyph.Id).Move(advance + glyph.X, glyph.Y),
                GlyphKind.Sprite => TextMetrics.SpriteBox,
                _ => default,
            };
            all = all.IsEmpty ? box : box.IsEmpty ? all : all.Join(box);
            advance += glyph.Advance;
        }
        return all;
    }

    private void FindLevels()
    {
        var letters = Marked.Letters;
        if (_levels.Length < letters.Length)
            _levels = new byte[letters.Length * 2];
        IsMixed = Bidi.HasRightToLeft(letters);
        if (!IsMixed)
        {
            _levels.AsSpan(0, letters.Length).Clear();
            return;
        }
        for (var start = 0; start < letters.Length;)
        {
            var length = letters[start..].IndexOf('\n');
            var end = length < 0 ? letters.Length : start + length + 1;
            Bidi.Resolve(letters[start..end], _levels.AsSpan(start, end - start));
            start = end;
        }
    }

    private void AddSpecial(int index, int piece, FontWeight weight)
    {
        var feed = Marked.Letters[index] == '\n';
        _glyphs.Add(new()
        {
            Face = Fonts.Main(weight),
            Kind = feed ? GlyphKind.LineFeed : GlyphKind.Sprite,
            Advance = feed ? 0 : SpriteAdvance,
            Level = _levels[index],
            Leads = true,
            Index = index,
            Piece = piece,
        });
    }

    // Letters that one face draws in one direction. Blanks stay with what stands before them.
    private int EndOfRun(ReadOnlySpan<char> letters, int start, int limit, FontWeight weight, out FontFace face)
    {
        face = FaceAt(letters, start, weight, out var end);
        while (end < limit && letters[end] != '\n' && _levels[end] == _levels[start])
        {
            var next = end + 1;
            if ((letters[end] != ' ' || face.Colored) && FaceAt(letters, end, weight, out next) != face)
                break;
            end = next;
        }
        return Math.Min(end, limit);
    }

    private static FontFace FaceAt(ReadOnlySpan<char> letters, int index, FontWeight weight, out int next)
    {
        // Most texts are plain ASCII; only other letters can be made of several characters.
        if (letters[index] < 128 && (index + 1 == letters.Length || letters[index + 1] < 128))
        {
            next = index + 1;
            return Fonts.For(letters[index], weight);
        }
        var length = System.Globalization.StringInfo.GetNextTextElementLength(letters[index..]);
        next = index + length;
        Rune.DecodeFromUtf16(letters[index..], out var rune, out _);
        var asPicture = letters.Slice(index, length).Contains('\uFE0F') || rune.Value >= 0x1F000;
        return Fonts.For(rune.Value, weight, asPicture);
    }

    private void ShapeRun(int start, int end, FontFace face, int piece, float spacing)
    {
        var letters = Marked.Letters;
        Buffer.ClearContents();
        Buffer.AddUtf16(letters, start, end - start);
        Buffer.Direction = _levels[start] % 2 == 1 ? Direction.RightToLeft : Direction.LeftToRight;
        Buffer.GuessSegmentProperties();
        face.Font.Shape(Buffer, face.Colored ? [] : NoLigatures);

        var infos = Buffer.GetGlyphInfoSpan();
        var positions = Buffer.GetGlyphPositionSpan();
        var unit = face.Scale / face.UnitsPerEm;
        if (_levels[start] % 2 == 0)
        {
            for (var i = 0; i < infos.Length; i++)
            {
                // Kerning draws letters towards the blank beside them, and two words into one.
                var isBesideBlank = letters[(int)infos[i].Cluster] == ' ' || i + 1 < infos.Length && letters[(int)infos[i + 1].Cluster] == ' ';
                var advance = isBesideBlank && !face.Colored ? face.Font.GetHorizontalGlyphAdvance(infos[i].Codepoint) : positions[i].XAdvance;
                Add(infos[i], positions[i], advance, i == 0 || infos[i - 1].Cluster != infos[i].Cluster);
            }
            return;
        }

        // The shaper gives the order of drawing. Reading order turns the letters round, not the glyphs within one.
        for (var last = infos.Length; last > 0;)
        {
            var first = last - 1;
            while (first > 0 && infos[first - 1].Cluster == infos[first].Cluster)
                first--;
            // Accents stand before their letter here, and one that the font lacks can't lead.
            var leading = first;
            while (leading < last - 1 && infos[leading].Codepoint == 0)
                leading++;
            for (var i = leading; i < last; i++)
                Add(infos[i], positions[i], positions[i].XAdvance, i == leading);
            last = first;
        }

        void Add(in GlyphInfo info, in GlyphPosition position, int advance, bool leads)
        {
            // An accent that the font lacks would be a box as wide as its letter.
            if (info.Codepoint == 0 && !leads)
                return;
            var index = (int)info.Cluster;
            var letter = Marked.Letters[index];
            _glyphs.Add(new()
            {
                Face = face,
                Id = info.Codepoint,
                Kind = char.IsWhiteSpace(letter) && letter != '\u00A0' ? GlyphKind.Blank : GlyphKind.Letter,
                Level = _levels[index],
                Leads = leads,
                Index = index,
                Piece = piece,
                Advance = advance * unit + (leads ? spacing : 0),
                X = position.XOffset * unit,
                Y = position.YOffset * unit,
            });
        }
    }

    private void TightenUnits()
    {
        var letters = Marked.Letters;
        foreach (ref var glyph in Glyphs)
        {
            if (glyph.Kind == GlyphKind.Blank && glyph.Index > 0 && glyph.Index + 1 < letters.Length
                && char.IsDigit(letters[glyph.Index - 1]) && char.IsLetter(letters[glyph.Index + 1]))
                glyph.Advance /= 4;
        }
    }

    private void MarkBreaks()
    {
        var letters = Marked.Letters;
        foreach (ref var glyph in Glyphs)
        {
            if (glyph.Leads && glyph.Index > 0 && glyph.Kind != GlyphKind.Blank)
                glyph.MayBegin = LineBreaks.Allowed(letters[glyph.Index - 1], letters[glyph.Index]);
        }
    }
}

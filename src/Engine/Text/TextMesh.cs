using System.Numerics;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>The triangles of one text. Kept until the letters change or are seen at another size.</summary>
internal sealed class TextMesh
{
    private readonly record struct Batch(Texture Texture, int First, int Count);

    private static ushort[] _quads = [];

    private readonly List<Batch> _batches = [];
    private Vertex2D[] _vertices = [];
    private int _count, _generation;
    private float _drawnSize, _wantedSize;
    private bool _spoiled = true;

    public void Spoil() => _spoiled = true;

    public void Draw(Painter painter, ReadOnlySpan<TextCharacter> characters, ShapedText text, TextStyle style,
        float size, float pixelsPerUnit)
    {
        if (Sharpen(size * pixelsPerUnit) || _spoiled || _generation != GlyphAtlas.Generation)
            Build(characters, text, style);
        foreach (var batch in _batches)
            painter.Triangles(batch.Texture, _vertices.AsSpan(batch.First, batch.Count), Quads(batch.Count / 4));
    }

    // While a text grows or shrinks, its letters are stretched and only drawn anew at large steps; at rest they are exact.
    private bool Sharpen(float size)
    {
        size = GlyphAtlas.Round(size);
        var rests = size == _wantedSize;
        _wantedSize = size;
        if (size == _drawnSize || _drawnSize > 0 && !rests && size < _drawnSize * 1.5f && size > _drawnSize / 3)
            return false;
        _drawnSize = size;
        return true;
    }

    private void Build(ReadOnlySpan<TextCharacter> characters, ShapedText text, TextStyle style)
    {
        do
        {
            // Drawing a letter may empty the pages, and with them those of the letters before it.
            _generation = GlyphAtlas.Generation;
            _batches.Clear();
            _count = 0;
            AddAll(characters, text, style);
        }
        while (_generation != GlyphAtlas.Generation);
        _spoiled = false;
    }

    // All shadows lie beneath all outlines, and these beneath all letters, so that no letter covers its neighbour.
    private void AddAll(ReadOnlySpan<TextCharacter> characters, ShapedText text, TextStyle style)
    {
        var glyphs = text.Glyphs;
        var pieces = text.Marked.Pieces;
        for (var layer = 0; layer < 3; layer++)
        {
            foreach (ref readonly var character in characters)
            {
                if (!character.Visible)
                    continue;
                ref readonly var glyph = ref glyphs[character.Glyph];
                var piece = pieces[glyph.Piece];
                var material = piece.Material ?? style.Material;
                if (glyph.Kind == GlyphKind.Sprite)
                {
                    if (layer == 2)
                        AddSprite(character, piece.Sprite);
                    continue;
                }
                var stroke = material.Outline / style.Size;
                if (layer == 0 && material.Shadow > 0 && !glyph.Face.Colored)
                    Add(character, glyph, stroke, material.ShadowColor, material.Shadow / style.Size);
                else if (layer == 1 && stroke > 0 && !glyph.Face.Colored)
                    Add(character, glyph, stroke, material.OutlineColor, 0);
                else if (layer == 2)
                    Add(character, glyph, 0, null, 0);
            }
        }
    }

    private void Add(in TextCharacter character, in Glyph glyph, float stroke, Color? color, float drop)
    {
        var image = GlyphAtlas.Get(glyph.Face, glyph.Id, _drawnSize, stroke * _drawnSize);
        var body = glyph.Face.BoxOf(glyph.Id);
        var frame = image.Box;
        // The picture is larger than the letter's body: it goes on beyond the corners as the letter is bent.
        float left = (frame.Left - body.Left) / (body.Right - body.Left), right = (frame.Right - body.Left) / (body.Right - body.Left);
        float bottom = (frame.Bottom - body.Bottom) / (body.Top - body.Bottom), top = (frame.Top - body.Bottom) / (body.Top - body.Bottom);
        // A letter that an effect has shrunk drops its shadow less far.
        if (drop > 0)
            drop *= (character.Points[1] - character.Points[0]).Length() / (body.Top - body.Bottom);
        var corners = Reserve(image.Page);
        Set(ref corners[0], character, left, bottom, 0);
        Set(ref corners[1], character, left, top, 1);
        Set(ref corners[2], character, right, top, 2);
        Set(ref corners[3], character, right, bottom, 3);
        corners[0].Uv = new(image.TopLeft.X, image.BottomRight.Y);
        corners[1].Uv = image.TopLeft;
        corners[2].Uv = new(image.BottomRight.X, image.TopLeft.Y);
        corners[3].Uv = image.BottomRight;

        void Set(ref Vertex2D corner, in TextCharacter from, float x, float y, int index)
        {
            corner.Position = PointAt(from.Points, x, y) - new Vector3(0, drop, 0);
            corner.Color = color is { } own ? own.Fade(from.Colors[index].A) : from.Colors[index];
        }
    }

    private void AddSprite(in TextCharacter character, int sprite)
    {
        var corners = Reserve(TextSprites.Get(sprite, _drawnSize));
        ReadOnlySpan<Vector2> uvs = [new(0, 1), new(0, 0), new(1, 0), new(1, 1)];
        for (var i = 0; i < 4; i++)
            corners[i] = new(character.Points[i], uvs[i], character.Colors[i]);
    }

    private Span<Vertex2D> Reserve(Texture texture)
    {
        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, Math.Max(32, _vertices.Length * 2));
        if (_batches.Count > 0 && _batches[^1].Texture == texture)
            _batches[^1] = _batches[^1] with { Count = _batches[^1].Count + 4 };
        else
            _batches.Add(new(texture, _count, 4));
        _count += 4;
        return _vertices.AsSpan(_count - 4, 4);
    }

    private static Vector3 PointAt(in Corners<Vector3> points, float x, float y) => Vector3.Lerp(
        Vector3.Lerp(points[0], points[3], x), Vector3.Lerp(points[1], points[2], x), y);

    private static ReadOnlySpan<ushort> Quads(int count)
    {
        if (_quads.Length < count * 6)
        {
            _quads = new ushort[count * 12];
            for (var i = 0; i < _quads.Length / 6; i++)
            {
                ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
                for (var j = 0; j < 6; j++)
                    _quads[i * 6 + j] = (ushort)(i * 4 + corners[j]);
            }
        }
        return _quads.AsSpan(0, count * 6);
    }
}

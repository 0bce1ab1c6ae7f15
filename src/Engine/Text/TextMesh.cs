/*
 * Turns a shaped text into textured, coloured quads and draws them through the painter. Draw is
 * the way in: it rebuilds the quads only when they were spoiled, the wanted size calls for new
 * pictures, or the glyph atlas has changed its generation. Build then walks the characters in
 * three layers, and each quad claims four vertices through Reserve, which also groups neighbours
 * that share a texture into one batch. Corners run bottom left, top left, top right, bottom right
 * throughout, and the index pattern relies on that order.
 */
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>The triangles of one text. Kept until the letters change or are seen at another size.</summary>
internal sealed class TextMesh
{
    /// <summary>
    /// First and Count are in vertices, four to a quad.
    /// </summary>
    private readonly record struct Batch(Texture Texture, int First, int Count);

    private static ushort[] _quads = [];

    private readonly List<Batch> _batches = [];
    private Vertex2D[] _vertices = [];
    private int _count, _generation;
    private float _drawnSize, _wantedSize;
    private bool _spoiled = true;

    /// <summary>
    /// Only sets a mark; the work waits for the next Draw. Draw does not compare characters, text
    /// or style with those of the last build, so a change in them shows only after this call.
    /// </summary>
    public void Spoil() => _spoiled = true;

    public void Draw(Painter painter, ReadOnlySpan<TextCharacter> characters, ShapedText text, TextStyle style, float size)
    {
        // Sharpen must stand first: it also stores the sizes, and Build reads _drawnSize. Behind
        // _spoiled it would be skipped on the first draw, leaving that size at 0.
        if (Sharpen(size) || _spoiled || _generation != GlyphAtlas.Generation)
            Build(characters, text, style);
        foreach (var batch in _batches)
            painter.Triangles(batch.Texture, _vertices.AsSpan(batch.First, batch.Count), Quads(batch.Count / 4));
    }

    // While a text grows or shrinks, its letters are stretched and only drawn anew at large steps; at rest they are exact.
    private bool Sharpen(float size)
    {
        // At rest means that two draws in a row ask for the same size.
        var rests = size == _wantedSize;
        _wantedSize = size;
        size = GlyphAtlas.SizeFor(size);
        // With pictures drawn at 40, a moving text keeps them while its size stays between about
        // 13.3 and 60. A _drawnSize of 0 means that nothing was drawn yet, so the first size is
        // taken at once.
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
        // Layer 0 is shadows, 1 outlines, 2 the letters themselves. Sprites and coloured faces
        // appear in the last one only.
        for (var layer = 0; layer < 3; layer++)
        {
            foreach (ref readonly var character in characters)
            {
                if (!character.Visible)
                    continue;
                ref readonly var first = ref glyphs[character.Glyph];
                var piece = pieces[first.Piece];
                var material = piece.Material ?? style.Material;
                // In ems from here on: an outline of 3 at style size 48 is 0.0625, which makes 2
                // pixels when letters are drawn at 32.
                var stroke = material.Outline / style.Size;
                var letter = glyphs.Slice(character.Glyph, character.GlyphCount);
                if (layer == 2 && first.Kind == GlyphKind.Sprite)
                    AddSprite(character, piece.Sprite);
                else if (layer == 2)
                    Add(character, letter, 0, null, 0);
                else if (first.Kind == GlyphKind.Sprite || first.Face.Colored)
                    continue;
                else if (layer == 1 && stroke > 0)
                    Add(character, letter, stroke, material.OutlineColor, 0);
                else if (layer == 0 && material.Shadow > 0)
                    Add(character, letter, stroke, material.ShadowColor, material.Shadow / style.Size);
            }
        }
    }

    /// <summary>
    /// A null colour keeps the character's own corner colours. The drop comes in ems and is turned
    /// into the units of the points: a left edge 60 long on a box 1.25 ems high gives 48 units per
    /// em, so 0.0625 becomes 3.
    /// </summary>
    private void Add(in TextCharacter character, ReadOnlySpan<Glyph> letter, float stroke, Color? color, float drop)
    {
        // A letter that an effect has shrunk drops its shadow less far.
        if (drop > 0)
            drop *= (character.Points[1] - character.Points[0]).Length() / (character.Box.Top - character.Box.Bottom);
        var pen = 0f;
        foreach (ref readonly var glyph in letter)
        {
            if (!glyph.Face.BoxOf(glyph.Id).IsEmpty)
            {
                var image = GlyphAtlas.Get(glyph.Face, glyph.Id, _drawnSize, stroke * _drawnSize);
                Add(character, image, image.Box.Move(pen + glyph.X, glyph.Y), color, drop);
            }
            // Advances even past a glyph without a picture, so those after it keep their place.
            pen += glyph.Advance;
        }
    }

    private void Add(in TextCharacter character, GlyphImage image, GlyphBox frame, Color? color, float drop)
    {
        // The picture is larger than the letter's body: it goes on beyond the corners as the letter is bent.
        var body = character.Box;
        float width = body.Right - body.Left, height = body.Top - body.Bottom;
        // Shares of the body, which may leave 0 to 1: a body from 0 to 0.5 with a frame from -0.05
        // to 0.55 gives -0.1 and 1.1.
        float left = (frame.Left - body.Left) / width, right = (frame.Right - body.Left) / width;
        float bottom = (frame.Bottom - body.Bottom) / height, top = (frame.Top - body.Bottom) / height;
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
            // A colour of its own still takes the alpha of the character's corner, so outline and
            // shadow fade along with the letter.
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

    /// <summary>
    /// The span is good only until the next call, which may move the vertices to a larger array.
    /// </summary>
    private Span<Vertex2D> Reserve(Texture texture)
    {
        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, Math.Max(32, _vertices.Length * 2));
        // Only the last batch may grow; joining an earlier one would break the drawing order of
        // the layers.
        if (_batches.Count > 0 && _batches[^1].Texture == texture)
            _batches[^1] = _batches[^1] with { Count = _batches[^1].Count + 4 };
        else
            _batches.Add(new(texture, _count, 4));
        _count += 4;
        return _vertices.AsSpan(_count - 4, 4);
    }

    /// <summary>
    /// Vector3.Lerp does not clamp, so shares outside 0 to 1 carry on along the edges.
    /// </summary>
    private static Vector3 PointAt(in Corners<Vector3> points, float x, float y) => Vector3.Lerp(
        Vector3.Lerp(points[0], points[3], x), Vector3.Lerp(points[1], points[2], x), y);

    /// <summary>
    /// Indices count from the start of a batch, as Draw passes each batch its own slice of
    /// vertices; one table therefore serves all meshes. It grows to twice the need: 10 quads make
    /// room for 20. Quad 1 reads 4, 5, 6, 4, 6, 7.
    /// </summary>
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

using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

// Puts each letter on its line and gives it its colours.
public sealed partial class TextLayout
{
    private void PlaceLetters()
    {
        var glyphs = _shaped.Glyphs;
        if (_characters.Length < glyphs.Length)
            _characters = new TextCharacter[Math.Max(glyphs.Length, _characters.Length * 2)];
        _characterCount = 0;
        for (var line = 0; line < _shaped.Lines.Count; line++)
        {
            var first = _characterCount;
            PlaceLine(line, glyphs);
            if (_shaped.IsMixed)
                TextOrder.Arrange(_characters.AsSpan(first, _characterCount - first), glyphs, LineStart(line));
        }
        for (var i = 0; i < _characterCount; i++)
            PlaceCorners(ref _characters[i]);
    }

    private void PlaceLine(int number, Span<Glyph> glyphs)
    {
        var line = _shaped.Lines[number];
        var pen = LineStart(number);
        var baseline = BaselineOf(number);
        for (var i = line.Start; i < line.End;)
        {
            var first = i++;
            if (glyphs[first].Kind == GlyphKind.LineFeed)
                continue;
            while (i < line.End && !glyphs[i].Leads)
                i++;
            var box = ShapedText.BoxOf(glyphs[first..i], out var advance);
            _characters[_characterCount++] = new()
            {
                Line = number,
                Baseline = baseline,
                Index = glyphs[first].Index,
                Glyph = first,
                GlyphCount = i - first,
                Box = box,
                Visible = !box.IsEmpty,
                Left = pen,
                Right = pen += advance * Size,
            };
        }
    }

    private void PlaceCorners(ref TextCharacter character)
    {
        var box = character.Box;
        float left = character.Left + box.Left * Size, right = character.Left + box.Right * Size;
        float bottom = character.Baseline + box.Bottom * Size, top = character.Baseline + box.Top * Size;
        character.Points[0] = new(left, bottom, 0);
        character.Points[1] = new(left, top, 0);
        character.Points[2] = new(right, top, 0);
        character.Points[3] = new(right, bottom, 0);
    }

    private void PaintLetters()
    {
        var glyphs = _shaped.Glyphs;
        var pieces = _shaped.Marked.Pieces;
        for (var i = 0; i < _characterCount; i++)
        {
            ref var character = ref _characters[i];
            ref readonly var glyph = ref glyphs[character.Glyph];
            var piece = pieces[glyph.Piece];
            var gradient = (piece.Material ?? _style.Material).Gradient ?? _style.Gradient;
            // Pictures and emoji keep their own colours.
            var own = glyph.Kind == GlyphKind.Sprite || glyph.Face.Colored;
            var body = own ? Color.White.WithAlpha(_color.A) : piece.Color is { } marked ? marked.Fade(_color.A) : _color;
            for (var corner = 0; corner < 4; corner++)
            {
                character.Colors[corner] = own || gradient is not { } change
                    ? body
                    : body * TextMetrics.ColorAt(change, corner is 0 or 3 ? character.Box.Bottom : character.Box.Top);
            }
        }
    }

    private float LineStart(int line) => _style.Align switch
    {
        TextAlign.Left => _area.Left,
        TextAlign.Right => _area.Right - _shaped.Lines[line].Width * Size,
        _ => _area.Center.X - _shaped.Lines[line].Width * Size / 2,
    };

    // Capital letters and digits stand in the middle of their line, so that a number on a button is centred.
    private float BaselineOf(int line)
    {
        var height = LineHeight * Size;
        var block = height * _shaped.Lines.Count;
        var top = _style.Place switch
        {
            TextPlace.Top => _area.Top,
            TextPlace.Bottom => _area.Bottom + block,
            _ => _area.Center.Y + block / 2,
        };
        return top - (line + 0.5f) * height - TextMetrics.CapitalHeight * Size / 2;
    }

    private bool IsOnLine(in TextCharacter character, float y)
    {
        var middle = character.Baseline + TextMetrics.CapitalHeight * Size / 2;
        return MathF.Abs(y - middle) <= LineHeight * Size / 2;
    }

    private bool IsReversed(in TextCharacter character) => _shaped.Glyphs[character.Glyph].Level % 2 == 1;
}

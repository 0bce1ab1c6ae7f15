using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>What the tags say about the letters from <see cref="Start"/> up to the next piece.</summary>
internal readonly record struct TextPiece(
    int Start, Color? Color = null, string? Link = null, TextMaterial? Material = null, bool Black = false, int Sprite = -1);

/// <summary>
/// Takes the tags out of a text: colour (<c>&lt;#FFD539&gt;</c>, <c>&lt;color=#FFD539&gt;</c>), <c>&lt;b&gt;</c>,
/// <c>&lt;link=id&gt;</c>, <c>&lt;material=name&gt;</c>, <c>&lt;sprite=0&gt;</c>, <c>&lt;br&gt;</c>, <c>&lt;noparse&gt;</c>.
/// What is no known tag stays as it was typed.
/// </summary>
internal sealed class MarkedText
{
    public const char SpriteMark = '\uFFFC';

    private readonly Stack<Color?> _colors = new();
    private readonly Stack<TextMaterial?> _materials = new();
    private char[] _letters = new char[64];
    private TextPiece _now;
    private bool _plain;

    public List<TextPiece> Pieces { get; } = [];
    public int Length { get; private set; }
    public ReadOnlySpan<char> Letters => _letters.AsSpan(0, Length);

    public void Read(string text, bool withTags)
    {
        if (_letters.Length < text.Length)
            _letters = new char[Math.Max(text.Length, _letters.Length * 2)];
        Pieces.Clear();
        Length = 0;
        _now = new(0);
        if (!withTags || !text.Contains('<'))
        {
            text.CopyTo(_letters);
            Length = text.Length;
            Pieces.Add(_now);
            return;
        }

        _colors.Clear();
        _materials.Clear();
        _plain = false;
        Begin(_now);
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end > 0 && Apply(text.AsSpan(i + 1, end - i - 1)))
                i = end;
            else
                _letters[Length++] = text[i];
        }
    }

    private bool Apply(ReadOnlySpan<char> tag)
    {
        if (_plain)
        {
            _plain = !tag.SequenceEqual("/noparse");
            return !_plain;
        }

        var split = tag.IndexOf('=');
        var name = split < 0 ? tag : tag[..split];
        var value = split < 0 ? default : tag[(split + 1)..].Trim('"');
        switch (name)
        {
            case "noparse":
                _plain = true;
                return true;
            case "br":
                _letters[Length++] = '\n';
                return true;
            case "b" or "/b":
                Begin(_now with { Black = name[0] == 'b' });
                return true;
            case "link":
                Begin(_now with { Link = value.ToString() });
                return true;
            case "/link":
                Begin(_now with { Link = null });
                return true;
            case "/color":
                Begin(_now with { Color = _colors.TryPop(out var outer) ? outer : null });
                return true;
            case "/material":
                Begin(_now with { Material = _materials.TryPop(out var around) ? around : null });
                return true;
            case "material" when TextMaterial.TryFind(value.ToString(), out var material):
                _materials.Push(_now.Material);
                Begin(_now with { Material = material });
                return true;
            case "sprite" or "sprite name" when (TextSprites.TryFind(value, out var sprite) || int.TryParse(value, out sprite)) && sprite >= 0:
                Begin(_now with { Sprite = sprite });
                _letters[Length++] = SpriteMark;
                Begin(_now with { Sprite = -1 });
                return true;
            case "color" when TryColor(value, out var color):
                Push(color);
                return true;
        }
        if (tag is not ['#', ..] || !Color.TryHex(tag.ToString(), out var marked))
            return false;
        Push(marked);
        return true;
    }

    private void Push(Color color)
    {
        _colors.Push(_now.Color);
        Begin(_now with { Color = color });
    }

    private void Begin(TextPiece piece)
    {
        _now = piece with { Start = Length };
        if (Pieces.Count > 0 && Pieces[^1].Start == Length)
            Pieces[^1] = _now;
        else
            Pieces.Add(_now);
    }

    private static bool TryColor(ReadOnlySpan<char> value, out Color color)
    {
        var hex = value switch
        {
            "white" => "#FFFFFF",
            "black" => "#000000",
            "red" => "#FF0000",
            "green" => "#00FF00",
            "blue" => "#0000FF",
            "yellow" => "#FFEB04",
            "orange" => "#FF8000",
            "purple" => "#A020F0",
            _ => value.ToString(),
        };
        return Color.TryHex(hex, out color);
    }
}

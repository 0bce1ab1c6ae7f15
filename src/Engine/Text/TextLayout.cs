using Oravine.Engine.Graphics;

namespace Oravine.Engine.Text;

/// <summary>
/// A text set into a rectangle: shaped, wrapped, aligned and measured without a GPU. Works only when something
/// changed and somebody asks. The letters may be moved and recoloured afterwards, until the next layout.
/// </summary>
public sealed partial class TextLayout
{
    private enum Stale { Nothing, Colors, Places, Letters }

    private readonly ShapedText _shaped = new();
    private readonly TextMesh _mesh = new();
    private TextCharacter[] _characters = [];
    private int _characterCount;
    private Text _text = "";
    private string _shown = "";
    private TextStyle _style = TextStyle.Default;
    private Rect _area;
    private Color _color = Color.White;
    private bool _richText = true;
    private Stale _stale = Stale.Letters;
    private int _fontsVersion, _languageVersion;
    private bool _busy;

    /// <summary>After each new layout, before it is drawn: the place to bend the letters.</summary>
    public event Action? LaidOut;

    /// <summary>What to show: plain text, or a key of the language's texts.</summary>
    public Text Text
    {
        get => _text;
        set
        {
            if (_text == value)
                return;
            _text = value;
            Resolve();
        }
    }

    /// <summary>The text as the player reads it, tags included.</summary>
    public string Shown
    {
        get
        {
            FollowLanguage();
            return _shown;
        }
    }

    public TextStyle Style
    {
        get => _style;
        set
        {
            if (ReferenceEquals(_style, value))
                return;
            // What only concerns places or colours needs no new shaping.
            var reshape = _style.Weight != value.Weight || _style.LetterSpacing != value.LetterSpacing || _style.TightUnits != value.TightUnits;
            Spoil(reshape ? Stale.Letters : Stale.Places);
            _style = value;
        }
    }

    /// <summary>The rectangle to stay in, in the text's own space. Without a width nothing wraps.</summary>
    public Rect Area
    {
        get => _area;
        set
        {
            if (_area == value)
                return;
            _area = value;
            Spoil(Stale.Places);
        }
    }

    public Color Color
    {
        get => _color;
        set
        {
            if (_color == value)
                return;
            _color = value;
            Spoil(Stale.Colors);
        }
    }

    /// <summary>Whether tags are read. Off for names and messages that other people typed.</summary>
    public bool RichText
    {
        get => _richText;
        set
        {
            if (_richText == value)
                return;
            _richText = value;
            Spoil(Stale.Letters);
        }
    }

    /// <summary>The letters in reading order, blanks included. Call <see cref="Edited"/> after changing them.</summary>
    public Span<TextCharacter> Characters
    {
        get
        {
            Update();
            return _characters.AsSpan(0, _characterCount);
        }
    }

    /// <summary>The letter with this index in the text without tags.</summary>
    public char LetterAt(int index)
    {
        Update();
        return _shaped.Marked.Letters[index];
    }

    /// <summary>The size the letters are drawn at, which <see cref="TextStyle.AutoSize"/> may have made smaller.</summary>
    public float Size { get; private set; }

    /// <summary>The box around all visible letters.</summary>
    public Rect Bounds
    {
        get
        {
            float left = float.MaxValue, bottom = float.MaxValue, right = float.MinValue, top = float.MinValue;
            foreach (ref readonly var character in Characters)
            {
                if (!character.Visible)
                    continue;
                for (var i = 0; i < 4; i++)
                {
                    var point = character.Points[i];
                    left = MathF.Min(left, point.X);
                    right = MathF.Max(right, point.X);
                    bottom = MathF.Min(bottom, point.Y);
                    top = MathF.Max(top, point.Y);
                }
            }
            return right < left ? new(_area.Center.X, _area.Center.Y, 0, 0) : Rect.Between(left, bottom, right, top);
        }
    }

    /// <summary>The width of the text at its full size when only line feeds end its lines.</summary>
    public float PreferredWidth => Measure(0).X;

    /// <summary>The height of the text at its full size, wrapped to the rectangle's width.</summary>
    public float PreferredHeight => Measure(_style.Wrap ? _area.Width : 0).Y;

    /// <summary>The room that the text needs at its full size when wrapped to a width; 0 for no limit.</summary>
    public Vector2 Measure(float width)
    {
        Update();
        _shaped.Break(width > 0 ? width / _style.Size : float.MaxValue);
        var size = new Vector2(_shaped.LongestLine(), _shaped.Lines.Count * LineHeight) * _style.Size;
        BreakLines(Size);
        return size;
    }

    /// <summary>Lays out again at once, which also takes back all changes made to the letters.</summary>
    public void Refresh()
    {
        Spoil(Stale.Places);
        Update();
    }

    /// <summary>Tells that <see cref="Characters"/> were changed.</summary>
    public void Edited() => _mesh.Spoil();

    /// <summary>The id of the link at a point of the text's own space, or null.</summary>
    public string? LinkAt(Vector2 point)
    {
        foreach (ref readonly var character in Characters)
        {
            if (point.X >= character.Left && point.X < character.Right && IsOnLine(character, point.Y)
                && _shaped.Marked.Pieces[_shaped.Glyphs[character.Glyph].Piece].Link is { } link)
                return link;
        }
        return null;
    }

    /// <summary>Where a cursor before the letter with this index stands: on its baseline.</summary>
    public Vector2 CursorAt(int index)
    {
        var all = Characters;
        foreach (ref readonly var character in all)
        {
            if (character.Index >= index)
                return new(IsReversed(character) ? character.Right : character.Left, character.Baseline);
        }
        return all.Length > 0
            ? new(IsReversed(all[^1]) ? all[^1].Left : all[^1].Right, all[^1].Baseline)
            : new(LineStart(0), BaselineOf(0));
    }

    /// <summary>The index of the letter that a cursor set at this point would stand before.</summary>
    public int IndexAt(Vector2 point)
    {
        foreach (ref readonly var character in Characters)
        {
            if (point.X < (character.Left + character.Right) / 2 && IsOnLine(character, point.Y))
                return character.Index;
        }
        return _shaped.Marked.Length;
    }

    /// <summary>Draws the letters with the painter's transform and tint, as sharp as they are seen.</summary>
    public void Draw(Painter painter)
    {
        Update();
        if (_characterCount > 0)
            _mesh.Draw(painter, _characters.AsSpan(0, _characterCount), _shaped, _style, Size * painter.PixelsPerUnit);
    }

    private float LineHeight => TextMetrics.LineHeight * _style.LineSpacing;

    private void Resolve()
    {
        _languageVersion = Localisation.Version;
        var next = _text.ToString();
        if (next == _shown)
            return;
        _shown = next;
        Spoil(Stale.Letters);
    }

    private void FollowLanguage()
    {
        if (_languageVersion != Localisation.Version)
            Resolve();
        if (_fontsVersion == Fonts.Version)
            return;
        _fontsVersion = Fonts.Version;
        Spoil(Stale.Letters);
    }

    private void Spoil(Stale what) => _stale = what > _stale ? what : _stale;

    private void Update()
    {
        FollowLanguage();
        // An effect that listens to LaidOut reads the letters while they are being reported.
        if (_stale == Stale.Nothing || _busy)
            return;
        if (_stale == Stale.Letters)
            _shaped.Shape(_shown, _richText, _style);
        if (_stale != Stale.Colors)
        {
            Size = FindSize();
            BreakLines(Size);
            PlaceLetters();
        }
        PaintLetters();
        _mesh.Spoil();
        var moved = _stale != Stale.Colors;
        _stale = Stale.Nothing;
        if (!moved)
            return;
        _busy = true;
        try
        {
            LaidOut?.Invoke();
        }
        finally
        {
            _busy = false;
        }
    }

    private void BreakLines(float size)
    {
        var width = _style.Wrap && _area.Width > 0 ? _area.Width / size : float.MaxValue;
        var isWhole = _shaped.Break(width);
        if (isWhole && (_style.EvenLines || _style.Align == TextAlign.Center) && _shaped.Lines.Count > 1)
            BalanceLines(width);
    }

    // The narrowest column with as many lines.
    private void BalanceLines(float width)
    {
        var count = _shaped.Lines.Count;
        float low = 0, high = MathF.Min(width, _shaped.LongestLine() + 0.001f);
        while (high - low > 0.25f)
        {
            var middle = (low + high) / 2;
            if (_shaped.Break(middle) && _shaped.Lines.Count == count)
                high = middle;
            else
                low = middle;
        }

        _shaped.Break(high);
    }

    private float FindSize()
    {
        if (!_style.AutoSize || _area.Width <= 0 && _area.Height <= 0 || Fits(_style.Size))
            return _style.Size;
        // Half units are fine enough for the eye, and keep the number of letter sizes small.
        int low = (int)MathF.Ceiling(_style.MinSize * 2), high = (int)MathF.Ceiling(_style.Size * 2) - 1;
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (Fits(middle / 2f))
                low = middle;
            else
                high = middle - 1;
        }
        return MathF.Min(low / 2f, _style.Size);
    }

    private bool Fits(float size)
    {
        var whole = true;
        if (_style.Wrap && _area.Width > 0)
            whole = _shaped.Break(_area.Width / size);
        else
            _shaped.Break(float.MaxValue);
        return whole
            && (_area.Width <= 0 || _shaped.LongestLine() * size <= _area.Width + 0.01f)
            && (_area.Height <= 0 || _shaped.Lines.Count * LineHeight * size <= _area.Height + 0.01f);
    }
}

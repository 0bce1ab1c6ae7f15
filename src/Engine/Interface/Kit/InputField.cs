using System.Globalization;
using System.Text;
using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A text that the player writes, in one line or in several. A tap on it gives it the keyboard.</summary>
public sealed class InputField : Element, IPointerDown
{
    private const float SidePadding = 32;

    // Makes an empty last line count.
    private const string LastLineHolder = "\u200B";

    private static readonly Mould Box = new(Color.White) { Radius = 40, Rim = 6, RimColor = Palette.Haze };
    private static readonly Mould FocusedBox = Box with { RimColor = Palette.Violet };
    private static readonly Mould ReadOnlyBox = Box with { Top = Palette.Mist, Bottom = Palette.Mist };

    private readonly MouldPicture _picture = new();
    private readonly TextLayout _letters = new() { RichText = false, Color = Palette.Deep };
    private readonly TextLayout _placeholder = new() { Color = Palette.Lilac };
    private int _cursor;
    private Vector2 _shift;
    private bool _isAllSelected;

    public InputField(Text.Text placeholder = default, string text = "", string name = "InputField") : base(name)
    {
        Size = new(640, 120);
        Style = Lettering.Plain(48);
        Placeholder = placeholder;
        Text = text;
        _cursor = text.Length;
    }

    public event Action<string>? Changed;

    /// <summary>Enter was pressed.</summary>
    public event Action<string>? Submitted;

    /// <summary>Something was written that <see cref="Accepts"/> doesn't take.</summary>
    public event Action? Refused;

    public event Action? FocusGained;

    public event Action? FocusLost;

    /// <summary>The field that has the keyboard.</summary>
    public static InputField? Focused { get; private set; }

    public bool IsFocused => Focused == this;

    /// <summary>The most characters that can be written, as the player counts them. What stands there already stays.</summary>
    public int Limit { get; set; } = 64;

    /// <summary>Which characters may be written; none for all.</summary>
    public Func<Rune, bool>? Accepts { get; set; }

    /// <summary>
    /// Whether the text wraps and may have line breaks. Enter then breaks the line unless somebody listens to
    /// <see cref="Submitted"/>; with a shift key it always does.
    /// </summary>
    public bool HasLines
    {
        get;
        init
        {
            field = value;
            (Style, Text) = (Style, Text);
        }
    }

    /// <summary>Whether the text can only be read.</summary>
    public bool IsReadOnly
    {
        get;
        set
        {
            field = value;
            if (value)
                Unfocus();
        }
    }

    /// <summary>Presses on this, such as on the button that sends the text, leave the keyboard with the field.</summary>
    public Element? Companion { get; set; }

    public Text.Text Placeholder { get => _placeholder.Text; set => _placeholder.Text = value; }

    /// <summary>Wrapping and the place in the box are the field's own.</summary>
    public TextStyle Style
    {
        get => _letters.Style;
        init => _letters.Style = _placeholder.Style =
            value with { Align = TextAlign.Left, Wrap = HasLines, Place = HasLines ? TextPlace.Top : TextPlace.Middle };
    }

    /// <summary>Setting it does not raise <see cref="Changed"/>. A cursor behind the last letter stays behind the last one.</summary>
    public string Text
    {
        get;
        set
        {
            _cursor = _cursor == field.Length ? value.Length : Math.Min(_cursor, value.Length);
            field = value;
            _letters.Text = HasLines ? value + LastLineHolder : value;
        }
    } = "";

    public float LineHeight => TextMetrics.LineHeight * Style.Size;

    /// <summary>How many lines the text fills at the field's width, an empty last one too.</summary>
    public int LineCount => HasLines ? Math.Max(1, (int)MathF.Round(_letters.Measure(Rect.Width - 2 * SidePadding).Y / LineHeight)) : 1;

    // Where the letters are seen.
    private Rect Inner
    {
        get
        {
            var (area, above) = (Rect, HasLines ? 16 : 0);
            return new(area.X + SidePadding, area.Y + above, area.Width - 2 * SidePadding, area.Height - 2 * above);
        }
    }

    public void Focus()
    {
        if (IsFocused || IsReadOnly || !IsActive)
            return;
        Focused?.Unfocus();
        Focused = this;
        (_cursor, _isAllSelected) = (Text.Length, false);
        Keys.Typed += Write;
        Keys.Pressed += OnKey;
        Pointer.Pressed += OnPressAnywhere;
        FocusGained?.Invoke();
    }

    public void Unfocus()
    {
        if (!IsFocused)
            return;
        Focused = null;
        Keys.Typed -= Write;
        Keys.Pressed -= OnKey;
        Pointer.Pressed -= OnPressAnywhere;
        FocusLost?.Invoke();
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (!IsInteractable)
            return;
        Focus();
        PlaceLetters(Inner);
        var local = ToLocal(new(e.WorldPosition, 0));
        (_cursor, _isAllSelected) = (Math.Min(_letters.IndexAt(new(local.X, local.Y)), Text.Length), false);
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (!IsActive)
            Unfocus();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Unfocus();
    }

    protected internal override void Draw(Painter painter)
    {
        var area = Rect;
        _picture.Draw(painter, IsReadOnly ? ReadOnlyBox : IsFocused ? FocusedBox : Box, area);

        var inner = Inner;
        var cursor = PlaceLetters(inner);

        painter.PushClip(ToWorldRect(inner.Grow(4)));
        if (Text.Length == 0)
        {
            _placeholder.Area = inner;
            _placeholder.Draw(painter);
        }

        if (_isAllSelected)
            painter.Quad(_letters.Bounds.Grow(4), Palette.Haze);
        _letters.Draw(painter);
        if (IsFocused && Stage.Clock.UnscaledTime % 1 < 0.6)
            painter.Quad(cursor, Palette.Violet);
        painter.PopClip();
    }

    // The letters move when the cursor would leave the box.
    private Rect PlaceLetters(Rect inner)
    {
        var height = HasLines ? MathF.Max(_letters.Measure(inner.Width).Y, inner.Height) : inner.Height;
        var whole = inner with { Y = inner.Top - height, Height = height };
        if (HasLines)
            _shift.Y = Math.Clamp(_shift.Y, 0, height - inner.Height);
        _letters.Area = Moved(whole);
        var cursor = CursorRect(inner);
        var beyond = new Vector2(
            HasLines ? 0 : MathF.Max(cursor.X - inner.Right, 0) + MathF.Min(cursor.X - inner.Left, 0),
            HasLines ? MathF.Max(cursor.Top - inner.Top, 0) + MathF.Min(cursor.Bottom - inner.Bottom, 0) : 0);
        if (beyond == Vector2.Zero || HasLines && !IsFocused)
            return cursor;

        _shift -= beyond;
        _letters.Area = Moved(whole);
        return cursor with { X = cursor.X - beyond.X, Y = cursor.Y - beyond.Y };

        Rect Moved(Rect place) => place with { X = place.X + _shift.X, Y = place.Y + _shift.Y };
    }

    private Rect CursorRect(Rect inner)
    {
        var foot = _letters.CursorAt(_cursor);
        var height = Style.Size * 1.25f;
        return HasLines
            ? new(foot.X - 2, foot.Y - Style.Size * 0.27f, 5, height)
            : new(foot.X - 2, inner.Center.Y - height / 2, 5, height);
    }

    private void Write(string written)
    {
        if (_isAllSelected)
            Replace(0, Text.Length, "");
        var (accepted, isRefused) = (new StringBuilder(), false);
        foreach (var rune in written.ReplaceLineEndings("\n").EnumerateRunes())
        {
            if (Rune.IsControl(rune) ? HasLines && rune.Value == '\n' : Accepts?.Invoke(rune) != false)
                accepted.Append(rune);
            else
                isRefused |= !Rune.IsControl(rune);
        }

        // All in one change: a long text would hold the window up for minutes if each letter were laid out and told.
        // What joins the character before it, as the parts of an emoji do, needs no room.
        var text = accepted.ToString();
        var characters = StringInfo.ParseCombiningCharacters(text);
        var fitting = characters.Length - Math.Max(0, new StringInfo(Text.Insert(_cursor, text)).LengthInTextElements - Limit);
        Replace(_cursor, 0, fitting < 1 ? "" : fitting < characters.Length ? text[..characters[fitting]] : text);
        if (isRefused)
            Refused?.Invoke();
    }

    private void OnKey(Key key)
    {
        switch (key)
        {
            case Key.Backspace or Key.Delete when _isAllSelected:
                Replace(0, Text.Length, "");
                break;
            case Key.Backspace:
                var start = Before(_cursor);
                Replace(start, _cursor - start, "");
                break;
            case Key.Delete:
                Replace(_cursor, After(_cursor) - _cursor, "");
                break;
            case Key.Left:
                _cursor = Before(_cursor);
                break;
            case Key.Right:
                _cursor = After(_cursor);
                break;
            case Key.Up or Key.Down when HasLines:
                var cursor = _letters.CursorAt(_cursor);
                _cursor = Math.Min(_letters.IndexAt(cursor + new Vector2(0, key == Key.Up ? LineHeight : -LineHeight)), Text.Length);
                break;
            case Key.Home:
                _cursor = 0;
                break;
            case Key.End:
                _cursor = Text.Length;
                break;
            case Key.Copy or Key.Cut when _isAllSelected:
                Clipboard.Text = Text;
                if (key == Key.Cut)
                    Replace(0, Text.Length, "");
                break;
            case Key.Paste:
                Write(Clipboard.Text);
                break;
            case Key.LineFeed when HasLines:
            case Key.Enter when HasLines && Submitted == null:
                Write("\n");
                break;
            case Key.Enter or Key.LineFeed:
                Submitted?.Invoke(Text);
                break;
        }

        _isAllSelected = key == Key.Copy ? _isAllSelected : key == Key.SelectAll && Text.Length > 0;
    }

    private void Replace(int start, int length, string by)
    {
        if (length == 0 && by.Length == 0)
            return;
        Text = Text.Remove(start, length).Insert(start, by);
        (_cursor, _isAllSelected) = (start + by.Length, false);
        Changed?.Invoke(Text);
    }

    private int Before(int index)
    {
        var last = 0;
        for (var next = After(0); next < index; next = After(next))
            last = next;
        return last;
    }

    private int After(int index) => index >= Text.Length ? Text.Length : index + StringInfo.GetNextTextElementLength(Text, index);

    private void OnPressAnywhere(PointerEvent e)
    {
        for (SceneObject? pressed = e.Target; pressed != null; pressed = pressed.Parent)
        {
            if (pressed == this || pressed == Companion)
                return;
        }

        Unfocus();
    }

    private Rect ToWorldRect(Rect local)
    {
        var low = ToWorld(new(local.Left, local.Bottom, 0));
        var high = ToWorld(new(local.Right, local.Top, 0));
        return Rect.Between(low.X, low.Y, high.X, high.Y);
    }
}

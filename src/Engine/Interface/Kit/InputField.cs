using System.Globalization;
using System.Text;
using Oravine.Engine.Graphics;
using Oravine.Engine.Input;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A line that the player writes. A tap on it gives it the keyboard.</summary>
public sealed class InputField : Element, IPointerDown
{
    private static readonly Mould Box = new(Color.White) { Radius = 40, Rim = 6, RimColor = Palette.Haze };
    private static readonly Mould FocusedBox = Box with { RimColor = Palette.Violet };

    private readonly MouldPicture _picture = new();
    private readonly TextLayout _letters = new() { RichText = false, Color = Palette.Deep };
    private readonly TextLayout _placeholder = new() { Color = Palette.Lilac };
    private int _cursor;
    private float _shift;
    private bool _isAllSelected;

    public InputField(Text.Text placeholder = default, string text = "", string name = "InputField") : base(name)
    {
        Size = new(640, 120);
        _letters.Style = _placeholder.Style = Lettering.Plain(48) with { Align = TextAlign.Left, Wrap = false };
        _placeholder.Text = placeholder;
        Text = text;
        _cursor = text.Length;
    }

    public event Action<string>? Changed;

    /// <summary>Enter was pressed.</summary>
    public event Action<string>? Submitted;

    /// <summary>The field that has the keyboard.</summary>
    public static InputField? Focused { get; private set; }

    public bool IsFocused => Focused == this;

    /// <summary>The most characters that can be written, as the player counts them.</summary>
    public int Limit { get; init; } = 64;

    /// <summary>Which characters may be written; none for all.</summary>
    public Func<Rune, bool>? Accepts { get; init; }

    /// <summary>Setting it does not raise <see cref="Changed"/>.</summary>
    public string Text
    {
        get;
        set
        {
            field = value;
            _letters.Text = value;
            _cursor = Math.Min(_cursor, value.Length);
        }
    } = "";

    public void Focus()
    {
        if (IsFocused || !IsActive)
            return;
        Focused?.Unfocus();
        Focused = this;
        (_cursor, _isAllSelected) = (Text.Length, false);
        Keys.Typed += Write;
        Keys.Pressed += OnKey;
        Pointer.Pressed += OnPressAnywhere;
    }

    public void Unfocus()
    {
        if (!IsFocused)
            return;
        Focused = null;
        Keys.Typed -= Write;
        Keys.Pressed -= OnKey;
        Pointer.Pressed -= OnPressAnywhere;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (!IsInteractable)
            return;
        Focus();
        var local = ToLocal(new(e.WorldPosition, 0));
        (_cursor, _isAllSelected) = (_letters.IndexAt(new(local.X, local.Y)), false);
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
        _picture.Draw(painter, IsFocused ? FocusedBox : Box, area);

        var inner = area.Grow(-32) with { Y = area.Y, Height = area.Height };
        _letters.Area = inner with { X = inner.X + _shift };
        var cursor = _letters.CursorAt(_cursor);
        var beyond = MathF.Max(cursor.X - inner.Right, 0) + MathF.Min(cursor.X - inner.Left, 0);
        if (beyond != 0)
        {
            _shift -= beyond;
            _letters.Area = inner with { X = inner.X + _shift };
            cursor.X -= beyond;
        }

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
            painter.Quad(new(cursor.X - 2, area.Center.Y - 30, 5, 60), Palette.Violet);
        painter.PopClip();
    }

    private void Write(string written)
    {
        if (_isAllSelected)
            Replace(0, Text.Length, "");
        foreach (var rune in written.EnumerateRunes())
        {
            if (Rune.IsControl(rune) || Accepts?.Invoke(rune) == false || new StringInfo(Text).LengthInTextElements >= Limit)
                continue;
            Replace(_cursor, 0, rune.ToString());
        }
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
            case Key.Enter:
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
        if (e.Target != this)
            Unfocus();
    }

    private Rect ToWorldRect(Rect local)
    {
        var low = ToWorld(new(local.Left, local.Bottom, 0));
        var high = ToWorld(new(local.Right, local.Top, 0));
        return Rect.Between(low.X, low.Y, high.X, high.Y);
    }
}

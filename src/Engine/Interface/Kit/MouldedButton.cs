using System.Diagnostics.CodeAnalysis;
using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>A button of moulded plastic with an icon, a text or both on its face. What can't be used is flat and pale.</summary>
public abstract class MouldedButton : Button
{
    private readonly MouldPicture _picture = new();
    private readonly Func<Tone, Mould> _make;
    private readonly float _textSize;
    private readonly Row _face;
    private Tone _shown;
    private Mould _mould;

    private protected MouldedButton(Text.Text text, string? icon, Tone tone, float textSize, float iconSize, Func<Tone, Mould> make, Action? onClick)
        : base(text.Key ?? (text.ToString() is { Length: > 0 } shown ? shown : icon ?? "Button"), onClick)
    {
        (Tone, _make, _textSize) = (tone, make, textSize);
        Colors = new(Color.White, Color.White, Color.White);
        Label = new(text) { Active = text != default };
        Dress(tone);
        Icon = new(icon, "Icon") { Size = new(iconSize), MinSize = new(iconSize), Active = icon != null };
        Add(_face = new(iconSize / 5, "Face") { Inset = new(text == default ? 0 : textSize / 2.5f, text == default ? 0 : textSize / 2.5f, 0, _mould.Lip), Content = [Icon, Label] });
    }

    public Tone Tone { get; set; }

    public Label Label { get; }

    public Picture Icon { get; }

    /// <summary>Icon and text, side by side; more may join them.</summary>
    public Row Face => _face;

    public Text.Text Text
    {
        get => Label.Text;
        set
        {
            Label.Text = value;
            Label.Active = value != default;
        }
    }

    protected internal override void Draw(Painter painter)
    {
        var tone = LooksOff ? Tone.Off : Tone;
        if (tone != _shown)
            Dress(tone);
        _picture.Draw(painter, _mould, Rect);
    }

    [MemberNotNull(nameof(_shown), nameof(_mould))]
    private void Dress(Tone tone)
    {
        (_shown, _mould) = (tone, _make(tone));
        (Label.Style, Label.Color) = (Lettering.On(tone, _textSize), Color.White);
        if (tone != Tone.Off)
            return;
        _mould = _mould with { Top = Tone.Off.Light, Bottom = Tone.Off.Top, LipColor = Tone.Off.Bottom, OutlineColor = Tone.Off.Lip, Light = 0, IsGlossy = false };
        (Label.Style, Label.Color) = (Lettering.Heavy(_textSize), Palette.Violet);
    }
}

/// <summary>What the screen is about. At most one green one on a screen: the thing to do next.</summary>
public sealed class BigButton : MouldedButton
{
    public BigButton(Text.Text text, Action? onClick = null, Tone? tone = null, string? icon = null)
        : base(text, icon, tone ?? Tone.Green, 95, 112, Make, onClick) => Size = new(600, 200);

    /// <summary>Whether a window that darkens nothing is closed by it.</summary>
    public bool ClosesWindow { get; init; }

    private static Mould Make(Tone tone) => new(tone) { Radius = 65, Lip = 20, Outline = 5, Rim = 10, Drop = 12, Blur = 12 };
}

/// <summary>A lesser choice: a word or a sign.</summary>
public sealed class SmallButton : MouldedButton
{
    public SmallButton(Text.Text text, Action? onClick = null, Tone? tone = null, string? icon = null)
        : base(text, icon, tone ?? Tone.Violet, 52, 68, text == default ? MakeRimmed : Make, onClick) => Size = new(text == default ? 128 : 320, 128);

    /// <summary>Whether it leads back from a page that has no closing button.</summary>
    public bool LeavesPage { get; init; }

    /// <summary>A square button with only a sign on it. Its white rim sets it off from any scenery.</summary>
    public static SmallButton WithIcon(string icon, Action? onClick = null, Tone? tone = null) =>
        new(default, onClick, tone, icon) { Size = new(96) };

    /// <summary>The arrow at the top of a page.</summary>
    public static SmallButton Back(Action? onClick = null, Tone? tone = null) => new(default, onClick, tone, "icons/back") { Size = new(96), LeavesPage = true };

    private static Mould Make(Tone tone) => new(tone) { Radius = 44, Lip = 13, Drop = 7, Blur = 8 };

    private static Mould MakeRimmed(Tone tone) => new(tone) { Radius = 32, Lip = 10, Light = 4, Outline = 0, Rim = 8, Drop = 7, Blur = 8 };
}

/// <summary>Closes what it is on.</summary>
public sealed class CloseButton : MouldedButton
{
    public CloseButton(Action? onClick = null) : base(default, "icons/close", Tone.Red, 40, 68, Make, onClick) =>
        (Name, Size) = ("Close", new(96));

    private static Mould Make(Tone tone) => new(tone) { Radius = 32, Lip = 10, Light = 4, Outline = 0, Rim = 8, Drop = 7, Blur = 8 };
}

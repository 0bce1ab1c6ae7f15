namespace Oravine.Game.Home.Profile.Editing;

/// <summary>One of the keys above the wardrobe. The chosen one is pressed in colour.</summary>
public sealed class CredentialsCosmeticTab : Button
{
    private static readonly Mould Passive = Moulds.Card with { Radius = 36, Lip = 8 };
    private static readonly Mould Chosen = new(Tone.Violet) { Radius = 36, Lip = 8, Light = 4 };

    private readonly MouldPicture _picture = new();
    private readonly Label _text;

    public CredentialsCosmeticTab(string text, Action onClick) : base(text, onClick)
    {
        _text = new(Text.Of(text)) { Inset = new(16, 16, 0, 8) };
        Size = new(0, 104);
        Add(_text);
        IsSelected = false;
    }

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            (_text.Style, _text.Color) = value ? (Lettering.On(Tone.Violet, 44), Color.White) : (Lettering.OneLine(44), Palette.Lilac);
        }
    }

    protected override void Draw(Painter painter) => _picture.Draw(painter, IsSelected ? Chosen : Passive, Rect);
}

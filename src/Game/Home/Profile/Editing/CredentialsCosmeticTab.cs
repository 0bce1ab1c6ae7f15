/*
 * Draws a tab for one cosmetic type and announces a click through a signal. A click doesn't select
 * the tab by itself: whoever handles the signal calls SetSelected, which stores the state and
 * restyles the text, and Draw picks the matching mould from that state.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>One of the keys above the wardrobe. The chosen one is pressed in colour.</summary>
public sealed class CredentialsCosmeticTab : Button
{
    private static readonly Mould Passive = Moulds.Card with { Radius = 36, Lip = 8 };
    private static readonly Mould Chosen = new(Tone.Violet) { Radius = 36, Lip = 8, Light = 4 };

    private readonly MouldPicture _picture = new();
    private readonly Label _text;
    private readonly CosmeticType _type;
    private bool _isSelected;

    public CredentialsCosmeticTab(string text, CosmeticType type = default) : base(text)
    {
        (_text, _type) = (new(Text.Of(text)) { Inset = new(16, 16, 0, 8) }, type);
        (Size, Flexible) = (new(0, 104), new(1, 0));
        Add(_text);
        // Gives the text its passive style from the start; the label is created without one.
        SetSelected(false);
        Clicked += OnButtonDown;
    }

    /// <summary>
    /// Sends the tab along with its type, so a listener can tell apart tabs that share a type.
    /// </summary>
    public void OnButtonDown() => SignalBus.Get<CredentialsCosmeticTabSelectedSignal>().Invoke(this, _type);

    public void SetSelected(bool selected)
    {
        _isSelected = selected;
        (_text.Style, _text.Color) = selected ? (Lettering.On(Tone.Violet, 44), Color.White) : (Lettering.OneLine(44), Palette.Lilac);
    }

    /// <summary>
    /// Can be called on a whole row with the chosen type: tabs of that type light up and the others
    /// go passive.
    /// </summary>
    public void SetSelected(CosmeticType selectedType) => SetSelected(selectedType == _type);

    protected override void Draw(Painter painter) => _picture.Draw(painter, _isSelected ? Chosen : Passive, Rect);
}

using Oravine.Game.Base.Common;
using Oravine.Game.Home.Currency;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>The panel with its header in the colour of the level's difficulty, and the player's coins.</summary>
internal sealed class AreYouSurePopupComponentView : Element
{
    private readonly CoinVisualizer _coins = CoinVisualizer.InCorner();
    private int _popupsCounter;

    public AreYouSurePopupComponentView(Action onClose) : base("Popup")
    {
        // Over the board: the player may still be clicking on the holder and the front row.
        Panel = new("-", onClose) { Size = new(900, 740), Offset = new(0, 300) };
        Panel.Headline!.Size = Panel.Headline.Size with { X = 680 };
        Panel.CloseButton!.Spends = true;
        Inset = default;
        Content = [Panel, _coins.Pill];
    }

    public Panel Panel { get; }

    public void SetupPopupComponent(AreYouSurePopupComponentData data, bool showCoins)
    {
        Panel.Headline!.Text = Text.Of(data.Header.Key, data.Header.Default);
        Panel.Headline.Tone = data.LevelDifficulty switch
        {
            LevelDifficulty.Normal when data.IsInQiroMasters => Tone.Yellow,
            LevelDifficulty.Hard => Tone.Red,
            LevelDifficulty.SuperHard => Tone.Violet,
            LevelDifficulty.EGT or LevelDifficulty.Expert => Tone.Calm,
            _ => Tone.Orange,
        };
        _coins.Pill.Active = showCoins;
        if (_popupsCounter++ > 0)
            return;
        if (showCoins)
            _coins.Activate();
        Panel.PopIn();
    }

    /// <summary>A button that has just appeared is deaf for a moment, so a double click can't skip a step.</summary>
    public void RenewCloseButton(bool isShown)
    {
        Panel.CloseButton!.Active = false;
        Panel.CloseButton.Active = isShown;
    }
}

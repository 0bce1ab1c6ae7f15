using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Home.Currency;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>The panel with its header in the colour of the level's difficulty, and the player's coins.</summary>
internal sealed class AreYouSurePopupComponentView : Element
{
    // One for each step.
    private static readonly SoundFxType[] EnterSounds = [SoundFxType.TutorialSlideAppear, SoundFxType.HiddenRotate];

    private readonly CoinVisualizer _coins = CoinVisualizer.InCorner();
    private readonly Badge _difficulty = new("-") { Name = "Difficulty", Anchor = Side.Top, Offset = new(0, 122), Active = false };
    private int _popupsCounter;

    public AreYouSurePopupComponentView(Action onClose) : base("Popup")
    {
        // Over the board: the player may still be clicking on the holder and the front row.
        Panel = new("-", onClose) { Size = new(900, 740), Offset = new(0, 300) };
        // Its tails end left of the closing button.
        Panel.Headline!.Size = Panel.Headline.Size with { X = 540 };
        Panel.Add(_difficulty);
        Inset = default;
        Content = [Panel, _coins.Pill];
    }

    public Panel Panel { get; }

    public void SetupPopupComponent(AreYouSurePopupComponentData data, bool showCoins)
    {
        Panel.Headline!.Text = Text.Of(data.HeaderLocalizationKey, data.HeaderDefaultText);
        // It gives a lost level up, but leads back into one that the player was about to leave.
        Panel.CloseButton!.Spends = data.Reason != AreYouSureReason.Quit;
        ShowDifficulty(data);
        if (_popupsCounter < EnterSounds.Length)
            SoundManager.Instance?.PlaySoundFx(EnterSounds[_popupsCounter]);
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

    private void ShowDifficulty(AreYouSurePopupComponentData data)
    {
        var (tone, name) = data.LevelDifficulty switch
        {
            LevelDifficulty.Normal when data.IsInQiroMasters => (Tone.Yellow, null),
            LevelDifficulty.Hard => (Tone.Red, "ays_hard_level"),
            LevelDifficulty.SuperHard => (Tone.Violet, "ays_super_hard_level"),
            LevelDifficulty.EGT or LevelDifficulty.Expert => (Tone.Calm, "ays_expert_level"),
            _ => (Tone.Orange, (string?)null),
        };
        (Panel.Headline!.Tone, _difficulty.Active) = (tone, name != null);
        if (name != null)
            (_difficulty.Text, _difficulty.Color) = (Text.Of(name), tone.Lip);
    }
}

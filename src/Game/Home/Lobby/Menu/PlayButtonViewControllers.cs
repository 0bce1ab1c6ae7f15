using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Events.DailyPuzzle;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>The badge on the play button's corner while rewards are doubled, with the time that is left.</summary>
public sealed class PlayButtonRewardMultiplierController
{
    private readonly Badge _badge = new("x2") { Scale = new(1.6f) };
    private readonly Element _multiplier;

    public PlayButtonRewardMultiplierController(Element button)
    {
        var timeLeft = new Label { Inset = new(16, 16, 0, 0), Style = Lettering.OneLine(36) };
        button.Add(_multiplier = new Column(20, "Multiplier")
        {
            Anchor = Side.TopRight, Offset = new(20, 20), Active = false,
            Content = [_badge, new Plate(Moulds.Pill) { Size = new(170, 56), Content = [timeLeft] }, new MultiplierTimer(timeLeft)],
        });
    }

    public bool UseMultipliers { get; set; } = true;

    public void UpdateMultipliersView(PlayButtonDisplayType displayType, bool hasMultiplier, bool isTimeBaseBonusLevel)
    {
        _multiplier.Active = UseMultipliers && displayType != PlayButtonDisplayType.AllCompleted && hasMultiplier && !isTimeBaseBonusLevel;
        _badge.Color = displayType == PlayButtonDisplayType.QiroMasterJoined ? Palette.Violet : Palette.Red;
    }
}

/// <summary>Chooses the play button's colour and frame.</summary>
public sealed class PlayButtonFrameViewController(LevelDifficultyPlayButtonView buttonView)
{
    public void UpdatePlayButtonFrameView(LevelDifficulty difficulty, bool isTimeBaseBonusLevel)
    {
        Action show = StateOf(difficulty) switch
        {
            PlayButtonLevelDifficultyState.Default when isTimeBaseBonusLevel => buttonView.ShowTimeBaseLevel,
            PlayButtonLevelDifficultyState.LevelHard => buttonView.ShowHardLevel,
            PlayButtonLevelDifficultyState.LevelSuperHard => buttonView.ShowSuperHardLevel,
            PlayButtonLevelDifficultyState.LevelExpert => buttonView.ShowExpertLevel,
            PlayButtonLevelDifficultyState.QiroMasterHard => buttonView.ShowHardQiroMaster,
            PlayButtonLevelDifficultyState.QiroMasterSuperHard => buttonView.ShowSuperHardQiroMaster,
            PlayButtonLevelDifficultyState.QiroMasterExpert => buttonView.ShowExpertQiroMaster,
            _ => buttonView.ShowDefaultScenario,
        };
        show();
    }

    internal static PlayButtonLevelDifficultyState StateOf(LevelDifficulty difficulty) =>
        LevelDifficultyPlayButtonStateCalculator.CalculatePlayButtonDifficultyState(PlayButtonLogic.League.HasJoined(), isAllLevelsCompleted: false, difficulty);
}

/// <summary>Chooses the word for the level's difficulty.</summary>
public sealed class PlayButtonDifficultyTextController(LevelTextAdjusterAccordingToDifficulties texts)
{
    public void UpdatePlayButtonDifficultyText(LevelDifficulty difficulty, bool isTimeBaseBonusLevel)
    {
        Action show = PlayButtonFrameViewController.StateOf(difficulty) switch
        {
            _ when isTimeBaseBonusLevel => texts.DeactivateAll,
            PlayButtonLevelDifficultyState.LevelHard or PlayButtonLevelDifficultyState.QiroMasterHard => texts.ActivateHardText,
            PlayButtonLevelDifficultyState.LevelSuperHard or PlayButtonLevelDifficultyState.QiroMasterSuperHard => texts.ActivateSuperHardText,
            PlayButtonLevelDifficultyState.QiroMasterExpert => texts.ActivateExpertText,
            PlayButtonLevelDifficultyState.EgtEligible => texts.DeactivateAll,
            _ => texts.ActivateNormal,
        };
        show();
    }
}

/// <summary>Writes on the play button what it starts.</summary>
public sealed class PlayButtonLevelTextController
{
    private readonly BigButton _button;
    private readonly Label _bonusLevelText = new(default, "Bonus level") { Inset = new(30, 30, 12, 32), Style = Lettering.On(Tone.Yellow, 64), Active = false };

    public PlayButtonLevelTextController(BigButton button) => (_button = button).Add(_bonusLevelText);

    public void UpdatePlayButtonLevelText(PlayButtonDisplayType displayType)
    {
        _bonusLevelText.Active = false;
        _button.Text = displayType switch
        {
            PlayButtonDisplayType.Round => LocalizationUtil.GetLocalizedQiroMasterLevelText(PlayerData.Round + 1),
            PlayButtonDisplayType.Daily => $"{Text.Of("PLAY")} {DayName.Of(ServiceLocator.Get<IDailyPuzzleController>()!.PlayedDay)}",
            PlayButtonDisplayType.AllCompleted => Text.Of("PLAY"),
            PlayButtonDisplayType.QiroMasterJoined => Text.Of("LEAGUE_NAME"),
            PlayButtonDisplayType.Level or PlayButtonDisplayType.ComingSoon => LocalizationUtil.GetLocalizedLevelText(PlayerData.Progress + 1),
            _ => default(Text),
        };
    }

    /// <summary>Two lines in the place of the usual one.</summary>
    public void ShowBonusLevel(IPlayerProgress player)
    {
        (_button.Text, _bonusLevelText.Active) = (default, true);
        _bonusLevelText.Text = player.GetRound() == -1
            ? Text.Of("vq_bl_button", "Level {0}\n Bonus Level", player.GetProgress() + 1)
            : Text.Of("vq_bl_button_round", "Round {0}\n Bonus Level", player.GetRound() + 1);
    }
}

/// <summary>Marks the play button with a stopwatch for a bonus level against the clock.</summary>
public sealed class PlayButtonBackgroundViewController
{
    private readonly Picture _timed = new("icons/clock", "Timed") { Anchor = Side.BottomLeft, Offset = new(16, 30), Size = new(110), Active = false };

    public PlayButtonBackgroundViewController(Element button) => button.Add(_timed);

    public void UpdatePlayButtonBackgroundView(bool isTimeBaseBonusLevel) => _timed.Active = isTimeBaseBonusLevel;
}

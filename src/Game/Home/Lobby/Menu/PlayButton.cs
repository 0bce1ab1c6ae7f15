using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Play.Levels.Progression;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>The big button of the lobby and of events: names the level that comes next, wears the look of its difficulty, and starts it.</summary>
public sealed class PlayButton : Component, IPlayButtonView, IScreenElement
{
    private readonly Subscriptions _subscriptions = new();
    private readonly LevelDifficultyPlayButtonView _look;
    private readonly PlayButtonRewardMultiplierController _multiplier;
    private readonly PlayButtonFrameViewController _frame;
    private readonly PlayButtonDifficultyTextController _difficultyText;
    private readonly PlayButtonLevelTextController _levelText;
    private readonly PlayButtonBackgroundViewController _background;
    private readonly Element _qiroMasterParticles = Sparkles();

    private Container _container = null!;
    private IRewardMultiplierService _rewardMultiplier = null!;
    private ILevelDifficultyDataService _difficulty = null!;
    private LevelProgressService _levels = null!;
    private PlayButtonLogic? _logic;

    public PlayButton()
    {
        Button = new("", OnPlayButtonDown) { Name = "Play" };
        _look = new(Button);
        _background = new(Button);
        _frame = new(_look);
        _difficultyText = new(new(Button));
        _levelText = new(Button);
        _multiplier = new(Button);
        Button.Content = [_qiroMasterParticles, this];
    }

    /// <summary>What a template places.</summary>
    public BigButton Button { get; }

    /// <summary>False for the button of an event's pop-up.</summary>
    public bool IsOnLobby { get; init; } = true;

    /// <summary>Whether double rewards are shown on it.</summary>
    public bool UseMultipliers { get => _multiplier.UseMultipliers; init => _multiplier.UseMultipliers = value; }

    private static bool HasJoinedLeague => PlayButtonLogic.League.HasJoined();

    /// <summary>Does what the lobby's button does, for the other things there that start the next level.</summary>
    public static void Play()
    {
        SignalBus.Get<LevelStartHomeClickedSignal>().Invoke();
        QiroApplication.RootContainer.Create<PlayButtonLogic>(GameState.NORMALSEQUENCE).OnPlayAction(inLobby: true);
    }

    [Inject]
    public void Inject(Container container, IRewardMultiplierService rewardMultiplier, ILevelDifficultyDataService difficulty, LevelProgressService levels) =>
        (_container, _rewardMultiplier, _difficulty, _levels) = (container, rewardMultiplier, difficulty, levels);

    public void Activate() => Activate(GameState.NORMALSEQUENCE, PlayButtonOpenLocation.Lobby);

    public void Activate(GameState willOpenGameState, PlayButtonOpenLocation playButtonOpenLocation)
    {
        Button.Active = true;
        _logic = _container.Create<PlayButtonLogic>(willOpenGameState);
        _subscriptions.Clear();
        _subscriptions
            .On<QiroMasterPlayerProgressUpdatedSignal>(UpdateViewState)
            .On<RefreshPlayButtonUISignal>(UpdateViewState)
            .On<UpdatePlayButtonUISignal>(UpdateViewState)
            .On<MultiplierRewardClaimedSignal>(UpdateViewState)
            .On<ExpertLevelFallbackTriggeredSignal>(UpdateViewState)
            .On<EnterEGTSignal>(UpdateViewState);
        UpdateViewState();
        OnAlphaIsOne();
    }

    public void Deactivate() => _subscriptions.Clear();

    public void OnPlayButtonDown()
    {
        SignalBus.Get<LevelStartHomeClickedSignal>().Invoke();
        _logic?.OnPlayAction(IsOnLobby);
        if (!IsOnLobby)
        {
            _container.Resolve<LiveEventAnalyticsService>().SendSpecialEventPopupClickedStat(
                _container.Resolve<IWinStreakService>().CreateOnlineSpecialEventStat("play", "defaultTheme"), "Info");
        }
    }

    /// <summary>Does nothing before the button is activated.</summary>
    public void UpdateViewState()
    {
        if (_logic?.GetDisplayType() is not { } displayType)
            return;

        var difficulty = _difficulty.GetLevelDifficultyForProgress();
        var isDoubled = PreBoosterPopUpUIStateCalculator.ShouldShowRewardMultiplier(difficulty, _rewardMultiplier.TryGetRemainingSeconds(out _));
        _multiplier.UpdateMultipliersView(displayType, isDoubled, isTimeBaseBonusLevel: false);
        if (_levels.IsNextLevelBonus())
        {
            _levelText.ShowBonusLevel(_levels.PlayerProgress);
            _difficultyText.UpdatePlayButtonDifficultyText(difficulty, isTimeBaseBonusLevel: true);
            _look.ShowBonusLevel();
            return;
        }

        _frame.UpdatePlayButtonFrameView(difficulty, isTimeBaseBonusLevel: false);
        _levelText.UpdatePlayButtonLevelText(displayType);
        _difficultyText.UpdatePlayButtonDifficultyText(difficulty, isTimeBaseBonusLevel: false);
        _background.UpdatePlayButtonBackgroundView(isTimeBaseBonusLevel: false);
    }

    public void MakeButtonInteractable() => (Button.Interactable, Button.CatchesTaps) = (true, true);

    public void MakeButtonUninteractable() => (Button.Interactable, Button.CatchesTaps) = (false, false);

    /// <summary>Lets it be pressed while the screen around it takes no input.</summary>
    public void ShouldIgnoreParentGroups(bool ignore) => Button.IgnoresParentGroups = ignore;

    public void OnAlphaIsZero() => _qiroMasterParticles.Active = false;

    public void OnAlphaIsOne() => _qiroMasterParticles.Active = IsOnLobby && HasJoinedLeague;

    protected override void OnDestroy() => Deactivate();

    private static Slot Sparkles()
    {
        var sparkles = new Slot("League sparkles") { Inset = default, Active = false };
        foreach (var (index, (x, y, size)) in new (float, float, float)[] { (-290, 80, 70), (270, -70, 56), (-220, -90, 44), (200, 104, 48) }.Index())
        {
            var sparkle = Marks.Sparkle(x, y, size);
            var twinkle = new Scenario { _ => sparkle.ScaleTo(0.3f, 0.6f + index * 0.15f).Ease(Ease.InOutSine).Loops(2, LoopKind.Yoyo).Unscaled() };
            (twinkle.PlayOnStart, twinkle.AutoPlayMode) = (true, ScenarioAutoPlayMode.Enable);
            (twinkle.LoopScenario, twinkle.StopOnDisable, twinkle.UncancelTokenOnPlay) = (true, true, true);
            sparkle.Add(twinkle);
            sparkles.Add(sparkle);
        }

        return sparkles;
    }
}

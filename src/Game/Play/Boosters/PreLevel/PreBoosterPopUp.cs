using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelEnd.Ladder;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Shows the level that comes next and lets the player choose what to take along.</summary>
public sealed class PreBoosterPopUp : PopUp
{
    public const string Name = "PreBoosterPopUp";

    private readonly Subscriptions _subscriptions = new();
    private readonly Label _title = new() { Style = Lettering.Title, Color = Palette.Caption };
    private readonly Row _preboosters = new(26, "Preboosters") { Padding = new(0, 0, 0, 12) };
    private readonly LevelWinStreakViewController _streak = new();
    private readonly LevelWinStreakInfoPopUp _streakInfo = new();
    private readonly PreBoosterPopUpLabel _label = new();
    private readonly ExpertLevelHeaderView _expertHeader = new();
    private readonly BigButton _play;

    private PreboostersController _controller = null!;
    private ILevelWinStreakService _winStreak = null!;
    private GameStateManager _levels = null!;
    private IConfigDefaultsService _toggles = null!;
    private IExpertLevelsService _expertLevels = null!;

    public PreBoosterPopUp() => _play = new("-", OnPlayButtonDown) { Name = "PlayLevel" };

    private PreBoosterPopUpArguments Arguments => (PreBoosterPopUpArguments)LastScreenArguments!;

    // Something else has started a level meanwhile.
    private bool ShouldCloseForActiveLevel =>
        _levels.LevelState == LevelState.InLevel && _toggles.GetToggle("prebooster_block_play_when_level_started", true);

    [Inject]
    public void Inject(
        PreboostersController controller, ILevelWinStreakService winStreak, GameStateManager levels, IConfigDefaultsService toggles, IExpertLevelsService expertLevels) =>
        (_controller, _winStreak, _levels, _toggles, _expertLevels) = (controller, winStreak, levels, toggles, expertLevels);

    public override string GetName() => Name;

    public override void OnLoad()
    {
        base.OnLoad();
        GetBelow<Dim>()!.Clicked += OnBackgroundButtonDown;
        _streak.Clicked += ShowStreakInfo;
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        SignalBus.Get<PreLevelVisibilityStatusChangedSignal>().Invoke(true);
        ServiceLocator.Get<LevelDifficultyStatSender>()!.SendPreBoosterPopUpOpened();
        _subscriptions.On(SignalBus.Get<RefreshPlayButtonUISignal>(), UpdateLabel);
        ServiceLocator.Get<IAdsManager>()?.HideBanner();
        _controller.ClearSelection();
        _play.Text = Text.Of(Arguments.Location == PreBoosterPopUpLocation.FailScreen ? "RESTART" : "PLAY");
        ShowHeader();
        ShowExpertHeader();
        UpdateLabel();
        ShowPreboosters();
    }

    /// <summary>Home, for who has lost the level; back to where the player was, for everybody else.</summary>
    public override void OnCloseButtonDown()
    {
        _controller.ClearSelection();
        if (Arguments.Location != PreBoosterPopUpLocation.FailScreen || ShouldCloseForActiveLevel)
        {
            base.OnCloseButtonDown();
            return;
        }

        new QuitLevelCommand().Execute();
        new ReturnToLobbyCommand(Arguments.ButtonLocation, LevelState.LevelCancelled).Execute();
    }

    protected override void OnClosing()
    {
        SignalBus.Get<PreLevelVisibilityStatusChangedSignal>().Invoke(false);
        _subscriptions.Clear();
    }

    private void OnPlayButtonDown()
    {
        if (ShouldCloseForActiveLevel)
            OnCloseButtonDown();
        else if (ServiceLocator.Get<EnsureLevelExistsHandler>()!.EnsureLevelExist(Arguments.WillOpenGameState, EnsureLevelExistsHandler.HandlingMissingLevelsDefault))
            new PreBoosterPlayOrRestartOrContinueCommand(Arguments.Location, Arguments.WillOpenGameState, Arguments.ButtonLocation, Arguments.IsFromContinue).Execute();
    }

    private void OnBackgroundButtonDown()
    {
        if (Arguments.Location != PreBoosterPopUpLocation.FailScreen)
            OnCloseButtonDown();
    }

    private void ShowHeader()
    {
        var header = GetBelow<Panel>()!.Headline!;
        header.Text = LevelName.Current;
        header.Tone = PreBoosterPopUpUIStateCalculator.CalculatePreBoosterHeaderState(
            Arguments.WillOpenGameState, ServiceLocator.Get<IQiroMasterProgressService>()?.HasJoined() == true, Difficulty) switch
        {
            PreBoosterHeaderState.Hard => Tone.Orange,
            PreBoosterHeaderState.EGT => Tone.Violet,
            _ => Tone.Red,
        };
    }

    private void ShowExpertHeader()
    {
        var level = _expertLevels.GetCurrentProgress();
        if (_expertLevels.ShouldShowFallbackAnimation(level))
        {
            _expertLevels.MarkFallbackAsDone();
            _expertHeader.PlayFallbackAnimationAsync(_expertLevels.GetAllAttemptRewards()).Forget();
        }
        else if (_expertLevels.IsExpertLevel(level))
        {
            _expertHeader.ActivateAsync(_expertLevels.GetCurrentAttemptNumber(), _expertLevels.GetAllAttemptRewards()).Forget();
            _subscriptions.On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), OnTutorialDisplayed);
            SignalBus.Get<ExpertLevelPreLevelScreenOpenedSignal>().Invoke(level);
        }
        else
        {
            _expertHeader.DeactivateAsync().Forget();
        }
    }

    private void OnTutorialDisplayed(string tutorialId)
    {
        if (tutorialId == ExpertLevelConst.TutorialId)
            _expertHeader.PointAtInfoButton();
    }

    private void ShowPreboosters()
    {
        _preboosters.DestroyChildren();
        _title.Text = Text.Of(_controller.Handlers.Any(handler => handler.State is FreeState) ? "PREBOOSTER_NEW" : "PICK_YOUR_BOOSTERS");
        foreach (var handler in _controller.Handlers)
            _preboosters.Add(new PreboosterView(handler, _controller));
        _streak.TryActivate(_winStreak, isRestartScreen: Arguments.Location == PreBoosterPopUpLocation.FailScreen);
    }

    private void ShowStreakInfo()
    {
        if (_winStreak.GetFeatureUnlockedState())
            _streakInfo.ShowInfoPopup();
    }

    private void UpdateLabel() => _label.Activate(Arguments.WillOpenGameState, Difficulty);

    private static LevelDifficulty Difficulty => ServiceLocator.Get<ILevelDifficultyService>()!.GetLevelDifficultyForProgress();

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new PreBoosterPopUp();
        var root = MessageLayout.BuildWithScenery(
            popUp, Name, "-", popUp.OnCloseButtonDown, "headers/valley", [popUp._expertHeader, popUp._title, popUp._preboosters, popUp._streak, popUp._label, popUp._play]);
        root.Add(popUp._streakInfo);
        return root;
    }
}

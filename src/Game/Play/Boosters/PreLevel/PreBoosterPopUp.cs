using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Events.League;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel.Buttons;
using Oravine.Game.Play.Boosters.PreLevel.SideViews;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelEnd.Ladder;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Play.Levels.Progression;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Shows the level that comes next and lets the player choose what to take along.</summary>
public sealed partial class PreBoosterPopUp : PopUp
{
    public const string Name = "PreBoosterPopUp";

    // What sells a helper needs a moment to come up; a tap on the play button must not get in before it.
    private const double PurchaseSeconds = 0.5;

    private readonly Subscriptions _subscriptions = new();
    private readonly PreboostersController _preboosters = new();
    private readonly PreLevelBottomBanner _bottomBanner = new(Name);
    private readonly ExpertLevelHeaderView _expertHeader = new();
    private readonly LevelWinStreakInfoPopUp _streakInfo = new();
    private readonly PreLevelSideViews _sideViews = new();
    private readonly PreBoosterPlayView _playView;
    private readonly DailyPuzzlePlayButton _playDay = new();

    private PreBoosterLevelView _levelView = null!;
    private PreBoosterPopUpHeaderController _header = null!;
    private PreBoosterPopUpLabelController _label = null!;
    private PreBoosterPopUpContentController _content = null!;
    private Services _with = null!;
    private double _preboosterIconClickedTime = double.NegativeInfinity;

    private PreBoosterPopUp() => _playView = new(new("-", OnPlayButtonDown) { Name = "PlayLevel" });

    /// <summary>What it was opened with last.</summary>
    public PreBoosterPopUpArguments Arguments => (PreBoosterPopUpArguments)LastScreenArguments!;

    // Something else has started a level meanwhile.
    private bool ShouldCloseForActiveLevel =>
        _with.Game.LevelState == LevelState.InLevel && _with.Toggles.GetToggle("prebooster_block_play_when_level_started", true);

    [Inject]
    public void Inject(Container container) => _with = container.Create<Services>();

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        var arguments = (PreBoosterPopUpArguments)screenArguments!;
        var gameState = arguments.WillOpenGameState;
        var hasJoinedLeague = _with.LeagueProgress.HasJoined();
        SignalBus.Get<PreLevelVisibilityStatusChangedSignal>().Invoke(true);
        _subscriptions.Clear();
        _subscriptions
            .On<RefreshPlayButtonUISignal>(() => _label.Activate(gameState))
            .On<UpdatePlayButtonUISignal>(() => _label.Activate(gameState))
            .On<PreboosterPurchaseIconClicked>(() => _preboosterIconClickedTime = Stage.Clock.UnscaledTime);
        base.Activate(arguments);

        _label.Activate(gameState);
        _header.Activate(gameState, hasJoinedLeague);
        _playView.Activate(arguments.Location);
        ActivateDay(PayForAttemptCommand.CostsTicket(gameState));
        _levelView.Activate(hasJoinedLeague);
        _content.Activate(_with.WinStreak, arguments);
        _sideViews.Activate(
            arguments, arguments.CurrentGameState, GetCrowns(gameState, hasJoinedLeague),
            hasClock: gameState == GameState.NORMALSEQUENCE && !hasJoinedLeague && _with.Levels.GetCurrentLevel().Duration > 0,
            hasStreakOfItsOwn: !_content.AreAllContentsClosed());
        _with.Ads.HideBanner();
        if (gameState != GameState.DAILYQUEST || !_with.Toggles.GetToggle("new_daily_puzzle", false))
            _with.DifficultyStats.SendPreBoosterPopUpOpened();
        _preboosters.OnActivate(gameState);
        Announce(gameState);
        GetBelow<ISuperBoosterBannerView>(inactive: true)?.Initialize(_with.Difficulty.GetLevelDifficultyForProgress(), hasJoinedLeague);

        // The same pop-up may have stood before an expert level.
        if (gameState == GameState.DAILYQUEST)
        {
            HideExpertHeader().Forget();
            return;
        }

        _bottomBanner.UpdatePreLevelBottomContainer().Forget();
        UpdateExpertHeader().Forget();
        TryTutorials();
    }

    public void OnPlayButtonDown()
    {
        if (ShouldCloseForActiveLevel)
        {
            OnCloseButtonDown();
            return;
        }

        if (PreLevelExits.IsHeldUp || Stage.Clock.UnscaledTime - _preboosterIconClickedTime <= PurchaseSeconds)
            return;
        if (_with.LevelExists.EnsureLevelExist(Arguments.WillOpenGameState, EnsureLevelExistsHandler.HandlingMissingLevelsDefault))
            new PreBoosterPlayOrRestartOrContinueCommand(Arguments.Location, Arguments.WillOpenGameState, Arguments.ButtonLocation, Arguments.IsFromContinue).Execute();
    }

    /// <summary>Home, for who has lost the level; back to where the player was, for everybody else.</summary>
    public override void OnCloseButtonDown()
    {
        _preboosters.ClearSelection();
        if (Arguments.Location != PreBoosterPopUpLocation.FailScreen || ShouldCloseForActiveLevel)
            base.OnCloseButtonDown();
        else
            PreLevelExits.GoHome(Arguments.ButtonLocation);
        SignalBus.Get<DailyPuzzleRetryScreenClickSignal>().Invoke(new(DailyPuzzleViewClickType.X, default));
    }

    public void OnBackgroundButtonDown()
    {
        if (Arguments.Location == PreBoosterPopUpLocation.FailScreen)
            return;
        _preboosters.ClearSelection();
        base.OnCloseButtonDown();
    }

    public void OnInfoClick()
    {
        if (_with.WinStreak.GetFeatureUnlockedState() && _with.WinStreak.MaxSteps is 3 or 5)
            _streakInfo.ShowInfoPopup();
    }

    protected override void OnClosing()
    {
        SignalBus.Get<PreLevelVisibilityStatusChangedSignal>().Invoke(false);
        _subscriptions.Clear();
        _preboosters.OnDeactivate();
        _bottomBanner.Clear();
        _streakInfo.Active = false;
    }

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }

    /// <summary>A puzzle that costs a ticket has a button of its own, which asks for that.</summary>
    private void ActivateDay(bool costsTicket)
    {
        (_playView.Button.Active, _playDay.Button.Active) = (!costsTicket, costsTicket);
        if (!costsTicket)
            return;
        var isLost = Arguments.Location == PreBoosterPopUpLocation.FailScreen;
        _playDay.Initialize(openedFromFailLevel: isLost);

        // The calendar may have chosen another day while this one was played.
        _playDay.UpdateDate(isLost ? _with.DailyPuzzles.PlayedDay : _with.DailyPuzzles.CurrentSelectedDay);
    }

    private CrownContentModelView GetCrowns(GameState gameState, bool hasJoinedLeague) => hasJoinedLeague && gameState == GameState.NORMALSEQUENCE
        ? _with.League.GetCrownContentViewModel(GameSettingsData.IsCrownMultiplierActive, _with.Attempts.GetLevelAttemptNumber())
        : default;

    private void Announce(GameState gameState)
    {
        SignalBus.Get<PreBoosterPopUpOpenedSignal>().Invoke(gameState);
        try
        {
            SignalBus.Get<PreLevelPopupImpressionSignal>().Invoke(gameState, _bottomBanner.GetRacePreLevelAnalytics());
        }
        catch (Exception e)
        {
            _with.Logger.Error($"Error during sending PreLevelPopupImpressionSignal {e}", Name);
        }

        _with.PromotionOrder.TryAddPopupToList(this);
    }

    private void TryTutorials()
    {
        _with.SuperBoosterTutorial.TryTriggerTutorialAction(TutorialIdMap.SuperBoosterInfo, priority: 9999);
        foreach (var kind in PreboosterConfig.Kinds)
        {
            if (_with.PreBoosterTutorials.TryTriggerTutorialAction(PreBoosterTutorialFlowService.IdOf(kind), priority: 10000))
                break;
        }

        _with.WinStreakTutorial.TryTriggerTutorialAction(TutorialIdMap.LevelWinStreak, priority: 9998);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var (popUp, streak, label) = (new PreBoosterPopUp(), new LevelWinStreakViewController(), new PreBoosterPopUpLabelView());
        var root = MessageLayout.BuildWithScenery(
            popUp, Name, "-", popUp.OnCloseButtonDown, PreBoosterPopUpHeaderBackgroundAsset.Default.Scenery,
            [
                popUp._expertHeader, popUp._preboosters.Element, streak, popUp._sideViews.WinStreak, new SuperBoosterBannerView().Element, label,
                popUp._playView.Button, popUp._playDay.Button, popUp._bottomBanner.Build(),
            ]);
        var ribbon = root.GetBelow<Panel>()!.Headline!;
        (popUp._levelView, popUp._content) = (new(ribbon), new(streak));
        root.GetBelow<SceneryHeader>()!.Content = popUp._sideViews.OnScenery;
        root.Content = [popUp._sideViews, popUp._header = new(new(ribbon, root.GetBelow<SceneryHeader>()!)), popUp._label = new(label), popUp._streakInfo];
        streak.Clicked += popUp.OnInfoClick;
        root.GetBelow<Dim>()!.Clicked += popUp.OnBackgroundButtonDown;
        return root;
    }

    private sealed record Services(
        GameStateManager Game,
        IConfigDefaultsService Toggles,
        ILevelDifficultyService Difficulty,
        LevelDifficultyStatSender DifficultyStats,
        IExpertLevelsService ExpertLevels,
        ILevelWinStreakService WinStreak,
        QiroMasterService League,
        IQiroMasterProgressService LeagueProgress,
        ILevelAttemptNumberService Attempts,
        LevelProgressService Levels,
        IDailyPuzzleController DailyPuzzles,
        EnsureLevelExistsHandler LevelExists,
        IAdsManager Ads,
        TutorialFlowController<SuperBoosterTutorialFlowService> SuperBoosterTutorial,
        TutorialFlowController<PreBoosterTutorialFlowService> PreBoosterTutorials,
        LevelWinStreakTutorialFlowController WinStreakTutorial,
        IPromotionPopupOrderController PromotionOrder,
        ILogger Logger);
}

/*
 * Carries a daily level from its start through fail, revive and win on top of LevelManager.
 * SetLevelProperty takes the level of the chosen day from the calendar, OnLevelInitialize starts
 * its board and the advert timer, and the later hooks pause or resume that timer. A win settles
 * the rewards and closes the attempt at once, while the win screen waits for the board to play
 * out. InjectDaily has to run before any level, since the other methods use its fields unchecked.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Plays the level of a day: it has a board of its own, adverts, perhaps a countdown, and a win counts for the calendar.</summary>
public abstract class DailyLevelManager : LevelManager, IUpdate
{
    private const int TryCounts = 100;

    private LevelBoards _boards = null!;
    private DailyWinRewards _rewards = null!;
    private AdsManager _ads = null!;
    private ITimeBaseLevelViewProvider _views = null!;
    /// <summary>
    /// Null until the first OnLevelInitialize and again after LevelCompleted, so Update does
    /// nothing then.
    /// </summary>
    private InGameAdsController? _inGameAdsController;

    protected IDailyPuzzleController Calendar { get; private set; } = null!;

    protected override LevelKind Kind => LevelKind.Daily;

    protected override string PlayScreenName => DailyQuestPlayScreen.Name;

    [Inject]
    public void InjectDaily(IDailyPuzzleController calendar, LevelBoards boards, DailyWinRewards rewards, AdsManager ads, ITimeBaseLevelViewProvider views) =>
        (Calendar, _boards, _rewards, _ads, _views) = (calendar, boards, rewards, ads, views);

    public void Update() => _inGameAdsController?.CustomUpdate();

    public override void LevelInitialize(LevelEntranceDetails details)
    {
        LevelAnalyticsService.Instance.SendLevelInitializationStarted(details.gameState);
        base.LevelInitialize(details);
        if (LevelController.HasCountdown)
            _views.GetTimerView()?.PlayIntroScenario();
    }

    public override void LevelRestart(LevelEntranceDetails details)
    {
        new PayForAttemptCommand().Execute();
        base.LevelRestart(details);
    }

    public override void LevelCompleted()
    {
        _inGameAdsController = null;
        base.LevelCompleted();
    }

    protected override void SetLevelProperty(LevelEntranceDetails details)
    {
        var day = Calendar.CurrentSelectedDay;
        // A day without a level stops here with its number in the message, before a property
        // without a level can be made.
        var level = Calendar.GetQuest(day).levelModel ?? throw new InvalidDataException($"There is no level configuration for day {day.Day}.");
        details.levelProperty = new(level, isDailyQuiz: true, Dice.Int(0, TryCounts));
    }

    protected override void OnLevelInitialize(LevelEntranceDetails details)
    {
        var layout = _boards.GetCurrent(details.gameState);
        LevelHistoryData.AddToLevelHistory(details);
        Board.Start(layout, details);
        TimedLevels.PrepareLevel(null);
        // Made anew for each initialization, so the advert time of the level before isn't carried
        // on.
        _inGameAdsController = new(() => _ads.ShowInter(ignoreConditions: true));
        _inGameAdsController.StartTimer();
    }

    protected override void OnLevelRestart(LevelEntranceDetails details)
    {
        Stats.OnLevelRestart();
        EventManager.InvokeLevelRestartEvent(details);
        // The call is virtual: in DailyPuzzleLevelManager a restart thereby also saves the day,
        // starts an attempt and tells "start" again.
        LevelInitialize(details);
        LevelStart(details);
    }

    protected override void OnLevelFailed(LevelLostEventParams lost)
    {
        // Only paused and not dropped, because OnReviveLevel starts the same controller again.
        _inGameAdsController?.PauseTimer();
        base.OnLevelFailed(lost);
    }

    protected override void OnReviveLevel(FailReason failReason)
    {
        _inGameAdsController?.StartTimer();
        base.OnReviveLevel(failReason);
    }

    protected override void OnAttemptLost() => _inGameAdsController?.PauseTimer();

    protected override void OnLevelWin(LevelWinParams won)
    {
        // Paused first, so that no advert comes due while the board still plays out after the win.
        _inGameAdsController?.PauseTimer();
        LevelController.OnBeforeLevelWon();
        Stats.PreLevelWon();
        Attempts.SendAttemptSucceedLevel(score: 1);
        ReportResult(LevelResultKind.Win);
        SignalBus.Get<LevelConcludedSignal>().Invoke();
        EventManager.InvokeLevelWonEvent(won);
        // Settled before the attempt is closed and before the signal to replicate, which so goes
        // out with the rewards already in place. The result is kept for the win screen.
        var arguments = _rewards.Settle();
        CloseWonAttempt(won);
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        // Not awaited: the rewards are settled and the signals sent by now, so whatever cuts the
        // celebration short costs only the win screen.
        Celebrate(arguments).Forget();
    }

    private async Task Celebrate(DailyQuestScreenArguments arguments)
    {
        // When PlayOut gives false the animation isn't even begun, and a false from either ends
        // here with the open screens left as they are.
        if (!await Board.PlayOut() || !await Board.PlayOutAnimation())
            return;
        Screens.CloseAllScreens();
        Screens.OpenScreen(DailyQuestWinScreen.Name, arguments);
    }
}

/// <summary>The daily level that costs lives, and of whose attempts the backend hears nothing.</summary>
public sealed class QuestLevelManager : DailyLevelManager;

/// <summary>The daily level that costs tickets.</summary>
public sealed class DailyPuzzleLevelManager : DailyLevelManager
{
    public override void LevelInitialize(LevelEntranceDetails details)
    {
        // Goes first: if it throws, as for a day without a level, no day is saved, no attempt
        // started and nothing told.
        base.LevelInitialize(details);
        BlueHeartsSystemData.SaveLastDay(Calendar.CurrentSelectedDay);
        Attempts.StartAttempt();
        Tell("start");
    }

    protected override void OnLevelFailed(LevelLostEventParams lost)
    {
        Tell("fail");
        base.OnLevelFailed(lost);
    }

    protected override void OnLevelCancelled(LevelCancelParams cancelled)
    {
        base.OnLevelCancelled(cancelled);
        // A cancelled attempt is told with the same word as a failed one, so listeners can't tell
        // them apart by it.
        Tell("fail");
    }

    private static void Tell(string step) => SignalBus.Get<DailyPuzzleLevelFlowSignal>().Invoke(step);
}

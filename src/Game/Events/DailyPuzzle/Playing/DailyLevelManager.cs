using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>Plays the level of a day: it has a board of its own, adverts, perhaps a countdown, and a win counts for the calendar.</summary>
public abstract class DailyLevelManager : LevelManager, IUpdate
{
    private LevelBoards _boards = null!;
    private DailyLevels _levels = null!;
    private AdsManager _ads = null!;
    private ITimeBaseLevelViewProvider _views = null!;
    private InGameAdsController? _inGameAdsController;

    protected override LevelKind Kind => LevelKind.Daily;

    protected override string PlayScreenName => DailyQuestPlayScreen.Name;

    /// <summary>The day that is played.</summary>
    protected DateTime Day => Calendar.PlayedDay;

    protected IDailyPuzzleController Calendar { get; private set; } = null!;

    [Inject]
    public void InjectDaily(IDailyPuzzleController calendar, LevelBoards boards, DailyLevels levels, AdsManager ads, ITimeBaseLevelViewProvider views) =>
        (Calendar, _boards, _levels, _ads, _views) = (calendar, boards, levels, ads, views);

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

    protected override void SetLevelProperty(LevelEntranceDetails details) =>
        details.levelProperty = _levels.GetLevel(Day) ?? throw new InvalidDataException($"There is no level configuration for day {Day.Day}.");

    protected override void OnLevelInitialize(LevelEntranceDetails details)
    {
        var layout = _boards.GetCurrent(details.gameState);
        LevelHistoryData.AddToLevelHistory(details);
        Board.Start(layout, details);
        TimedLevels.PrepareLevel(null);
        _inGameAdsController = new(() => _ads.ShowInter(ignoreConditions: true));
        _inGameAdsController.StartTimer();
    }

    protected override void OnLevelRestart(LevelEntranceDetails details)
    {
        Stats.OnLevelRestart();
        EventManager.InvokeLevelRestartEvent(details);
        LevelInitialize(details);
        LevelStart(details);
    }

    protected override void OnLevelFailed(LevelLostEventParams lost)
    {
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
        _inGameAdsController?.PauseTimer();
        LevelController.OnBeforeLevelWon();
        Stats.PreLevelWon();
        Attempts.SendAttemptSucceedLevel(score: 1);
        ReportResult(LevelResultKind.Win);
        SignalBus.Get<LevelConcludedSignal>().Invoke();
        EventManager.InvokeLevelWonEvent(won);
        PayDay();
        QuestData.CompleteDailyChallenge(Day);
        CloseWonAttempt(won);
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        Celebrate().Forget();
    }

    /// <summary>Gives the player what the day brings. It is shown only after that.</summary>
    protected abstract void PayDay();

    protected abstract Task ShowWin();

    private async Task Celebrate()
    {
        if (!await Board.PlayOut() || !await Board.PlayOutAnimation())
            return;
        Screens.CloseAllScreens();
        await ShowWin();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Plays the level of a day: it has a board of its own, adverts, perhaps a countdown, and a win counts for the calendar.</summary>
public abstract class DailyLevelManager : LevelManager, ITickable
{
    private LevelBoards _boards = null!;
    private DailyWinRewards _rewards = null!;
    private AdsManager _ads = null!;
    private ITimeBaseLevelViewProvider _views = null!;
    private InGameAdsController? _inGameAdsController;
    private DailyCountdown? _countdown;

    protected IDailyPuzzleController Calendar { get; private set; } = null!;

    protected override LevelKind Kind => LevelKind.Daily;

    [Inject]
    public void InjectDaily(IDailyPuzzleController calendar, LevelBoards boards, DailyWinRewards rewards, AdsManager ads, ITimeBaseLevelViewProvider views) =>
        (Calendar, _boards, _rewards, _ads, _views) = (calendar, boards, rewards, ads, views);

    public void Tick() => _inGameAdsController?.CustomUpdate();

    public override void LevelRestart(LevelEntranceDetails details)
    {
        new PayForAttemptCommand().Execute();
        base.LevelRestart(details);
    }

    public override void LevelCompleted()
    {
        StopClocks();
        base.LevelCompleted();
    }

    protected override void OnLevelInitialize(LevelEntranceDetails details)
    {
        StopClocks();
        var level = Calendar.GetQuest(Calendar.CurrentSelectedDay).levelModel!;
        var layout = _boards.GetCurrent(details.gameState);
        LifeSystemData.ClaimPassedTime();
        LevelHistoryData.AddToLevelHistory(details);
        Board.Start(layout, details);
        TimedLevels.PrepareLevel(null);

        _inGameAdsController = new(() => _ads.ShowInter(ignoreConditions: true));
        _inGameAdsController.StartTimer();
        if (!QuestData.IsTimer() || level.duration <= 0)
            return;
        _countdown = DailyCountdown.Begin(level.duration);
        _views.GetTimerView()?.PlayIntroScenario();
    }

    protected override void OnLevelFailed(LevelLostEventParams lost)
    {
        _inGameAdsController?.PauseTimer();
        _countdown?.Timer.LevelFail(lost);
        base.OnLevelFailed(lost);
    }

    protected override void OnReviveLevel(FailReason failReason)
    {
        _inGameAdsController?.StartTimer();
        _countdown?.Timer.LevelRevive(new(failReason));
        base.OnReviveLevel(failReason);
    }

    protected override (string Screen, ScreenArguments Arguments) OnLevelWin(LevelWinParams won)
    {
        StopClocks();
        Stats.PreLevelWon();
        Attempts.SendAttemptSucceedLevel(score: 1);
        var arguments = _rewards.Settle();
        AnnounceWin(won);
        Stats.OnNewEngineLevelWon();
        return (DailyQuestWinScreen.Name, arguments);
    }

    protected override void OnLevelCancelled() => StopClocks();

    private void StopClocks()
    {
        _countdown?.End();
        (_inGameAdsController, _countdown) = (null, null);
    }
}

/// <summary>The daily level that costs lives, and of whose attempts the backend hears nothing.</summary>
public sealed class QuestLevelManager : DailyLevelManager;

/// <summary>The daily level that costs tickets.</summary>
public sealed class DailyPuzzleLevelManager : DailyLevelManager
{
    protected override void OnLevelInitialize(LevelEntranceDetails details)
    {
        base.OnLevelInitialize(details);
        BlueHeartsSystemData.SaveLastDay(Calendar.CurrentSelectedDay);
        Attempts.StartAttempt();
        Tell("start");
    }

    protected override void OnLevelFailed(LevelLostEventParams lost)
    {
        Tell("fail");
        base.OnLevelFailed(lost);
    }

    protected override void OnLevelCancelled()
    {
        base.OnLevelCancelled();
        Tell("fail");
    }

    private static void Tell(string step) => SignalBus.Get<DailyPuzzleLevelFlowSignal>().Invoke(step);
}

using Oravine.Game.Base.Analytics.FrameRate;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Marketing;
using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;

using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.GameStats;

// The steps of an attempt. A report that fails is logged and never holds up the level.
public sealed partial class GameStatsManager
{
    private const int LastTutorialProgress = 10;
    private const int LastProgressWithStat = 100;
    private const int DailyEntriesReported = 10;

    private FpsCalculator _fpsCalculator = null!;
    private IConfigDefaultsService _toggles = null!;
    private Lazy<IDailyPuzzleAnalytics> _dailyPuzzle = null!;
    private Lazy<ILevelEventReporter> _levelEvents = null!;
    private Lazy<ILevelRecoveryModeStateProvider> _recovery = null!;
    private Lazy<IGoldenTileCounts> _goldenTiles = null!;
    private bool _didFailEventSend;

    private string DailyQuestDate => GameState == GameState.DAILYQUEST ? _dailyPuzzle.Value.PlayedDay.GetDateString() : "";

    private float CollectedGoldenTilePercentage => _goldenTiles.Value switch
    {
        { IsGoldenTileQuestActive: false } => -1,
        { InLevelGoldenTileCount: <= 0 } => 0,
        var tiles => (float)tiles.CollectedGoldenTileCount / tiles.InLevelGoldenTileCount,
    };

    [Inject]
    public void InjectLevels(
        FpsCalculator fpsCalculator,
        IConfigDefaultsService toggles,
        Lazy<IDailyPuzzleAnalytics> dailyPuzzle,
        Lazy<ILevelEventReporter> levelEvents,
        Lazy<ILevelRecoveryModeStateProvider> recovery,
        Lazy<IGoldenTileCounts> goldenTiles)
    {
        (_fpsCalculator, _toggles, _dailyPuzzle) = (fpsCalculator, toggles, dailyPuzzle);
        (_levelEvents, _recovery, _goldenTiles) = (levelEvents, recovery, goldenTiles);
    }

    /// <summary>Whether the win of a level is a milestone that campaigns are measured by.</summary>
    public static bool IsReportedLevel(int level) => level switch
    {
        <= 12 => true,
        <= 100 => level % 5 == 0,
        <= 1000 => level % 20 == 0,
        <= 1400 => level % 200 == 0,
        <= 3000 => level % 50 == 0,
        <= 5000 => level % 100 == 0,
        _ => false,
    };

    public void OnLevelStart(LevelEntranceDetails details) => GuardUnlessFinding(details.gameState, () =>
    {
        _didFailEventSend = false;
        var isDaily = details.gameState == GameState.DAILYQUEST;
        if (isDaily)
        {
            MarketingAnalyticsService.Instance.SendDailyPuzzleStarted();
            new StatSender("daily_puzzle", Front).AddExtraStat("level", Player.Progress + 1).Send();
        }

        LogLevelEvent(LevelStatus.Start);
        if (!_recovery.Value.IsSnapshotLoaded)
            SendLevelEvent(LevelStatus.Start);
        if (isDaily && !_toggles.GetToggle("new_daily_puzzle", false))
            Guard(CountDailyEntry);
        LogLevelResource();
        GameMetricsTrackService.Instance.TrackClientLevelMetric("start");
        new LevelTypeSendStatCommand(Front).Execute();
    });

    public void OnLevelRestart() => GuardUnlessFinding(GameState, () =>
    {
        LogLevelEvent(LevelStatus.Restart);
        SendLevelEvent(LevelStatus.Restart);
        _fpsCalculator.ResetFps();
        LogLevelResource();
    });

    /// <summary>The level is won, and the progress has not moved on yet.</summary>
    public void PreLevelWon() => Guard(() => SendLevelEvent(LevelStatus.Success));

    public void OnLevelWon() => OnNewEngineLevelWon();

    public void OnNewEngineLevelWon() => Guard(() =>
    {
        LogLevelWon(Player.Progress);
        LogLevelEvent(LevelStatus.Success);
        _fpsCalculator.ResetFps();
        GameMetricsTrackService.Instance.TrackClientLevelMetric("win");
        new LevelTypeSendStatCommand(Front).Execute();
    });

    /// <param name="isRewarded">A video has paid for it.</param>
    public void OnLevelRevived(FailReason failReason, bool isRewarded = false) => GuardUnlessFinding(GameState, () =>
    {
        _didFailEventSend = false;
        var status = GetStatusForLevelRevive(failReason, isRewarded);
        LogLevelEvent(status);
        SendLevelEvent(status);
    });

    /// <param name="levelState">How the level stood when it was left.</param>
    public void OnLevelCancelled(LevelState levelState) => GuardUnlessFinding(GameState, () =>
    {
        LogLevelEvent(LevelStatus.Fail);
        if (!_didFailEventSend)
        {
            if (levelState == LevelState.LevelCancelled)
                SendLevelEvent(LevelStatus.Quit);
            SendLevelEvent(LevelStatus.Fail);
            _didFailEventSend = true;
        }

        new LevelTypeSendStatCommand(Front).Execute();
        _fpsCalculator.ResetFps();
    });

    public void OnFailScreenButtonSelection(ButtonType buttonType, string content) =>
        LogWithStats("fail_screen_button_chose", new() { ["buttonType"] = $"{buttonType}", ["content"] = content });

    public void OnAreYouSureScreenButtonSelection(ButtonType buttonType, string content) =>
        LogWithStats("areyousure_screen_button_chose", new() { ["buttonType"] = $"{buttonType}", ["content"] = content });

    private static void Guard(Action report)
    {
        try
        {
            report();
        }
        catch (Exception error)
        {
            CoreLogger.LogException(error);
        }
    }

    // The daily puzzle in which something is to be found reports its attempts itself.
    private void GuardUnlessFinding(GameState state, Action report)
    {
        if (state != GameState.DAILYQUEST || !_dailyPuzzle.Value.IsFindingQuilloAlgo)
            Guard(report);
    }

    private LevelStatus GetStatusForLevelRevive(FailReason failReason, bool isRewarded) =>
        (failReason, isRewarded && _toggles.GetToggle("level_event_rewarded_status", false)) switch
        {
            (FailReason.BOMB, true) => LevelStatus.RewardedUndoBomb,
            (FailReason.BOMB, false) => LevelStatus.UndoBomb,
            (FailReason.TIMESISUP or FailReason.STACKOVERSHOOT, true) => LevelStatus.RewardedContinue,
            _ => LevelStatus.Continue,
        };

    private void LogLevelEvent(LevelStatus status)
    {
        var values = new Dictionary<string, object?> { ["GameState"] = $"{GameState}" };
        if (status != LevelStatus.Restart)
            values["DailyQuestDate"] = DailyQuestDate;
        if (status is LevelStatus.Restart or LevelStatus.Success or LevelStatus.Fail)
            values["CollectedGoldenTilePercentage"] = CollectedGoldenTilePercentage;
        values["InAppCount"] = LevelStatsTracker.InAppCount;
        Player.AddLevelEventStat(values);
        LifeSystemData.Instance.AddStat(values);
        AddGroups(values, GameStatsGroup.WinStreak, GameStatsGroup.BoosterUsage, GameStatsGroup.RoundProgress);
        Front.LogLevelEvent(Player.Progress, GetBoardIds(), status, values);
    }

    private void SendLevelEvent(LevelStatus status)
    {
        var extra = new Dictionary<string, object?> { ["game_state"] = $"{GameState}" };
        if (status != LevelStatus.Restart)
            extra["daily_quest_date"] = DailyQuestDate;
        _levelEvents.Value.SendLevelEventStat(status, extra);
    }

    private void LogLevelResource()
    {
        var values = new Dictionary<string, object?>();
        AddStat(values);
        Player.AddProgressStat(values);
        AddGroups(values, GameStatsGroup.RoundProgress);
        Front.LogGenericEventWithParams("level_resource", values);
    }

    private void CountDailyEntry()
    {
        var count = ++QuestData.DailyEnterCount;
        Front.LogInstallDateRelatedEvents("daily_level_", VLMAnalytics.DailyQuestCountSpan, count);
        if (!Player.IsInFirstDay() || count > DailyEntriesReported)
            return;

        LogWithStats($"daily_level_{count}", new() { ["DailyQuestDate"] = DailyQuestDate });
        Front.LogSocialEvent($"daily_level_{count}");
    }

    private void LogLevelWon(int progress)
    {
        var marketing = MarketingAnalyticsService.Instance;
        if (GameState == GameState.DAILYQUEST)
        {
            marketing.SendDailyPuzzleWin();
            new StatSender("daily_puzzle_win", Front).AddExtraStat("level", progress + 1).Send();
        }

        if (GameState != GameState.NORMALSEQUENCE)
            return;

        if (progress == LastTutorialProgress)
        {
            marketing.SendFTUEComplete();
            new StatSender("ftue_complete", Front).Send();
            AppLovinAnalyticsService.Instance.SendTutorialComplete();
        }

        if (IsReportedLevel(progress))
        {
            marketing.SendLevelComplete(progress);
            if (progress <= LastProgressWithStat)
                new StatSender($"level_{progress}_complete", Front).Send();
        }

        AppLovinAnalyticsService.Instance.SendLevelComplete(progress);
    }
}

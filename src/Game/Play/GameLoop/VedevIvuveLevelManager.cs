using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Balancing;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Plays the levels that follow one another: each win leads on to the next one.</summary>
public sealed class VedevIvuveLevelManager(
    LevelBoards boards,
    LevelWinRewards rewards,
    ILevelAttemptNumberService attemptNumbers,
    ILevelWinStreakService winStreak,
    IGeneralLevelWinStreakService generalWinStreak,
    IRewardMultiplierService multiplier,
    ILevelRecoveryModeStateProvider recovery,
    IAppCycleAnalyticsService analytics,
    Container container) : LevelManager
{
    private readonly DefaultOnLevelWinComponent _onLevelWinComponent = new();

    protected override LevelKind Kind => LevelKind.Normal;

    /// <summary>The blockers of the attempt's last deadlock, as analytics call them; none without one.</summary>
    public string? GetBlockerDeadlockSource() => Board.LastDeadlock?.AllBlockerSources is { Count: > 0 } sources
        ? string.Join(',', sources.Select(EnumToText.DeadlockSourceToText).OfType<string>().Distinct().Order(StringComparer.Ordinal))
        : null;

    /// <summary>The blocker for which the level stands failed.</summary>
    public BlockerType? GetSelectedBlockerType() =>
        LevelState == LevelState.LevelFailed && Game.LastFailReason is >= FailReason.ICE and var reason ? (BlockerType)(reason - FailReason.QUIT) : null;

    public int? GetBlockingBlockersCount() => Board.LastDeadlock?.BlockingBlockersCount;

    public override void LevelCompleted()
    {
        multiplier.EndLevel();
        base.LevelCompleted();
    }

    protected override void OnLevelInitialize(LevelEntranceDetails details)
    {
        SignalBus.Get<LevelPreAttemptSignal>().Invoke();
        multiplier.StartLevel();
        RefreshBalancingReport();
        var layout = boards.GetCurrent(details.gameState);
        LifeSystemData.ClaimPassedTime();
        // A restored attempt was entered and counted before the program ended.
        if (!recovery.IsSnapshotLoaded)
        {
            LevelHistoryData.AddToLevelHistory(details);
            PlayerData.LevelStartCount++;
            attemptNumbers.IncreaseLevelAttemptNumber();
        }

        winStreak.InitialProgress = winStreak.GetCurrentStep();
        generalWinStreak.InitialProgress = generalWinStreak.GetGeneralLevelWinStreak();
        Board.Start(layout, details);
        TimedLevels.PrepareLevel(boards.GetCurrentTime());
        Attempts.StartAttempt();
    }

    // Coins, cups, difficulty and the reports belong to the level that was won; where the win screen leads, to the next.
    protected override (string Screen, ScreenArguments Arguments) OnLevelWin(LevelWinParams won)
    {
        generalWinStreak.IncrementStep();
        PlayerData.TotalScore++;
        new LevelWinStreakProgressUpdateCommand(winStreak, LevelWinStreakStates.LevelWin).Execute();
        analytics.SaveDefaultLevelAnalytics();
        Stats.PreLevelWon();
        var earnings = rewards.PreLevelWin();
        Attempts.SendAttemptSucceedLevel(score: 1);

        attemptNumbers.ResetLevelAttemptNumber();
        _onLevelWinComponent.IncreaseProgress();
        AnnounceWin(won);
        var arguments = rewards.OnLevelWin(earnings);
        winStreak.ValidateActiveStatusOnProgressUpdated();
        multiplier.EndLevel();
        Stats.OnLevelWon();
        RefreshBalancingReport();
        SignalBus.Get<LevelWonSignal>().Invoke();
        return (_onLevelWinComponent.GetNameOfWinScreen(), arguments);
    }

    protected override void OnLevelCancelled()
    {
        generalWinStreak.ResetProgress();
        new LevelWinStreakProgressUpdateCommand(winStreak, LevelWinStreakStates.LevelLose).Execute();
        RefreshBalancingReport();
    }

    private void RefreshBalancingReport() => container.Create<UpdateDlbAnalyticsDataCommand>().Execute();
}

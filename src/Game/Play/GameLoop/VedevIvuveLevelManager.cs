using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Attempts;
using Oravine.Game.Play.Levels.Balancing;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Shooting;
using Oravine.Game.Puzzle.View;
using Oravine.Game.Puzzle.View.Screen;

namespace Oravine.Game.Play.GameLoop;

/// <summary>
/// One attempt at a level after the other: starts the board, hears how it ends, and settles what that costs and brings
/// before anything is shown of it.
/// </summary>
public sealed class VedevIvuveLevelManager(
    IVedevIvuveController puzzle, BoardClock clock, IReadOnlyList<ILevelMode> modes, BulletFlights bullets, LevelScenery scenery, PlayOnUsage playOns,
    GameStateManager gameState, ITimeBaseLevelService timedLevels, IRewardMultiplierService multiplier,
    GameStatsManager stats, IAppCycleAnalyticsService analytics, ILevelAttemptController attempts, ILevelRecoveryModeStateProvider recovery,
    LevelBoards boards, Container container) : IDisposable
{
    private const float LastBlockSeconds = 0.25f;
    private const float FailSeconds = 0.7f;

    private readonly Subscriptions _subscriptions = new();
    private ILevelMode _mode = null!;
    private bool _isListening;
    private bool _isDeadlock;
    private int _attempt;

    public LevelState LevelState { get; private set; } = LevelState.LevelCancelled;

    /// <summary>What playing on grants when the time is up.</summary>
    public int MoreSeconds => timedLevels.GetOutOfTimeData(playOns.GetPlayOnOutOfTimeUsage()).timeInSeconds;

    private static ScreenManager? Screens => UIContainer.Instance?.ScreenManager;

    private static PlayScreen? PlayScreen => Screens?.GetScreen(VedevIvuvePlayScreen.Name) as PlayScreen;

    public void LevelInitialize(LevelEntranceDetails details)
    {
        _mode = modes.First(mode => mode.GameState == details.gameState);
        var isNormal = details.gameState == GameState.NORMALSEQUENCE;
        if (isNormal)
        {
            SignalBus.Get<LevelPreAttemptSignal>().Invoke();
            multiplier.StartLevel();
            RefreshBalancingReport();
        }

        _attempt++;
        (_isDeadlock, gameState.LastFailReason, LevelState) = (false, null, LevelState.InLevel);
        playOns.Clear();
        SignalBus.Get<LevelStartSignal>().Invoke();
        var layout = _mode.GetBoard();
        LifeSystemData.ClaimPassedTime();
        // A restored attempt was entered and counted before the program ended.
        if (!recovery.IsSnapshotLoaded)
            LevelHistoryData.AddToLevelHistory(details);
        if (isNormal && !recovery.IsSnapshotLoaded)
        {
            PlayerData.LevelStartCount++;
            LevelOptionsData.IncreaseLevelAttemptNumber();
        }

        StopListening();
        puzzle.StartLevel(layout, PlayerData.Progress, details.playFtueMoveInAnimation);
        timedLevels.PrepareLevel(isNormal ? boards.GetCurrentTime() : null);
        // The puzzle's levels have one board.
        EventManager.InvokeBoardCreated(boardIndex: 0, boardCount: 1);
        Listen();
        attempts.StartAttempt();
        SignalBus.Get<LevelAttemptStartedSignal>().Invoke();
        EventManager.InvokeLevelInitialized();
        stats.OnLevelStart(details);
    }

    public void LevelFail(LevelLostEventParams lost)
    {
        if (LevelState != LevelState.InLevel)
            return;
        (LevelState, gameState.LastFailReason) = (LevelState.LevelFailed, lost.failReason);
        SignalBus.Get<VedevIvuveLevelFailedSignal>().Invoke();
        PlayScreen?.LevelFail(lost);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.Fail, lost.animationDelay);
        if (!TriggerAreYouSurePopupCommand.Create().TryShowPopup(TriggerAreYouSurePopupCommand.ReasonOf(lost.failReason)))
            Screens?.OpenScreen(PlayOnScreenLifeSystem.Name, new PlayOnScreenArguments(lost));
    }

    /// <summary>The attempt goes on where it failed. What it costs was paid before.</summary>
    /// <param name="isPaid">Makes the next time dearer.</param>
    /// <param name="moreSeconds">What it grants when the time is up.</param>
    public void LevelRevive(bool isPaid, int moreSeconds)
    {
        if (LevelState != LevelState.LevelFailed)
            return;
        var reason = gameState.LastFailReason ?? FailReason.STACKOVERSHOOT;
        if (isPaid)
            playOns.Count(outOfTime: reason == FailReason.TIMESISUP);
        if (reason == FailReason.TIMESISUP)
            SignalBus.Get<TimeBaseLevelOutOfTimeReviveSignal>().Invoke(moreSeconds);
        else if (_isDeadlock)
            SignalBus.Get<VedevIvuveDeadlockPlayOnActivatedSignal>().Invoke();
        else
            SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Invoke();
        (_isDeadlock, LevelState) = (false, LevelState.InLevel);
        SignalBus.Get<LevelReviveSignal>().Invoke();
        stats.OnLevelRevived(reason, isRewarded: !isPaid);
        PlayScreen?.LevelRevive(reason);
    }

    /// <summary>The player leaves the level. The life that it costs was taken before. The board stands until the curtain hides it.</summary>
    public void LevelCancel(LevelCancelParams cancelled)
    {
        _attempt++;
        ReportLoss();
        if (LevelState == LevelState.InLevel)
            gameState.LastFailReason = FailReason.QUIT;
        if (LevelState != LevelState.LevelWon)
        {
            LevelState = LevelState.LevelCancelled;
            if (LevelHistoryData.GetLastLevelHistory().levelState == LevelState.InLevel)
                LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelCancelled);
            SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        }

        StopListening();
    }

    /// <summary>Another try at the same level.</summary>
    public void LevelRestart(LevelEntranceDetails details)
    {
        ReportLoss();
        if (LevelState != LevelState.LevelWon)
            stats.OnLevelRestart();
        if (LevelHistoryData.GetLastLevelHistory().levelState == LevelState.InLevel)
            LevelHistoryData.SetLevelStateOfLastLevelHistory(LevelState.LevelFailed);
        SignalBus.Get<LevelAttemptOverSignal>().Invoke();
        LevelInitialize(details);
    }

    /// <summary>Takes the board away, between two levels.</summary>
    public void EndLevel()
    {
        multiplier.EndLevel();
        StopListening();
        puzzle.DeinitializeLevel();
    }

    public void Dispose() => StopListening();

    private void OnAllCellsCleared()
    {
        // The last bullet may land in the very moment in which the level was lost.
        if (LevelState == LevelState.LevelFailed)
        {
            Screens?.CloseScreen(PlayOnScreenLifeSystem.Name);
            SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();
        }

        if (LevelState is LevelState.InLevel or LevelState.LevelFailed)
            Win().Forget();
    }

    private async Task Win()
    {
        var attempt = _attempt;
        LevelState = LevelState.LevelWon;
        KeepCelebrating();
        Screens?.BlocksRaycasts(VedevIvuvePlayScreen.Name);
        analytics.SaveDefaultLevelAnalytics();
        stats.PreLevelWon();
        attempts.SendAttemptSucceedLevel(score: 1);
        var (screen, won) = _mode.Settle();
        stats.OnLevelWon();
        RefreshBalancingReport();
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();

        await bullets.WaitForAllBulletsToCompleteAsync();
        await Wait.Seconds(LastBlockSeconds);
        if (attempt == _attempt && scenery.LevelView is { } level)
            await level.PlayOutAnimation();

        // The player left the level meanwhile.
        if (attempt != _attempt)
            return;
        Screens?.CloseAllScreens();
        Screens?.OpenScreen(screen, won);
    }

    private void ReportLoss()
    {
        if (LevelState is not (LevelState.InLevel or LevelState.LevelFailed))
            return;
        stats.OnLevelCancelled(LevelState == LevelState.InLevel ? LevelState.LevelCancelled : LevelState.LevelFailed);
        attempts.SendAttemptGivenUp();
        RefreshBalancingReport();
    }

    private void RefreshBalancingReport() => container.Create<UpdateDlbAnalyticsDataCommand>().Execute();

    private void OnHolderFull(int machineId) => LevelFail(new(FailReason.STACKOVERSHOOT, FailSeconds));

    private void OnTimeIsUp() => LevelFail(new(FailReason.TIMESISUP, FailSeconds));

    private void OnBlockerDeadlock(VedevIvuveBlockerDeadlockPayload deadlock)
    {
        if (LevelState != LevelState.InLevel)
            return;
        _isDeadlock = true;
        // The blockers' reasons follow the others in the same order.
        LevelFail(new(deadlock.SelectedBlockerType == BlockerType.None
            ? FailReason.STACKOVERSHOOT
            : (FailReason)((int)deadlock.SelectedBlockerType + (int)FailReason.QUIT), FailSeconds));
    }

    /// <summary>A shooter that returns to a full holder after the win must not freeze the celebration.</summary>
    private void KeepCelebrating()
    {
        if (LevelState != LevelState.LevelWon)
            return;
        foreach (var reason in (VedevIvuvePauseReason[])[VedevIvuvePauseReason.OutOfSpace, VedevIvuvePauseReason.BlockerDeadlock])
            if (clock.Has(reason))
                clock.RemoveReason(reason);
    }

    private void Listen()
    {
        _isListening = true;
        clock.ReasonsChanged += KeepCelebrating;
        _subscriptions.On(SignalBus.Get<VedevIvuveAllCellsClearedSignal>(), OnAllCellsCleared);
        _subscriptions.On(SignalBus.Get<VedevIvuveHolderFullSignal>(), OnHolderFull);
        _subscriptions.On(SignalBus.Get<TimeBaseLevelTimeIsUpSignal>(), OnTimeIsUp);
        _subscriptions.On(SignalBus.Get<VedevIvuveBlockerDeadlockSignal>(), OnBlockerDeadlock);
        _subscriptions.On(SignalBus.Get<GameRestartSignal>(), EndLevel);
    }

    private void StopListening()
    {
        if (!_isListening)
            return;
        _isListening = false;
        clock.ReasonsChanged -= KeepCelebrating;
        _subscriptions.Clear();
    }
}

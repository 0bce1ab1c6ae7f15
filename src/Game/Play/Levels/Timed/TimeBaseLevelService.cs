using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Levels that are played against the clock.</summary>
public interface ITimeBaseLevelService
{
    /// <summary>Sets the clock of the level that begins. It runs from the player's first tap on; null is a level without one.</summary>
    void PrepareLevel(TimeBaseLevelConfigData? config);
}

/// <summary>What a snapshot holds of a level's time.</summary>
public enum TimeBaseLevelRecoveryState
{
    FullRecovery = 0,
    RecoveryWithoutTimeBaseLevel = 1,
    NoRecovery = 2,
}

public sealed class TimeBaseLevelService(
    ITimeBaseLevelActivationProvider activation,
    ITimeBaseLevelDataController data,
    ITimeBaseLevelTimerController timer,
    ITimeBaseLevelPauseController pause,
    ITimeBaseLevelViewProvider views,
    ILevelRecoveryModeStateProvider recovery,
    IVedevIvuveController puzzle,
    BoardClock board,
    IGameStateManager gameState) : ITimeBaseLevelService, IService
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _input = new();

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<VedevIvuveBoardClickedSignal>(), _ => SignalBus.Get<TimeBaseLevelInputDetectedSignal>().Invoke())
            .On<TriggerLevelWinSignal>(timer.FreezeTimer)
            .On<LevelAttemptClosedSignal>(OnAttemptOver)
            .On<PlayScreenDeactivatedSignal>(Clear);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _input.Clear();
        return Task.CompletedTask;
    }

    public void PrepareLevel(TimeBaseLevelConfigData? config)
    {
        Clear();
        if (config == null || gameState.GameState == GameState.DAILYQUEST)
            return;

        // With a board that begins anew its time does, too.
        var (levelConfig, remainingTime, _) = puzzle.IsContinued && FindSavedTime(out var saved) == TimeBaseLevelRecoveryState.FullRecovery ? Continue(saved!) : Begin(config);
        data.SetCurrentLevelConfig(levelConfig);
        activation.ActivateTimeBaseLevel();
        timer.Initialize(remainingTime);
        views.GetTimerView()?.PlayIntroScenario();
        // A level that was left lost shows its offer to play on, and one without any time left its end.
        if (FindSavedTime(out _) == TimeBaseLevelRecoveryState.FullRecovery && !board.Has(VedevIvuvePauseReason.LevelFailed))
        {
            if (remainingTime > TimeBaseLevelConst.TimeBaseLevelTimerTolerance)
                pause.ActivatePausePopUp(force: true);
            else
                _input.On<LevelStartSignal>(StartTimerFlow);
        }

        _input.On<TimeBaseLevelInputDetectedSignal>(StartTimerFlow);
    }

    // Almost a second more than asked for, so that the full time is seen for as long as every other number.
    // On a copy: the listed time is the same for every attempt.
    private static TimeBaseLevelRecoveryData Begin(TimeBaseLevelConfigData config) => new(
        config with { Duration = config.Duration + 1, EndTimeIndication = config.EndTimeIndication + 1 },
        config.Duration + 1 - TimeBaseLevelConst.TimeBaseLevelTimerTolerance);

    // The board may have been played a little longer than its last snapshot knows. Before the first tap that costs no time.
    private TimeBaseLevelRecoveryData Continue(TimeBaseLevelRecoveryData saved) => saved.IsUntouched
        ? saved
        : saved with { RemainingTime = MathF.Max(saved.RemainingTime - MathF.Max(board.Movement.Time - saved.BoardTime, 0), 0) };

    private TimeBaseLevelRecoveryState FindSavedTime(out TimeBaseLevelRecoveryData? saved)
    {
        if (recovery.TryLoadGameStateData(TimeBaseLevelConst.TimeBaseLevelRecoveryDomain, out saved) && saved.LevelConfig != null)
            return TimeBaseLevelRecoveryState.FullRecovery;

        return recovery.IsSnapshotLoaded ? TimeBaseLevelRecoveryState.RecoveryWithoutTimeBaseLevel : TimeBaseLevelRecoveryState.NoRecovery;
    }

    private void StartTimerFlow()
    {
        if (activation.IsTimeBaseLevelFlowStarted)
            return;

        SignalBus.Get<TimeBaseLevelTimeStartedSignal>().Invoke("player_clicked");
        activation.IsTimeBaseLevelFlowStarted = true;
        timer.StartLevel();
    }

    // What the clock shows stays to be seen with the board.
    private void OnAttemptOver()
    {
        _input.Clear();
        activation.DeactivateTimeBaseLevel();
        timer.FreezeTimer();
    }

    private void Clear()
    {
        _input.Clear();
        activation.Clear();
        timer.Deinitialize();
        data.ClearData();
        pause.DeactivatePausePopUp();
    }
}

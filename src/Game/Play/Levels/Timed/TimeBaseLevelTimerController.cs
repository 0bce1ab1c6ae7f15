using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>The clock of a timed level.</summary>
public interface ITimeBaseLevelTimerController
{
    /// <summary>True while the clock has been started and nothing holds it up.</summary>
    BindableProperty<bool> IsTimerActive { get; }

    void Initialize(float totalSeconds);

    /// <param name="duration">How long the clock takes to count the time up.</param>
    void AddTime(float addedTime, float duration);

    void StartLevel();

    /// <summary>No time passes or runs out until each call has its <see cref="ReleaseFreeze"/>.</summary>
    void FreezeTimer();

    void ReleaseFreeze();

    void Deinitialize();
}

/// <summary>Stands still while something lies over the level, in a lesson that holds the shooters up, and once the level plays itself to its end.</summary>
public sealed class TimeBaseLevelTimerController(
    ITimeBaseLevelDataController data, ITimeBaseLevelViewProvider views, ILevelRaycastDetectorController cover, BoardClock board, IVedevIvuveController puzzle)
    : ITimeBaseLevelTimerController, ITickable
{
    private const float FastAlertSeconds = 5;

    private readonly BindableProperty<TimeSpan> _timer = new();
    private TimeBaseLevelTimerView? _timerView;
    private int _freezingReasonCounter;
    private bool _levelStarted;
    private bool _isPaused;
    private bool _timeIsUp;

    public BindableProperty<bool> IsTimerActive { get; } = new();

    public void Initialize(float totalSeconds)
    {
        data.SetRemainingTime(totalSeconds);
        _freezingReasonCounter = 0;
        ShowSeconds();
        _timerView = views.GetTimerView();
        _timerView?.BindTimer(_timer);
    }

    public void AddTime(float addedTime, float duration)
    {
        if (addedTime == 0)
            return;

        data.IncreaseRemainingTime(addedTime);
        AskForSnapshot();
        data.ApplyRemainingTimeToView(duration);
        ShowSeconds();
        _timeIsUp = false;
    }

    public void StartLevel()
    {
        (_levelStarted, _timeIsUp) = (true, false);
        SetPaused(false);
    }

    public void FreezeTimer()
    {
        _freezingReasonCounter++;
        StopBeating();
    }

    public void ReleaseFreeze() => _freezingReasonCounter = Math.Max(0, _freezingReasonCounter - 1);

    public void Deinitialize()
    {
        _timerView?.BindTimer(null);
        (_levelStarted, _timeIsUp, _timerView) = (false, false, null);
        SetPaused(false);
    }

    public void Tick()
    {
        if (!_levelStarted)
            return;

        if (cover.IsBlocked() || board.Has(VedevIvuvePauseReason.MovementSignal))
        {
            Pause();
            return;
        }

        SetPaused(false);
        if (_freezingReasonCounter > 0 || puzzle.CurrentLevelState is { IsInFastLoopAnimation.Value: true })
        {
            StopBeating();
            return;
        }

        data.DecreaseRemainingTimeView(Stage.Clock.Delta);
        if (ShowSeconds())
            AskForSnapshot();
        ShowStage(data.GetRemainingTimeView());

        // Not by what is shown: time that is still counting up has been paid for.
        if (_timeIsUp || data.GetRemainingTime() > TimeBaseLevelConst.TimeBaseLevelTimerTolerance)
            return;

        _timeIsUp = true;
        SignalBus.Get<TimeBaseLevelTimeIsUpSignal>().Invoke();
    }

    private static void AskForSnapshot() => SignalBus.Get<LevelRecoveryModeSaveTriggerSignal>().Invoke(true);

    private void Pause()
    {
        ShowSeconds();
        if (_isPaused)
            return;

        SetPaused(true);
        SignalBus.Get<TimeBaseLevelTimeStoppedSignal>().Invoke("pop_up_impression");
        StopBeating();
    }

    private void SetPaused(bool isPaused)
    {
        _isPaused = isPaused;
        if (IsTimerActive.Value != (_levelStarted && !isPaused))
            IsTimerActive.Value = !IsTimerActive.Value;
    }

    /// <returns>Whether the number has changed.</returns>
    private bool ShowSeconds()
    {
        var shown = TimeSpan.FromSeconds((int)data.GetRemainingTimeView());
        if (shown == _timer.Value)
            return false;

        _timer.Value = shown;
        return true;
    }

    private void StopBeating()
    {
        if (_timerView is { State: TimeBaseLevelTimerState.Alert or TimeBaseLevelTimerState.FastAlert })
            _timerView.PlayIdleAlert();
    }

    private void ShowStage(float seconds)
    {
        if (_timerView == null || data.GetCurrentLevelConfigData() is { DisableAlert: true })
            return;

        if (seconds > data.GetAlertDuration())
            _timerView.StopAlert();
        else if (seconds > FastAlertSeconds)
            _timerView.PlayAlertScenario();
        else if (seconds > 1)
            _timerView.PlayFastAlertScenario();
        else
            _timerView.PlayZeroAlert();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>The clock of a timed level. It stands still whenever the shooters do: under a pop-up, in a lesson, while a booster waits.</summary>
public sealed class TimeBaseLevelTimerController(BoardClock board, TimeBaseLevelViewProvider views) : ITickable
{
    // At or below it the time is up.
    private const float TimeBaseLevelTimerTolerance = 0.001f;

    // Almost a second more than asked for, so that the full time is seen for as long as every other number.
    private const float Start = 1 - TimeBaseLevelTimerTolerance;
    private const float FastAlertSeconds = 5;
    private const float CountUpSeconds = 0.8f;

    private Tween? _countingUp;
    private float _notShownYet;
    private bool _levelStarted;
    private bool _isFrozen;
    private bool _isPaused;
    private bool _timeIsUp;

    public TimeBaseLevelConfigData? Config { get; private set; }

    public float RemainingTime { get; private set; }

    /// <summary>The second that the player sees: time that was added counts up to its full length.</summary>
    private int Shown => (int)(RemainingTime - _notShownYet);

    public void Initialize(TimeBaseLevelConfigData config)
    {
        Deinitialize();
        Config = config;
        RemainingTime = config.Duration + Start;
        EventManager.InvokeTimerChanged(Shown);
        views.TimerView?.PlayIntroScenario();
    }

    /// <summary>Sets the time that a restored level had left. With none left it does not wait for a tap.</summary>
    public void Resume(float remainingTime)
    {
        if (Config == null)
            return;
        RemainingTime = remainingTime;
        EventManager.InvokeTimerChanged(Shown);
        if (remainingTime <= TimeBaseLevelTimerTolerance)
            StartLevel();
    }

    public void StartLevel() => (_levelStarted, _timeIsUp) = (true, false);

    /// <summary>The attempt is over: no time runs out any more.</summary>
    public void Freeze()
    {
        _isFrozen = true;
        StopBeating();
    }

    public void AddTime(int seconds)
    {
        if (Config == null || seconds == 0)
            return;
        RemainingTime = seconds + (_timeIsUp ? Start : RemainingTime);
        _timeIsUp = false;
        _countingUp?.Kill();
        _countingUp = Tween.To(_notShownYet + seconds, 0, CountUpSeconds, missing =>
        {
            _notShownYet = missing;
            EventManager.InvokeTimerChanged(Shown);
        }).Unscaled();
    }

    public void Deinitialize()
    {
        _countingUp?.Kill();
        (Config, RemainingTime, _notShownYet) = (null, 0, 0);
        (_levelStarted, _isFrozen, _isPaused, _timeIsUp) = (false, false, false, false);
    }

    public void Tick()
    {
        if (!_levelStarted)
            return;
        if (board.Movement.IsPaused)
        {
            Pause();
            return;
        }

        _isPaused = false;
        if (_isFrozen)
            return;
        var before = Shown;
        RemainingTime = Math.Max(0, RemainingTime - Stage.Clock.Delta);
        if (Shown != before)
        {
            EventManager.InvokeTimerChanged(Shown);
            SignalBus.Get<LevelRecoveryModeSaveTriggerSignal>().Invoke(true);
        }

        ShowStage();
        if (RemainingTime > TimeBaseLevelTimerTolerance || _timeIsUp)
            return;
        _timeIsUp = true;
        SignalBus.Get<TimeBaseLevelTimeIsUpSignal>().Invoke();
    }

    private void Pause()
    {
        if (_isPaused)
            return;
        _isPaused = true;
        StopBeating();
        SignalBus.Get<TimeBaseLevelTimeStoppedSignal>().Invoke("pop_up_impression");
    }

    private void StopBeating()
    {
        if (views.TimerView is { State: TimeBaseLevelTimerState.Alert or TimeBaseLevelTimerState.FastAlert } view)
            view.State = TimeBaseLevelTimerState.IdleAlert;
    }

    private void ShowStage()
    {
        if (Config!.DisableAlert || views.TimerView is not { } view)
            return;
        view.State = RemainingTime switch
        {
            _ when RemainingTime > Config.EndTimeIndication + Start => TimeBaseLevelTimerState.Idle,
            > FastAlertSeconds => TimeBaseLevelTimerState.Alert,
            > 1 => TimeBaseLevelTimerState.FastAlert,
            _ => TimeBaseLevelTimerState.ZeroAlert,
        };
    }
}

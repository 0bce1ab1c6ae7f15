using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>
/// Counts a daily puzzle against the time down by the wall clock. It tells the time left every frame, also when none is left:
/// whether the level is lost then is for the listeners to say.
/// </summary>
/// <param name="secondsPerRevive">What a revive grants when the time was up; asked at each revive.</param>
/// <param name="reportTime">Hears the seconds that the attempt has in all, and those that are left.</param>
public sealed class LevelTimer(Func<float> secondsPerRevive, Action<float, float>? reportTime = null)
    : Component, ILevelStateResponse, IUpdate
{
    private float _duration;
    private float _moreTime;
    private float _currentSeconds;
    private DateTime _lastMeasured;
    private bool _levelStarted;
    private bool _isStopped;

    public void Initialize(int duration)
    {
        _duration = _currentSeconds = duration;
        _lastMeasured = Stage.Clock.UtcNow;
    }

    public void StopTimer() => _isStopped = true;

    public void ResumeTimer() => _isStopped = false;

    /// <summary>Leaves five seconds, for whoever wants to see the time run out.</summary>
    public void CurrentSeconds5() => _currentSeconds = 5;

    public void LevelRestart(LevelEntranceDetails details) => _moreTime = 0;

    public void LevelInitialize(LevelEntranceDetails details)
    {
        _moreTime = 0;
        _lastMeasured = Stage.Clock.UtcNow;
        reportTime?.Invoke(_duration, 0);
        _levelStarted = true;
    }

    public void LevelStart(LevelEntranceDetails details)
    {
    }

    public void LevelFail(LevelLostEventParams lost) => BeforeLevelWon();

    public void LevelCancel(LevelCancelParams cancelled) => _levelStarted = false;

    public void LevelRevive(LevelReviveParams revived)
    {
        // The time on the fail screen doesn't count.
        _lastMeasured = Stage.Clock.UtcNow;
        if (_currentSeconds < 1 || revived.FailReason == FailReason.TIMESISUP)
        {
            _currentSeconds = secondsPerRevive();
            _moreTime += _currentSeconds;
        }

        ReportTime();
        _levelStarted = true;
    }

    public void BeforeLevelWon()
    {
        _levelStarted = false;
        ReportTime();
    }

    public void LevelWin(LevelWinParams won) => _levelStarted = false;

    public void LevelCompleted()
    {
    }

    public void Update()
    {
        if (!_levelStarted && !_isStopped)
            return;

        var now = Stage.Clock.UtcNow;
        var elapsed = (float)(now - _lastMeasured).TotalSeconds;
        _lastMeasured = now;
        if (_isStopped)
            return;

        // A clock that is set back must not give time.
        _currentSeconds = Math.Max(0, _currentSeconds - Math.Max(0, elapsed));
        EventManager.InvokeTimerChanged(_currentSeconds);
    }

    private void ReportTime() => reportTime?.Invoke(_moreTime + _duration, _currentSeconds);
}

using Oravine.Game.Base.Network;

namespace Oravine.Game.Interface.Screens.Timers;

/// <summary>Counts the timer on its object down to a date and tells its end once. Dates are those of the live events' clock.</summary>
/// <param name="shouldWriteFinished">Whether the end is written as a word, not as 00:00.</param>
public sealed class TimerEndDateTimeUpdater(bool shouldWriteFinished = true) : Component, IUpdate
{
    private TimerUI? _timer;
    private DateTime _endDateTime;
    private bool _isEndTold;

    public event Action? EndDateTimeTimeOutAction;

    public int RemainingSecondsToEndTime => (int)(_endDateTime - ServerClock.Current.LosAngeles).TotalSeconds;

    public void Initialize(DateTime endDateTime)
    {
        _endDateTime = endDateTime;
        _timer = Get<TimerUI>();
        _timer?.Activate();
        Update();
    }

    /// <summary>A later date after the end lets the timer run, and end, again.</summary>
    public void SetEndTime(DateTime endDateTime) => _endDateTime = endDateTime;

    public void Update()
    {
        if (_timer == null)
            return;
        var remaining = RemainingSecondsToEndTime;
        if (remaining >= 0)
        {
            _isEndTold = false;
            _timer.UpdateRemainingSeconds(remaining);
        }
        else if (!_isEndTold)
        {
            _isEndTold = true;
            _timer.Counter.Text = shouldWriteFinished ? Text.Of("FINISHED") : "00:00";
            EndDateTimeTimeOutAction?.Invoke();
        }
    }
}

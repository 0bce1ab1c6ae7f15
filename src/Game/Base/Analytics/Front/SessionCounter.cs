using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>Gives each start a session id, and another after every half hour of unbroken play.</summary>
public sealed class SessionCounter(Action increaseSessionNumber)
{
    private const double MaxSessionDurationSeconds = 1800;

    // An id holds the milliseconds since this day, above ten bits for its maker and twelve for a sequence number.
    private const int TimeShift = 22;
    private static readonly DateTime Epoch = new(2015, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    private double _windowStart = Stage.Clock.UnscaledTime;
    private bool _isInBackground;

    public long SessionId { get; private set; } = IdOfNow;

    private static long IdOfNow => (long)(Stage.Clock.UtcNow - Epoch).TotalMilliseconds << TimeShift;

    public void Check()
    {
        if (TryRollOver())
            SignalBus.Get<OnSessionChangedSignal>().Invoke();
    }

    public void OnApplicationResignOrPause()
    {
        TryRollOver();
        _isInBackground = true;
    }

    public void OnApplicationResume() => (_isInBackground, _windowStart) = (false, Stage.Clock.UnscaledTime);

    private bool TryRollOver()
    {
        if (_isInBackground || Stage.Clock.UnscaledTime - _windowStart < MaxSessionDurationSeconds)
            return false;

        increaseSessionNumber();
        SessionId = Math.Max(SessionId + 1, IdOfNow);
        _windowStart = Stage.Clock.UnscaledTime;
        return true;
    }
}

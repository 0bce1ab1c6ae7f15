using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>Gives each start a session id, and another after every half hour of unbroken play.</summary>
public sealed class SessionCounter
{
    private const double MaxSessionDurationSeconds = 1800;

    // An id holds the milliseconds since this day, above ten bits for its maker and twelve for a sequence number.
    private const int TimeShift = 22;
    private static readonly DateTime Epoch = new(2015, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    private readonly Action _increaseSessionNumber;
    private double _lastSessionSentTime;
    private double _timeSpentInBackground;
    private double? _inBackgroundSince;

    public SessionCounter(Action increaseSessionNumber)
    {
        _increaseSessionNumber = increaseSessionNumber;
        _lastSessionSentTime = TotalSeconds();
        GenerateNewSessionId();
    }

    public long SessionId { get; private set; }

    /// <summary>Ids rise, also when the clock is put back.</summary>
    public void GenerateNewSessionId() => SessionId = Math.Max(SessionId + 1, (long)(Stage.Clock.UtcNow - Epoch).TotalMilliseconds << TimeShift);

    /// <summary>The time in the foreground since the program's start.</summary>
    public double TotalSeconds() => (_inBackgroundSince ?? Stage.Clock.UnscaledTime) - _timeSpentInBackground;

    public void SetTimeSpentInBackground(double seconds) => _timeSpentInBackground += Math.Max(seconds, 0);

    public void Check() => Run();

    public void Run()
    {
        if (TryRollOver())
            SignalBus.Get<OnSessionChangedSignal>().Invoke();
    }

    public void OnApplicationResignOrPause()
    {
        TryRollOver();
        _inBackgroundSince ??= Stage.Clock.UnscaledTime;
        _lastSessionSentTime = TotalSeconds();
    }

    // Measured on the frames' own clock, which may or may not have stood still meanwhile.
    public void OnApplicationResume()
    {
        if (_inBackgroundSince is { } since)
            SetTimeSpentInBackground(Stage.Clock.UnscaledTime - since);
        _inBackgroundSince = null;
    }

    private bool TryRollOver()
    {
        if (TotalSeconds() - _lastSessionSentTime < MaxSessionDurationSeconds)
            return false;
        _increaseSessionNumber();
        GenerateNewSessionId();
        _lastSessionSentTime = TotalSeconds();
        return true;
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network;

/// <summary>
/// Estimates the server's time: the last that it sent, plus what has passed since on a clock that the player can't
/// set. Until the first answer it goes by the device.
/// </summary>
public sealed class ServerClock : ITimeProvider, IService
{
    // The year 3000, which leaves room for any span that is added to it.
    private const long LatestTime = 32_503_680_000;

    private static ServerClock? _current;

    private long _receivedTime;
    private TimeSpan _receivedAt;
    private bool _hasServerTime;
    private TimeSpan _runTime;
    private TimeSpan? _runningSince;

    static ServerClock() => Stage.Closed += () => _current = null;

    private ServerClock() => Apply(Stage.Clock.UtcNow.ToUnixTimeMilliseconds());

    /// <summary>The one clock, for code that nobody injects.</summary>
    public static ServerClock Current => _current ??= new ServerClock();

    public DateTime Now => Stage.Clock.LocalNow;

    public DateTime UtcNow => _hasServerTime ? DateTime.SpecifyKind(ServerTimeDate, DateTimeKind.Utc) : Stage.Clock.UtcNow;

    public DateTime LosAngeles => UtcNow.UtcToLosAngeles();

    public long ServerTimeInMilliseconds => _receivedTime + (long)(Stage.Clock.Steady - _receivedAt).TotalMilliseconds;

    public DateTime ServerTimeDate =>
        DateTime.SpecifyKind(DateTime.UnixEpoch.AddMilliseconds(ServerTimeInMilliseconds), DateTimeKind.Unspecified);

    public bool IsServerTimeKnown => _hasServerTime;

    public float AppRunTime => (float)(_runTime + (Stage.Clock.Steady - _runningSince ?? TimeSpan.Zero)).TotalSeconds;

    public long GetServerTimeStartOfDay(long offset) =>
        (long)(ServerTimeDate.Date - DateTime.UnixEpoch).TotalMilliseconds + offset;

    /// <summary>Takes a time from an answer of the server, in seconds since 1970. Answers may overtake one another, so only the first may go back.</summary>
    public void OnServerTimeUpdated(long serverTime)
    {
        if (serverTime is < 0 or > LatestTime)
        {
            CoreLogger.LogWarning($"The server's time {serverTime} is impossible", ErrorTags.Network);
            return;
        }

        var milliseconds = serverTime * 1000;
        if (_hasServerTime && milliseconds <= _receivedTime)
            return;

        _hasServerTime = true;
        Apply(milliseconds);
    }

    public Task InitializeAsync()
    {
        _runTime = TimeSpan.Zero;
        _runningSince = Stage.Clock.Steady;
        SignalBus.Get<OnApplicationPauseSignal>().Subscribe(OnPause);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        OnPause(true);
        SignalBus.Get<OnApplicationPauseSignal>().Unsubscribe(OnPause);
        return Task.CompletedTask;
    }

    private void OnPause(bool isPaused)
    {
        _runTime = TimeSpan.FromSeconds(AppRunTime);
        _runningSince = isPaused ? null : Stage.Clock.Steady;
    }

    private void Apply(long milliseconds)
    {
        _receivedTime = milliseconds;
        _receivedAt = Stage.Clock.Steady;
    }
}

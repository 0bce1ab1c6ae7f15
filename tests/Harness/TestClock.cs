namespace Oravine.Harness;

/// <summary>The backend's clock, which moves with the game's frames. Its timers are due by this clock too.</summary>
internal sealed class TestClock(DateTime start) : TimeProvider
{
    private readonly List<Timer> _timers = [];
    private long _ticks = start.Ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);

    public override long GetTimestamp() => Interlocked.Read(ref _ticks);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>A timer that has missed several turns takes one.</summary>
    public void Set(DateTime utc)
    {
        Interlocked.Exchange(ref _ticks, utc.Ticks);
        lock (_timers)
        {
            for (var i = _timers.Count - 1; i >= 0; i--)
                _timers[i].FireIfDue();
        }
    }

    private sealed class Timer(TestClock clock, Action callback) : ITimer
    {
        private long _due;
        private TimeSpan _period;

        public void FireIfDue()
        {
            if (clock.GetTimestamp() < _due)
                return;
            Change(_period > TimeSpan.Zero ? _period : Timeout.InfiniteTimeSpan, _period);
            ThreadPool.QueueUserWorkItem(_ => callback());
        }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock._timers)
            {
                (_due, _period) = (clock.GetTimestamp() + dueTime.Ticks, period);
                clock._timers.Remove(this);
                if (dueTime != Timeout.InfiniteTimeSpan)
                    clock._timers.Add(this);
            }

            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, TimeSpan.Zero);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}

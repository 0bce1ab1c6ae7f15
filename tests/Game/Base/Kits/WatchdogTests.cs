/*
 * Tests the watchdog that reports frames which take too long, without any real waiting.
 * HandTurnedTime captures the watchdog's timer callback, and the test calls it to pretend that a
 * period has passed. Periods with frames in between must stay silent; several periods inside one
 * Update must give one report. The test class is itself the listener that collects the reports.
 */
using Oravine.Game.Base.Kits.Watchdog;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class WatchdogTests : IDisposable, IANRListener
{
    private readonly HeadlessHost _host = new();
    private readonly HandTurnedTime _time = new();
    private readonly List<ANRError> _errors = [];

    public void Dispose() => _host.Dispose();

    void IANRListener.OnAppNotResponding(ANRError error)
    {
        _errors.Add(error);
        // Thrown after the error is stored: a failing listener must not keep the watchdog from
        // reporting the next hang.
        throw new InvalidOperationException("listener");
    }

    [Fact]
    public void Each_frame_that_takes_too_long_is_told_once_with_its_place()
    {
        using var watchdog = ANRWatchdog.StartWatchdog(3, this, _time);
        Assert.Equal(TimeSpan.FromSeconds(3), _time.Period);
        for (var i = 0; i < 5; i++)
        {
            _time.Turn();
            _host.Step();
        }

        Assert.Empty(_errors);

        for (var hangs = 1; hangs <= 2; hangs++)
        {
            // The sleeper lets five periods pass within one frame, yet the count may grow by only
            // one.
            Stage.Add(new SceneObject("Sleeper") { new Sleeper(_time) });
            _host.Run(0.1);
            Assert.Equal(hangs, _errors.Count);
        }

        Assert.Contains(nameof(Sleeper), _errors[0].ToException().ToString());
    }

    private sealed class Sleeper(HandTurnedTime time) : Component, IUpdate
    {
        public void Update()
        {
            for (var i = 0; i < 5; i++)
                time.Turn();
            // It hangs for a single frame; the rest of the 0.1 s runs normally, so the next
            // sleeper is a new hang.
            Enabled = false;
        }
    }

    /// <summary>Its timer fires when the test says that a period has passed.</summary>
    private sealed class HandTurnedTime : TimeProvider
    {
        /// <summary>
        /// Does nothing until the watchdog has created its timer, then runs the callback on the
        /// caller's thread.
        /// </summary>
        public Action Turn { get; private set; } = () => { };

        public TimeSpan Period { get; private set; }

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            (Turn, Period) = (() => callback(state), period);
            // Infinite times keep the real timer from firing, so only Turn drives the watchdog.
            return base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }
    }
}

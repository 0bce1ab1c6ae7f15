using System.Collections.Concurrent;
using System.Diagnostics;
using Oravine.Game.Base.Kits.Watchdog;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class WatchdogTests : IDisposable, IANRListener
{
    private readonly HeadlessHost _host = new();
    private readonly ConcurrentQueue<ANRError> _errors = [];

    public void Dispose() => _host.Dispose();

    void IANRListener.OnAppNotResponding(ANRError error)
    {
        _errors.Enqueue(error);
        throw new InvalidOperationException("listener");
    }

    [Fact]
    public void A_frame_that_takes_too_long_is_told_once_with_its_place()
    {
        using var watchdog = ANRWatchdog.StartWatchdog(0.15f, this);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 0.3;)
            _host.Step();
        Assert.Empty(_errors);

        Stage.Add(new SceneObject("Sleeper") { new Sleeper(_errors) });
        _host.Step();
        _host.Run(0.1);

        var error = Assert.Single(_errors);
        Assert.Contains(nameof(Sleeper), error.ToException().ToString());
    }

    // Sleeps on for a while after it was told of, so that a second report would come.
    private sealed class Sleeper(ConcurrentQueue<ANRError> errors) : Component, IUpdate
    {
        private bool _hasSlept;

        public void Update()
        {
            if (_hasSlept)
                return;
            _hasSlept = true;
            SpinWait.SpinUntil(() => !errors.IsEmpty, TimeSpan.FromSeconds(10));
            Thread.Sleep(300);
        }
    }
}

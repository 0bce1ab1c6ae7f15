/*
 * Tests the bus that turns game signals into named triggers, passes them to registered listeners
 * and reports them as metrics. Signals are fetched from the shared SignalBus and invoked; the
 * effects are then read from a listener's Heard list, the log and the recorded metrics. The bus is
 * initialized in the constructor and deinitialized in Dispose, before the host goes away.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Tests.Base.Kits;

public sealed class TriggerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly RecordingLogger _log = new();
    private readonly Counter _metrics = new();
    private readonly TriggersBus _bus;

    public TriggerTests()
    {
        _bus = new(_log, _metrics);
        _bus.InitializeAsync();
    }

    public void Dispose()
    {
        _bus.DeinitializeAsync();
        _host.Dispose();
    }

    [Fact]
    public void Listeners_hear_their_triggers_as_often_as_they_registered()
    {
        var (one, other) = (new Listener(), new Listener());
        // "ooc" fits no trigger, as case matters, and costs the one log line. With ListenToAll,
        // this listener is registered twice for OOC and for ClawButton, and once for BombButton.
        // One UnListen takes one registration from each, leaving ClawButton heard once and
        // BombButton not at all.
        _bus.Listen(one, ["OOC", "ooc", "ClawButton"]);
        _bus.ListenToAll(one);
        _bus.Listen(other, ["OOC"]);
        // The listener removes itself while the bus is still delivering, which must not disturb
        // the delivery to others.
        other.OnHeard = () => _bus.UnListen(other);
        SignalBus.Get<OutOfCoinsSignal>().Invoke();
        _bus.UnListen(one);
        SignalBus.Get<ClawButtonSignal>().Invoke();
        SignalBus.Get<BombPreBoosterButtonSignal>().Invoke();

        Assert.Equal(["OOC", "OOC", "ClawButton"], one.Heard);
        Assert.Equal(["OOC"], other.Heard);
        Assert.Contains("listen to trigger ooc but", Assert.Single(_log.Lines));
        // Metrics do not depend on listeners: BombButton is reported although nobody hears it by
        // then.
        Assert.Equal(["source OOC", "source ClawButton", "source BombButton"], _metrics.Sent);
    }

    [Fact]
    public void A_trigger_that_nobody_hears_is_announced()
    {
        // Games that other tests have left behind may announce it, too.
        var unheard = CountAnnouncements();
        _bus.Listen(new Listener(), [TriggersConst.OutOfEnergy]);
        // Only the difference counts: with a listener present, this test's bus falls silent and
        // the number drops by one.
        Assert.Equal(unheard - 1, CountAnnouncements());
        Assert.Equal(2, _metrics.Sent.Count);
    }

    private static int CountAnnouncements()
    {
        var count = 0;
        void Count() => count++;
        var energy = SignalBus.Get<OutOfEnergyTriggerSignal>();
        SignalBus.Get<NoListenersForTriggerSignal>().Subscribe(energy, Count);
        energy.Invoke();
        // Without this, the second count would also feed the first call's handler, and
        // subscriptions would pile up on the shared signal.
        SignalBus.Get<NoListenersForTriggerSignal>().Unsubscribe(energy, Count);
        return count;
    }

    private sealed class Listener : ITriggerListener
    {
        public List<string> Heard { get; } = [];

        public Action? OnHeard { get; set; }

        public void OnTriggerInvoked(string triggerName)
        {
            // Recorded before the callback, so a listener that removes itself still shows what it
            // heard.
            Heard.Add(triggerName);
            OnHeard?.Invoke();
        }
    }

    private sealed class Counter : IMetricsReporter
    {
        public List<string> Sent { get; } = [];

        public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) =>
            Sent.AddRange(dimensions.Select(dimension => $"{dimension.Name} {dimension.Value}"));
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>Counts how saving and restoring turn out.</summary>
public sealed class LevelRecoveryMetricsService(IMetricsReporter metrics) : IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LevelRecoveryFlowSignal>(), status => Send("recovery_flow", new MetricDimension("status", status)))
        .On(SignalBus.Get<LevelRecoverySnapShotSavedSignal>(), (status, reason) => Send("snapshot_saved", new("status", status), new("reason", reason)))
        .On(SignalBus.Get<LevelSnapshotCorruptedSignal>(), () => Send("recovery_failed", new MetricDimension("reason", "file_corrupted")))
        .On(SignalBus.Get<LevelRecoveryInvalidatedSignal>(), reason => Send("recovery_invalidated", new MetricDimension("reason", reason)));

    private void Send(string action, params MetricDimension[] details) => metrics.Send("client_level_recovery", [new("action", action), .. details]);
}

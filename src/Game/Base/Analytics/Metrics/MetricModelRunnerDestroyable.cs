using Oravine.Game.Base.Kits.Metrics;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>A runner that can outlive its game until it has sent what it holds.</summary>
public class MetricModelRunnerDestroyable(MetricsTracker tracker, MetricsSender sender) : MetricModelRunner(tracker, sender), ILateUpdate
{
    private bool _isWaitingForFlush;
    private float _timePassed;

    /// <summary>It removes itself at a later batch, once nothing is on its way.</summary>
    public void TryFlushAndDestroy() => (_isWaitingForFlush, _timePassed) = (true, TimePassed);

    public void LateUpdate()
    {
        if (_isWaitingForFlush && TimePassed < _timePassed && !InProgress)
            Owner.Destroy();
        _timePassed = TimePassed;
    }
}

/// <summary>A runner that can also send before its time.</summary>
public sealed class MetricModelRunnerWithImmediate(MetricsTracker tracker, MetricsSender sender) : MetricModelRunnerDestroyable(tracker, sender)
{
    public void TrySendImmediately()
    {
        TimePassed = 0;
        FlushAndSendMetric();
    }
}

using Oravine.Game.Base.Kits.Metrics;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>A runner that can outlive its game until it has sent what it holds.</summary>
public class MetricModelRunnerDestroyable(MetricsTracker tracker, MetricsSender sender) : MetricModelRunner(tracker, sender), ILateUpdate
{
    private bool _isWaitingForFlush;
    private bool _hasSentLastBatch;

    /// <summary>It removes itself when its next batch has gone.</summary>
    public void TryFlushAndDestroy() => _isWaitingForFlush = true;

    public override void FlushAndSendMetric()
    {
        base.FlushAndSendMetric();
        _hasSentLastBatch = _isWaitingForFlush;
    }

    public void LateUpdate()
    {
        if (_hasSentLastBatch && !InProgress)
            Owner.Destroy();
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

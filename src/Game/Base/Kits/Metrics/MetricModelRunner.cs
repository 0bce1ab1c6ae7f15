namespace Oravine.Game.Base.Kits.Metrics;

/// <summary>Sends what a tracker has gathered, every half minute.</summary>
public class MetricModelRunner(MetricsTracker tracker, MetricsSender sender) : Component, IUpdate
{
    private const float PublishRateSeconds = 30;

    /// <summary>Hears how each sending ended.</summary>
    public Action<MetricsSendResult>? SendResultCallback { get; set; }

    /// <summary>The last chance to track something that goes out with the next batch.</summary>
    public Action? MetricsAboutToBeFlushed { get; set; }

    /// <summary>Seconds of real time since the last batch.</summary>
    protected float TimePassed { get; set; }

    protected virtual float PublishRatePerSeconds => PublishRateSeconds;

    protected bool InProgress { get; private set; }

    public void Update()
    {
        TimePassed += Stage.Clock.UnscaledDelta;
        if (TimePassed < PublishRatePerSeconds)
            return;
        TimePassed -= PublishRatePerSeconds;
        FlushAndSendMetric();
    }

    /// <summary>Sends now. While the former batch is still on its way, this one is dropped.</summary>
    public virtual void FlushAndSendMetric()
    {
        MetricsAboutToBeFlushed?.Invoke();
        if (tracker.Flush() is not { } batch)
            return;
        if (InProgress)
            tracker.Return(batch);
        else
            Send(batch).Forget("Metrics");
    }

    private async Task Send(IReadOnlyList<MetricData> batch)
    {
        InProgress = true;
        try
        {
            var result = await sender.SendMetricAsync(batch);
            SendResultCallback?.Invoke(result);
        }
        finally
        {
            InProgress = false;
            tracker.Return(batch);
        }
    }
}

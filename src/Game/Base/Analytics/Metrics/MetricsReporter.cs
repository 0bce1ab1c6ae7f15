using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>Takes metrics from any thread to the tracker on the main one.</summary>
/// <param name="manager">Asked for late, since it needs services that report metrics themselves.</param>
public sealed class MetricsReporter(IMainThreadDispatcher mainThreadDispatcher, Lazy<MetricsTrackerManager> manager) : IMetricsReporter
{
    public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) => mainThreadDispatcher.Dispatch(() =>
    {
        var metric = manager.Value.TrackOccasionalMetric(metricName, value);
        foreach (var dimension in dimensions)
            metric.Write(dimension.Name, dimension.Value);
    });
}

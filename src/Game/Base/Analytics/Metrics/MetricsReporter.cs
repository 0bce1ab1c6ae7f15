using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>Takes metrics from any thread to the tracker on the main one.</summary>
/// <param name="manager">Asked for late, since it needs services that report metrics themselves.</param>
public sealed class MetricsReporter(
    IMainThreadDispatcher mainThreadDispatcher, Lazy<MetricsTrackerManager> manager, IGameShutdownCancellationTokenProvider shutdown) : IMetricsReporter
{
    private readonly CancellationToken _end = shutdown.Token;

    public void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions) => mainThreadDispatcher.Dispatch(() =>
    {
        // A request may end after the game has, when there is no tracker to be had any more.
        if (_end.IsCancellationRequested && !manager.IsValueCreated)
            return;

        var metric = manager.Value.TrackOccasionalMetric(metricName, value);
        foreach (var dimension in dimensions)
            metric.Write(dimension.Name, dimension.Value);
    });
}

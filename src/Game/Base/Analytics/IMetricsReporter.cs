using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics;

public interface IMetricsReporter
{
    /// <summary>Counts the metric once.</summary>
    void Send(string metricName, IReadOnlyList<MetricDimension> dimensions);
}

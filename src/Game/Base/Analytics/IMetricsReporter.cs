using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics;

/// <summary>Reports what the game measures of itself. Any thread may call it.</summary>
public interface IMetricsReporter
{
    void Send(string metricName, float value, IReadOnlyList<MetricDimension> dimensions);

    /// <summary>Counts the metric once.</summary>
    void Send(string metricName, IReadOnlyList<MetricDimension> dimensions) => Send(metricName, 0, dimensions);
}

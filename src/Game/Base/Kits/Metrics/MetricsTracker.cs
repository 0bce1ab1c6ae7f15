namespace Oravine.Game.Base.Kits.Metrics;

/// <summary>Gathers measurements until they are sent. Main thread only; once it is warm, it leaves no garbage.</summary>
public sealed class MetricsTracker
{
    private readonly Stack<MetricData> _spare = new();
    private List<MetricData> _pending = [];

    /// <summary>The result takes the measurement's dimensions, now and not later.</summary>
    public IMetric Track(string metric, float value)
    {
        var data = _spare.TryPop(out var spare) ? spare : new MetricData();
        data.Set(metric, value);
        _pending.Add(data);
        return data;
    }

    /// <summary>Hands over what was tracked since the last time; null when that is nothing.</summary>
    public IReadOnlyList<MetricData>? Flush()
    {
        if (_pending.Count == 0)
            return null;
        var batch = _pending;
        _pending = [];
        return batch;
    }

    /// <summary>Takes the records of a batch back when nobody reads them any more.</summary>
    public void Return(IReadOnlyList<MetricData> batch)
    {
        foreach (var data in batch)
            _spare.Push(data);
    }
}

namespace Oravine.Game.Base.Foundation;

/// <summary>Qualifies a metric.</summary>
public readonly record struct MetricDimension(string Name, string? Value);

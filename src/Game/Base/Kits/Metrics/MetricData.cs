using System.Globalization;

namespace Oravine.Game.Base.Kits.Metrics;

/// <summary>Takes what qualifies a measurement.</summary>
public interface IMetric
{
    void Write(string? name, string? value);
}

/// <summary>One measurement. The record is used again once it was sent.</summary>
public sealed class MetricData : IMetric
{
    private readonly List<(string? Name, string? Value)> _dimensions = new(10);

    public string Name { get; private set; } = "";

    public float Value { get; private set; }

    public void Set(string name, float value)
    {
        (Name, Value) = (name, value);
        _dimensions.Clear();
    }

    public void Write(string? name, string? value) => _dimensions.Add((name, value));

    /// <summary>Writes one line: name|value|dimension&lt;&gt;value&lt;&gt;... Nothing is escaped, but no value can end the line.</summary>
    public void WriteTo(TextWriter text)
    {
        text.Write(Name);
        text.Write('|');
        text.Write(Value.ToString("G7", CultureInfo.InvariantCulture));
        text.Write('|');
        foreach (var (name, value) in _dimensions)
        {
            text.Write(name ?? "null");
            text.Write("<>");
            text.Write(value?.ReplaceLineEndings(" ") ?? "null");
            text.Write("<>");
        }

        text.Write('\n');
    }
}

namespace Oravine.Game.Base.Analytics;

/// <summary>Named values in the order in which they were first added; a value may be such a set itself.</summary>
/// <param name="parameters">Used as it is, not copied.</param>
public sealed class Params(IDictionary<string, object?> parameters)
{
    public Params() : this(new OrderedDictionary<string, object?>())
    {
    }

    public Params AddParam(string key, object? value)
    {
        parameters[key] = value is Params inner ? inner.AsDictionary() : value;
        return this;
    }

    public IDictionary<string, object?> AsDictionary() => parameters;
}

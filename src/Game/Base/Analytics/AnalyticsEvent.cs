namespace Oravine.Game.Base.Analytics;

/// <summary>Something that happened, with what is told of it. It is sent once.</summary>
public interface IAnalyticsEvent
{
    string Name { get; }

    /// <summary>It must not wait for others to be sent together.</summary>
    bool FlushImmediately { get; }

    AnalyticsSdkIdFlags ToSdks { get; }

    event Action<IAnalyticsEvent>? ReadyToSend;

    /// <summary>The live parameters, in the order in which they were added first.</summary>
    IDictionary<string, object?> AsDictionary();

    /// <summary>Adds a parameter or replaces it. Enumerations are told by name.</summary>
    IAnalyticsEvent AddParam(string name, object? param);

    IAnalyticsEvent AddParamIfNotNull(string name, object? param);

    IAnalyticsEvent AddParams(IReadOnlyDictionary<string, object?>? parameters);

    void Send(bool flushImmediately = false);
}

/// <summary>A plain event; those with a value or a purchase build on it.</summary>
public class AnalyticsEvent(string name, bool flushImmediately = false, AnalyticsSdkIdFlags toSdks = AnalyticsSdkIdFlags.Default) : IAnalyticsEvent
{
    private Params _params = new();

    /// <param name="analyticParams">Used as it is, not copied.</param>
    public AnalyticsEvent(string name, IDictionary<string, object?> analyticParams, bool flushImmediately, AnalyticsSdkIdFlags toSdks)
        : this(name, flushImmediately, toSdks) => _params = new(analyticParams);

    public event Action<IAnalyticsEvent>? ReadyToSend;

    public string Name { get; private set; } = name;

    public bool FlushImmediately { get; private set; } = flushImmediately;

    public AnalyticsSdkIdFlags ToSdks { get; private set; } = toSdks;

    public IDictionary<string, object?> AsDictionary() => _params.AsDictionary();

    public IAnalyticsEvent AddParam(string name, object? param) => Set(name, param is Enum ? param.ToString() : param);

    public IAnalyticsEvent AddParamIfNotNull(string name, object? param) => param == null ? this : Set(name, param);

    public IAnalyticsEvent AddParams(IReadOnlyDictionary<string, object?>? parameters)
    {
        foreach (var (name, param) in parameters ?? Enumerable.Empty<KeyValuePair<string, object?>>())
            Set(name, param);
        return this;
    }

    /// <summary>Makes it the event that was stored.</summary>
    public void SetValues(string name, IDictionary<string, object?> parameters, bool flushImmediately, AnalyticsSdkIdFlags toSdks) =>
        (Name, _params, FlushImmediately, ToSdks) = (name, new(parameters), flushImmediately, toSdks);

    public void Send(bool flushImmediately = false)
    {
        FlushImmediately |= flushImmediately;
        ReadyToSend?.Invoke(this);
    }

    private AnalyticsEvent Set(string name, object? param)
    {
        _params.AddParam(name, param);
        return this;
    }
}

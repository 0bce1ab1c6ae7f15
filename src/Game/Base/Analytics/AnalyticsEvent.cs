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

public class AnalyticsEvent(string name, bool flushImmediately = false, AnalyticsSdkIdFlags toSdks = AnalyticsSdkIdFlags.Default) : IAnalyticsEvent
{
    private readonly OrderedDictionary<string, object?> _params = [];

    public event Action<IAnalyticsEvent>? ReadyToSend;

    public string Name { get; } = name;

    public bool FlushImmediately { get; private set; } = flushImmediately;

    public AnalyticsSdkIdFlags ToSdks { get; } = toSdks;

    public IDictionary<string, object?> AsDictionary() => _params;

    public IAnalyticsEvent AddParam(string name, object? param) => Set(name, param is Enum ? param.ToString() : param);

    public IAnalyticsEvent AddParamIfNotNull(string name, object? param) => param == null ? this : Set(name, param);

    public IAnalyticsEvent AddParams(IReadOnlyDictionary<string, object?>? parameters)
    {
        foreach (var (name, param) in parameters ?? new Dictionary<string, object?>())
            Set(name, param);
        return this;
    }

    public void Send(bool flushImmediately = false)
    {
        FlushImmediately |= flushImmediately;
        ReadyToSend?.Invoke(this);
    }

    private AnalyticsEvent Set(string name, object? param)
    {
        _params[name] = param;
        return this;
    }
}

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>What a stand-in was handed.</summary>
/// <param name="Value">The number to add up, where there is one.</param>
public sealed record OutsideReport(string Name, IReadOnlyDictionary<string, object?> Parameters, double? Value = null, string? Currency = null);

/// <summary>Takes the place of an outside service: it remembers its latest reports, and nothing leaves the machine.</summary>
public abstract class StandInService
{
    /// <summary>The name of a report that came through a service's own call for purchases.</summary>
    public const string Purchase = "(purchase)";

    private const int MostReports = 100;

    private readonly Queue<OutsideReport> _reports = new();

    /// <summary>Oldest first.</summary>
    public IReadOnlyCollection<OutsideReport> Reports => _reports;

    /// <summary>Plays the service's start, which can be made to fail or to take its time.</summary>
    public Func<Task> OnStart { get; set; } = static () => Task.CompletedTask;

    /// <summary>Whether the game has asked it to start.</summary>
    public bool IsStarted { get; private set; }

    protected Task Begin()
    {
        IsStarted = true;
        return OnStart();
    }

    protected void Keep<TValue>(string name, IEnumerable<KeyValuePair<string, TValue>>? parameters, double? value = null, string? currency = null)
    {
        if (_reports.Count == MostReports)
            _reports.Dequeue();
        var copy = new OrderedDictionary<string, object?>();
        foreach (var (key, parameter) in parameters ?? [])
            copy[key] = parameter;
        _reports.Enqueue(new(name, copy, value, currency));
    }
}

/// <summary>Stands in for the mobile analytics service.</summary>
public sealed class StandInMobileAnalytics : StandInService, IMobileAnalyticsSdk
{
    private const string InstanceIdKey = "analytics_instance_id";

    private readonly Dictionary<string, string?> _userProperties = [];

    public event Action<string>? PushTokenReceived;

    public IReadOnlyDictionary<string, string?> UserProperties => _userProperties;

    public string? UserId { get; private set; }

    public void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters) => Keep(name, parameters);

    public void SetUserProperty(string name, string? value) => _userProperties[name] = value;

    /// <summary>Plays the push service, of which a desktop has none.</summary>
    public void ReceivePushToken(string token) => PushTokenReceived?.Invoke(token);

    public void SetUserId(string? userId) => UserId = userId;

    public Task<string> GetAnalyticsInstanceIdAsync()
    {
        var id = Preferences.Current.GetText(InstanceIdKey, Guid.NewGuid().ToString("N"));
        Preferences.Current.Set(InstanceIdKey, id);
        return Task.FromResult(id);
    }
}

/// <summary>Stands in for the social network's log.</summary>
public sealed class StandInSocialAnalytics : StandInService, ISocialAnalyticsSdk
{
    public bool IsInitialized { get; private set; }

    public bool IsLoggedIn { get; set; }

    public bool LimitAppEventUsage { get; set; } = true;

    public int Activations { get; private set; }

    /// <summary>Such as "LDU 0 0"; none before they were set.</summary>
    public string? DataProcessingOptions { get; private set; }

    public string? AdDataProcessingOptions { get; private set; }

    public void Init(Action onComplete)
    {
        FinishAfter(Begin()).Forget();

        async Task FinishAfter(Task start)
        {
            await start;
            IsInitialized = true;
            onComplete();
        }
    }

    public void ActivateApp() => Activations++;

    public void LogOut() => IsLoggedIn = false;

    public void SetDataProcessingOptions(IReadOnlyList<string> options, int? country = null, int? state = null) =>
        DataProcessingOptions = $"{string.Join(',', options)} {country} {state}".Trim();

    public void SetAdDataProcessingOptions(IReadOnlyList<string> options, int? country = null, int? state = null) =>
        AdDataProcessingOptions = $"{string.Join(',', options)} {country} {state}".Trim();

    public void LogAppEvent(string name, float? valueToSum, IDictionary<string, object?> parameters) => Keep(name, parameters, valueToSum);

    public void LogPurchase(double amount, string? currency, IDictionary<string, object?> parameters) => Keep(Purchase, parameters, amount, currency);
}

/// <summary>Stands in for the ad mediation's tracking.</summary>
public sealed class StandInAdMediation : StandInService, IAdMediationSdk
{
    public event Action? Initialized;

    public bool IsInitialized { get; private set; }

    public async Task Start()
    {
        await Begin();
        IsInitialized = true;
        Initialized?.Invoke();
    }

    public void TrackEvent(string name, IReadOnlyDictionary<string, string>? parameters) => Keep(name, parameters);
}

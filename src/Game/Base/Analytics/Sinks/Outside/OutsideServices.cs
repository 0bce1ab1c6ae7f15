namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>The service that analyses how the game is used.</summary>
public interface IMobileAnalyticsSdk
{
    /// <summary>Its push service has a new address for this device.</summary>
    event Action<string>? PushTokenReceived;

    /// <param name="parameters">Each value is a text, a long or a double.</param>
    void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters);

    void SetUserProperty(string name, string? value);

    void SetUserId(string? userId);

    /// <summary>By which the service knows this installation.</summary>
    Task<string> GetAnalyticsInstanceIdAsync();
}

/// <summary>The social network's log of what happens in games.</summary>
public interface ISocialAnalyticsSdk
{
    bool IsInitialized { get; }

    bool IsLoggedIn { get; }

    bool LimitAppEventUsage { set; }

    /// <param name="onComplete">Called when the start is over, whether it has succeeded or not.</param>
    void Init(Action onComplete);

    void ActivateApp();

    void LogOut();

    /// <summary>No options for no limits. Country and state 0 leave it to the service to find them.</summary>
    void SetDataProcessingOptions(IReadOnlyList<string> options, int? country = null, int? state = null);

    /// <summary>The same for the network's own adverts.</summary>
    void SetAdDataProcessingOptions(IReadOnlyList<string> options, int? country = null, int? state = null);

    void LogAppEvent(string name, float? valueToSum, IDictionary<string, object?> parameters);

    void LogPurchase(double amount, string? currency, IDictionary<string, object?> parameters);
}

/// <summary>The event tracking of the service that chooses advertisements.</summary>
public interface IAdMediationSdk
{
    event Action? Initialized;

    bool IsInitialized { get; }

    Task Start();

    void TrackEvent(string name, IReadOnlyDictionary<string, string>? parameters);
}

namespace Oravine.Game.Base.Analytics.Sinks.Outside;

/// <summary>The service that analyses how the game is used.</summary>
public interface IMobileAnalyticsSdk
{
    /// <param name="parameters">Each value is a text, a long or a double.</param>
    void LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters);

    void SetUserProperty(string name, string? value);

    void SetUserId(string? userId);

    /// <summary>By which the service knows this installation.</summary>
    Task<string> GetAnalyticsInstanceIdAsync();
}

/// <summary>The service that tells which advertisement brought a player, and what that player has paid.</summary>
public interface IAttributionSdk
{
    /// <summary>Ends when the service knows where the player came from.</summary>
    Task Start(string? customerUserId);

    void SendEvent(string name, IReadOnlyDictionary<string, string?> parameters);

    /// <summary>The service checks the purchase with the store before it counts the revenue.</summary>
    void ValidateAndSendInAppPurchase(string publicKey, string? signature, string? purchaseData, string price, string? currency);
}

/// <summary>The social network's log of what happens in games.</summary>
public interface ISocialAnalyticsSdk
{
    Task Start();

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

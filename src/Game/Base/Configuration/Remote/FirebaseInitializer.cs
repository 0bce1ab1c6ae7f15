/*
 * Brings up the remote-value service in a fixed order: dependencies, user properties, analytics,
 * then the fetch. The full start runs through InitializeAsync, while the resolver calls FetchAsync
 * alone to get the values.
 */
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Configuration.Remote;

/// <summary>Starts the service for remote values and experiments, tells it who plays, and fetches its values.</summary>
public sealed class FirebaseInitializer(
    IFirebaseInstanceProvider provider,
    IUserInfo userInfo,
    FirebaseAnalyticsWrapper analytics,
    IMobileAnalyticsSdk sdk,
    ConfigurationService configuration,
    ILogger logger,
    ICcpaConsentProvider consent)
{
    /// <summary>
    /// Static because the class is bound as transient: the flag outlives the instance that set it.
    /// </summary>
    public static bool IsInitialized { get; private set; }

    /// <summary>True when the remote values were fetched.</summary>
    public async Task<bool> InitializeAsync()
    {
        var status = await provider.CheckAndFixDependenciesAsync();
        // A failed check is logged, and the start goes on.
        if (status != DependencyStatus.Available)
            logger.Error($"Could not resolve all Firebase dependencies: {status}", "FireBaseAnalytics");
        IsInitialized = true;

        sdk.SetUserProperty("client_device_id", userInfo.ClientDeviceId);
        sdk.SetUserProperty("qiro_id", userInfo.QiroId);
        sdk.SetUserProperty("allow_personalized_ads", consent.CcpaOptedIn() ? "true" : "false");
        analytics.Initialize();

        // Without client configuration, or with the flag off, a finished task stands in, so only
        // the fetch is waited for.
        var instanceId = configuration.ClientConfigData is { FirebaseAppInstanceIdEnabled: true }
            ? provider.InitializeAnalyticsInstanceIdAsync()
            : Task.CompletedTask;
        // Started before the wait, so it runs alongside the instance id request. A failure of
        // either one reaches the caller.
        var fetch = FetchAsync();
        await Task.WhenAll(instanceId, fetch);
        return await fetch;
    }

    public Task<bool> FetchAsync() => provider.FirebaseRemoteConfig.FetchAsync();
}

/*
 * Binds the attribution classes and starts the SDK with the player's identifier and consent.
 * Initialize prepares everything the callbacks depend on, then starts the SDK and reports the
 * start through the event sender. The processor saves incoming conversion data and calls
 * OnAttributionDataReceived, which lowers the flag that WaitForAttributionDataAsync watches.
 * Without authorization, or when the configuration does not ask for the data, that flag stays down
 * and the wait ends at once.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Economy.Ads.Attribution;

[RootInstaller]
public sealed class AttributionInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<AppsFlyerService>().AsInterfaces();
        bind.Single<AppsFlyerAttributionModel>().AsInterfaces();
        bind.Single<AppsFlyerSdkInitializedEventEventSender>().AsInterfaces().OnlyFor<AppsFlyerService>();
        // The service takes this component in its constructor and hands it to the SDK as the
        // receiver of callbacks, so it has to live as long as they may come.
        bind.Component<AppsFlyerCallbacksProcessor>(nameof(AppsFlyerCallbacksProcessor), InjectionExtension.SharedOravineRoot)
            .As<AppsFlyerCallbacksProcessor, IAppsFlyerDeepLinkProvider>()
            .Eager();
    }
}

/// <summary>The game's side of the service that tells which advertisement brought the player.</summary>
public interface IAppsFlyerService
{
    AppsFlyerCallbacksProcessor AppsFlyerCallbacksProcessor { get; }

    void Initialize(bool isTrackingAuthorized);

    /// <summary>True when the data have come in that time, or none are awaited.</summary>
    Task<bool> WaitForAttributionDataAsync(int timeoutMs);
}

/// <summary>Starts that service, and waits for its data where the backend wants them.</summary>
public sealed class AppsFlyerService(
    AppsFlyerCallbacksProcessor processor,
    IUserInfo userInfo,
    ICcpaConsentProvider consent,
    ILogger logger,
    IAppsFlyerSdkInitializedEventSender initializedEvent,
    ConfigurationService configuration,
    IAppsFlyerAttributionProvider attribution,
    IAttributionSdk sdk) : IAppsFlyerService
{
    public const string Tag = "AppsFlyer";

    /// <summary>
    /// True from Initialize until the conversion data are saved. It is also false before
    /// Initialize, so a wait begun too early returns true at once.
    /// </summary>
    private bool _awaitsAttributionData;

    public AppsFlyerCallbacksProcessor AppsFlyerCallbacksProcessor => processor;

    public void Initialize(bool isTrackingAuthorized)
    {
        // Leaving here keeps the flag down, so later waits return true without delay, and no start
        // is reported.
        if (processor.IsDestroyed)
        {
            logger.Error("Can't initialize appsflyer because AppsFlyerCallbacksProcessor is null.", Tag);
            return;
        }

        sdk.Init(AccountKeys.Attribution, appId: null, processor);
        sdk.SetCustomerUserId(userInfo.ClientDeviceId);
        sdk.SubscribeForDeepLink();
        // One answer fills all three consent fields below.
        var agrees = consent.CcpaOptedIn();
        sdk.SetConsentData(new(IsSubjectToDataProtection: true, agrees, agrees, agrees));

        // Both branches come before Start, so that a callback arriving right after it finds the
        // processor ready. A refusal also erases what an earlier run has saved.
        if (!isTrackingAuthorized)
        {
            processor.IsTrackingAuthorized = false;
            attribution.CleanData();
        }
        else if (configuration.ClientConfigData is { SendAppsFlyerParametersToBe: true })
        {
            // Raised before the callback is handed over, or data that came in between would be
            // followed by a flag nobody lowers.
            _awaitsAttributionData = true;
            processor.SetAttributionDataReceivedCallback(OnAttributionDataReceived);
        }

        sdk.Start();
        initializedEvent.Send();
        logger.Info($"AFID: {sdk.DeviceId}", Tag);
    }

    /// <summary>
    /// Wait takes seconds, so 2500 ms become 2.5. A timeout leaves the flag up, and a later call
    /// waits again unless the data have come.
    /// </summary>
    public async Task<bool> WaitForAttributionDataAsync(int timeoutMs) =>
        !_awaitsAttributionData || await Wait.UntilAtMost(timeoutMs / 1000.0, () => !_awaitsAttributionData);

    private void OnAttributionDataReceived() => _awaitsAttributionData = false;
}

/// <summary>Reports that the attribution service has started.</summary>
public interface IAppsFlyerSdkInitializedEventSender
{
    void Send();
}

/// <summary>Sends that as an event of the application's cycle.</summary>
public sealed class AppsFlyerSdkInitializedEventEventSender(IAppCycleAnalyticsService analytics) : IAppsFlyerSdkInitializedEventSender
{
    public void Send() => analytics.SendAppsflyerSdkActivatedStat();
}

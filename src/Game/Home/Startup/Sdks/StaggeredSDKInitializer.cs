using System.Diagnostics;
using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Attribution;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Quality;
using Oravine.Game.Home.Consent.Push;
using Oravine.Game.Home.Social;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Home.Startup.Sdks;

/// <summary>Starts the outside services in three stages, each when what it needs is there. None of them can stop the start.</summary>
public sealed class StaggeredSDKInitializer(
    IAppsFlyerService attribution,
    AppsFlyerAnalyticsWrapper attributionSink,
    FirebaseInitializer firebaseInitializer,
    IFirebaseInstanceProvider firebase,
    IOfflineService offline,
    ILogger logger,
    Lazy<VLMAds> ads,
    ILevelPlayService adQuality,
    IOneSignalService pushes,
    FacebookInitializer socialNetwork,
    ConfigurationService configuration,
    IConfigDefaultsService configDefaults)
{
    private const string LogTag = "sdk-init";
    private const int AttributionTimeoutMs = 2500;
    private const int FramesBetweenSteps = 2;
    private const double AdsDelaySeconds = 0.2;
    private const double AdsDelaySecondsOnWeakDevice = 3;

    private static readonly Sdk Attribution = new("AppsFlyer", "Initializing AppsFlyer SDK", "AppsFlyer initialization failed");
    private static readonly Sdk RemoteValues = new("Firebase", "Initializing Firebase SDK", "Firebase initialization failed");
    private static readonly Sdk Pushes = new("OneSignal", "Initialize OneSignal", "OneSignal initialization failed");
    private static readonly Sdk SocialNetwork = new("Facebook", "Initializing Facebook SDK", "Facebook initialization failed");
    private static readonly Sdk AdMediation = new("AppLovin", "Initializing AppLovin (MAX) SDK", "AppLovin initialization failed");
    private static readonly Sdk AdQuality = new("AdQuality", "Initializing IronSource Ad Quality SDK", "IronSource Ad Quality initialization failed");

    private bool SkipAdQualityToWeakDevices => configDefaults.GetToggle("skip-ad-quality-to-weak-devices", false);

    /// <summary>Once the client configuration is there: install attribution, whose data the login may want.</summary>
    public Task InitializeCriticalBeforeLoading(CancellationToken token) => RunStage(
        "Starting Staggered SDK Initialization", "Staggered SDK Initialization Complete", "Initialization of SDKs failed", token,
        () => RunBetweenFrames(Attribution, () => InitializeAppsFlyer(token), token));

    /// <summary>Once the player's data are loaded: fetches the remote values and configures the data areas.</summary>
    public Task InitializeCriticalAfterLoading(ConfigInitializer configInitializer, CancellationToken token) => RunStage(
        "Starting Critical SDK Initialization", "Critical SDK Initialization Complete", "Critical SDK initialization failed", token,
        () => RunBetweenFrames(RemoteValues, () => InitializeFirebase(configInitializer, token), token));

    /// <summary>Beside the lobby's first frames: pushes, the social network and adverts.</summary>
    public void InitializeNonCriticalBackground(CancellationToken token) => RunStage(
        "Starting Non-Critical SDK Initialization (Background)", "Non-Critical SDK Initialization Complete (Background)",
        "Non-critical SDK initialization failed", token, () => InitializeNonCritical(token)).Forget(LogTag);

    private async Task RunStage(string startLine, string endLine, string failureLine, CancellationToken token, Func<Task> stage)
    {
        logger.Info(startLine, LogTag);
        try
        {
            await stage();
            logger.Info(endLine, LogTag);
        }
        catch (Exception e) when (!token.IsCancellationRequested)
        {
            logger.Error($"{failureLine}: {e}", LogTag);
        }
        catch (OperationCanceledException)
        {
            // To close the window or to start over is no fault.
        }
    }

    private async Task RunBetweenFrames(Sdk sdk, Func<Task> start, CancellationToken token)
    {
        await Wait.NextFrame(token);
        await RunWithTimeTracking(sdk, start, token);
        await Wait.Frames(FramesBetweenSteps, token);
    }

    private async Task RunWithTimeTracking(Sdk sdk, Func<Task> start, CancellationToken token)
    {
        var started = Stopwatch.GetTimestamp();
        logger.Info(sdk.StartLine, LogTag);
        try
        {
            await start().WaitAsync(token);
        }
        catch (Exception e) when (!token.IsCancellationRequested)
        {
            logger.Error($"{sdk.FailureLine}: {e}", LogTag);
        }

        token.ThrowIfCancellationRequested();
        GameMetricsTrackService.Instance.TrackSdkInitializedTime((float)Stopwatch.GetElapsedTime(started).TotalMilliseconds, sdk.Name);
    }

    private async Task InitializeAppsFlyer(CancellationToken token)
    {
        attribution.Initialize(isTrackingAuthorized: true);
        await Wait.NextFrame(token);
        logger.Info("Initializing AF Analytics Wrapper SDK", LogTag);
        attributionSink.Initialize();
        if (configuration.ClientConfigData is { SendAppsFlyerParametersToBe: true } && !await attribution.WaitForAttributionDataAsync(AttributionTimeoutMs))
            logger.Warning("AppsFlyer attribution data not received within timeout, proceeding with login");
        logger.Info("AppsFlyer SDK initialized.", LogTag);
    }

    private async Task InitializeFirebase(ConfigInitializer configInitializer, CancellationToken token)
    {
        configInitializer.InitializeLocalConfig();
        var isFetched = await firebaseInitializer.InitializeAsync().WaitAsync(token);
        if (!isFetched && offline.IsOffline)
        {
            logger.Info("Firebase fetch failed but in offline mode - will use cached configuration", LogTag);
            isFetched = true;
        }

        if (isFetched)
            configInitializer.UpdateConfigDictionaryUsingFetchedRemoteData(firebase.FirebaseRemoteConfig);

        // Without remote values the built-in ones are better only than none, or than those of an older build.
        if (!isFetched && !Preferences.Current.GetBool(ConfigInitializer.IsFirstOpenKey, true) && PlayerData.Version == PlatformApplication.Version)
        {
            logger.Warning("Firebase SDK initialization returned false (Remote Config fetch may have failed)", LogTag);
            return;
        }

        configInitializer.UpdateLocalConfigDatasUsingConfigDictionary();
        PlayerData.UpdateClientVersion();
        logger.Info("Firebase SDK initialized successfully", LogTag);
    }

    private async Task InitializeNonCritical(CancellationToken token)
    {
        await Wait.Frames(FramesBetweenSteps, token);
        await RunWithTimeTracking(Pushes, InitializePushes, token);
        await Wait.Frames(FramesBetweenSteps, token);
        await RunWithTimeTracking(SocialNetwork, () => socialNetwork.InitAsync(token), token);

        var isWeak = SystemInfoUtilities.IsWeakDevice();
        await Wait.Seconds(isWeak ? AdsDelaySecondsOnWeakDevice : AdsDelaySeconds, token);
        await RunWithTimeTracking(AdMediation, () => ads.Value.InitAsync(token), token);
        if (isWeak && SkipAdQualityToWeakDevices)
            return;

        await Wait.Frames(FramesBetweenSteps, token);
        await RunWithTimeTracking(AdQuality, () => adQuality.InitializeAdQualityAsync(token), token);
    }

    private Task InitializePushes()
    {
        pushes.Initialize();
        return Task.CompletedTask;
    }

    /// <summary>An outside service as the metric and the log name it.</summary>
    private sealed record Sdk(string Name, string StartLine, string FailureLine);
}

using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Analytics;

/// <summary>The events that belong to no single feature. Each topic has a file of its own, beside the feature whose types it takes.</summary>
public partial interface IAppCycleAnalyticsService
{
    /// <summary>Remembers the level that is about to be won, before the progress moves on.</summary>
    void SaveDefaultLevelAnalytics();

    /// <summary>Makes an event tell of the level that was won last, for what that level has paid.</summary>
    void OverrideLevelAnalyticsWithCurrent(IAnalyticsEvent analyticsEvent);
}

/// <summary>Builds and sends the events of <see cref="IAppCycleAnalyticsService"/>, and turns some signals into them.</summary>
/// <remarks>Nearly every service reports here, so what this one needs of them it takes lazily.</remarks>
public sealed partial class AppCycleAnalyticsService(
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator,
    ParameterSources features,
    IUserInfo userInfo,
    IGameStateManager gameStateManager,
    IConfigDefaultsService toggles,
    Lazy<ConfigurationService> configuration,
    Lazy<IFirebaseInstanceProvider> mobileAnalytics,
    Lazy<IRewardedAdsAnalyticsPayload> rewardedAds,
    Lazy<ICardPackAnalytics> cardPacks)
    : AnalyticsServiceBaseSingleton<AppCycleAnalyticsService>(sender, decorator), IAppCycleAnalyticsService, IService
{
    private const string LocalLevels = "local";

    private static readonly string[] LevelContext = ["level", "level_id", "attempt_number", "collectable_count", "round_progress"];

    private readonly Subscriptions _subscriptions = new();
    private IAnalyticsEvent? _preLevelCachedEvent;

    private IUserInfo UserInfo => userInfo;

    private GameState GameState => gameStateManager.GameState;

    private bool HasBombGoneOff => gameStateManager.HasBombGoneOff;

    private ICardPackAnalytics CardPacks => cardPacks.Value;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<NavigationMenuChangedSignal>(), SendNavigationButtonClicked)
            .On(SignalBus.Get<WebsocketVerboseLogAnalyticSignal>(), OnWebsocketVerboseLogAnalytic)
            .On(SignalBus.Get<FinishedLevelsPreloadingSignal>(), OnLevelFinishedPreLoading)
            .On(SignalBus.Get<BackgroundFallbackSignal>(), OnBackgroundFallBack)
            .On(SignalBus.Get<GameCenterAuthenticatedSignal>(), SendGameCenterAuthStat);
        ListenToTooltips();
        ListenToPurchases();
        ListenToContentBlocks();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void SaveDefaultLevelAnalytics() => _preLevelCachedEvent = CreateEvent("DO NOT SEND!");

    public void OverrideLevelAnalyticsWithCurrent(IAnalyticsEvent analyticsEvent)
    {
        if (_preLevelCachedEvent?.AsDictionary() is not { } cached)
            return;

        foreach (var key in LevelContext.Where(cached.ContainsKey))
            analyticsEvent.AddParam(key, cached[key]);
    }

    private bool IsOn(string toggle) => toggles.GetToggle(toggle, false);

    private string ResolveOtaConfig() => IsOn("ota_levels_on") ? "ota" : LocalLevels;

    private IAnalyticsEvent With(IAnalyticsEvent analyticsEvent, params ReadOnlySpan<ParameterGroup> groups)
    {
        features.Add(analyticsEvent, groups);
        return analyticsEvent;
    }

    private IAnalyticsEvent WithRewardedAds(IAnalyticsEvent analyticsEvent, string? placement)
    {
        rewardedAds.Value.GetAnalyticsPayload(analyticsEvent, placement);
        return analyticsEvent;
    }

    private void AddFirebaseAppInstanceId(IAnalyticsEvent analyticsEvent)
    {
        if (configuration.Value.ClientConfigData is { FirebaseAppInstanceIdEnabled: true } && mobileAnalytics.Value.AnalyticsInstanceId is { Length: > 0 } id)
            analyticsEvent.AddParam("firebase_app_instance_id", id);
    }
}

[RootInstaller]
public sealed class AppCycleAnalyticsInstaller : Installer
{
    // One object, however it is reached: the remembered level and the purchases must be known to every caller.
    protected override void Install(Container bind) => bind.From(_ => AppCycleAnalyticsService.Instance).As<IAppCycleAnalyticsService, IService>();
}

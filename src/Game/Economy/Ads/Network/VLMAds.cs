using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.BidFloor;
using Oravine.Game.Economy.Ads.Network.Units;
using Oravine.Game.Home.Consent.Legal;

namespace Oravine.Game.Economy.Ads.Network;

/// <summary>Drives the mediation: starts it, keeps one live unit for each type of advert, and shows them.</summary>
public sealed partial class VLMAds(
    IAdSdk sdk,
    IUserAdsInfoService userAdsInfo,
    VLMAnalytics analytics,
    IUserInfo userInfo,
    ICcpaConsentProvider consent,
    IConfigDefaultsService configDefaults,
    IReadOnlyConfigurationResolver configuration,
    IGameShutdownCancellationTokenProvider shutdown,
    IBidFloorFetcherService bidFloors,
    ILogger logger) : IService
{
    private const int InitTimeoutMs = 2500;
    private const string AppLoaded = "app_loaded";

    private readonly Subscriptions _subscriptions = new();
    private readonly AdConditions _adConditions = new(userAdsInfo);
    private readonly Dictionary<AdUnitType, AdBase?> _adUnits = [];
    private List<AdUnitConfig> _rewardedAdUnits = [];
    private List<AdUnitConfig> _interstitialAdUnits = [];
    private bool _initComplete;
    private double? _backgroundedAt;

    public InterstitialAd? InterstitialAd => _adUnits.GetValueOrDefault(AdUnitType.Interstitial) as InterstitialAd;

    public RewardedAd? RewardedAd => _adUnits.GetValueOrDefault(AdUnitType.Rewarded) as RewardedAd;

    public BannerAd? BannerAd { get; private set; }

    private AdConstants AdConstants => field ??= new();

    private AdUnitsGroup? RewardedGroup => configuration.AdminConfiguration?.RewardedAdUnits;

    private AdUnitsGroup? InterstitialGroup => configuration.AdminConfiguration?.InterstitialAdUnits;

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause)
            .On<LevelStartSignal>(OnLevelStart)
            .On<LevelWonSignal>(OnLevelWin);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _backgroundedAt = null;
        foreach (var unit in _adUnits.Values)
            unit?.Destroy();
        _adUnits.Clear();
        _updatingTypes.Clear();
        _pendingReloads.Clear();
        return Task.CompletedTask;
    }

    /// <summary>Starts the mediation and waits a moment for it. One that answers later is still taken into use.</summary>
    public async Task InitAsync(CancellationToken token)
    {
        sdk.IsCreativeDebuggerEnabled = false;
        _subscriptions.On<AdSdkConfiguration>(add => sdk.Initialized += add, remove => sdk.Initialized -= remove, OnSdkInitialized);
        TellConsent();
        sdk.SdkKey = AdConstants.MaxSDKKey;
        sdk.UserId = userInfo.ClientDeviceId;
        var ids = GetAdUnitsIds();
        sdk.SetExtraParameter("disable_b2b_ad_unit_ids", string.Join(',', ids));
        sdk.Start(ids);

        if (!_initComplete && !await Wait.UntilAtMost(InitTimeoutMs / 1000.0, () => _initComplete, token))
            CoreLogger.LogWarning($"MaxSdk initialization timed out after {InitTimeoutMs}ms");
    }

    /// <param name="forceReload">Also units whose advert is ready.</param>
    /// <param name="failedOnly">Only units whose load has failed.</param>
    public void ReloadAds(string requestSource, bool forceReload, bool failedOnly)
    {
        if (!_initComplete)
            return;
        ReloadAdIfNeeded(AdUnitType.Interstitial, requestSource, forceReload, failedOnly);
        ReloadAdIfNeeded(AdUnitType.Rewarded, requestSource, forceReload, failedOnly);
    }

    // An entry without an id names nothing that could be loaded.
    private static List<AdUnitConfig> UnitsOf(AdUnitsGroup? group) => group?.Data?.FindAll(unit => !string.IsNullOrEmpty(unit?.Value)) ?? [];

    private bool IsOn(string toggle) => configDefaults.GetToggle(toggle, false);

    private void TellConsent()
    {
        if (!IsOn("maxsdk_fixed_user_consent_flow"))
        {
            sdk.HasUserConsent = consent.CcpaOptedIn();
            return;
        }

        sdk.HasUserConsent = !LegalPermissionsUtil.AdvertisingIdentifierIsDefault;
        sdk.DoNotSell = consent.CcpaEligible() && !consent.CcpaOptedIn();
    }

    private string[] GetAdUnitsIds() =>
    [
        .. UnitsOf(RewardedGroup).Concat(UnitsOf(InterstitialGroup)).Select(unit => unit.Value!)
            .Append(AdConstants.GetAdUnitId(AdUnitType.Interstitial))
            .Append(AdConstants.GetAdUnitId(AdUnitType.Rewarded))
            .Distinct(),
    ];

    private void OnSdkInitialized(AdSdkConfiguration sdkConfiguration)
    {
        analytics.InitPushNotifications();
        AfterStart(sdkConfiguration).Forget(Tag);
        var revenue = new AdAnalytics(analytics, this);
        _subscriptions
            .On(sdk.Rewarded.Events.RevenuePaid, revenue.SendAdRevenuePaidEvent)
            .On(sdk.Interstitial.Events.RevenuePaid, revenue.SendAdRevenuePaidEvent);
    }

    private async Task AfterStart(AdSdkConfiguration sdkConfiguration)
    {
        var end = shutdown.Token;
        _initComplete = true;
        sdk.IsMuted = false;
        await RequestAds(UnitsOf(RewardedGroup), UnitsOf(InterstitialGroup));
        if (end.IsCancellationRequested)
            return;

        ShowBannerThatWaits();
        List<string?> names = IsOn(Constants.MultipleAdsConfigKey) ? [.. _rewardedAdUnits.Concat(_interstitialAdUnits).Select(unit => unit.Name)] : [];
        SignalBus.Get<MaxSdkInitializedSignal>().Invoke(sdkConfiguration, $"{RewardedGroup?.ConfigurationName};{InterstitialGroup?.ConfigurationName}", names);
    }

    private Task RequestAds(List<AdUnitConfig> rewarded, List<AdUnitConfig> interstitial)
    {
        (_rewardedAdUnits, _interstitialAdUnits) = (rewarded, interstitial);
        return Task.WhenAll(Select(AdUnitType.Interstitial, AppLoaded), Select(AdUnitType.Rewarded, AppLoaded));
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
        {
            _backgroundedAt = Stage.Clock.RealTime;
            return;
        }

        if (_backgroundedAt is not { } since)
            return;
        _backgroundedAt = null;
        var hours = configDefaults.GetClientDefault(Constants.AdsReloadBackgroundTimeoutHoursKey, -1f);
        var isForced = hours >= 0 && Stage.Clock.RealTime - since > hours * TimeSpan.SecondsPerHour;
        if (IsOn(Constants.AdsReloadOnForegroundKey))
            ReloadAds(isForced ? "manual_expired_reload" : "foreground", isForced, failedOnly: false);
    }

    private void OnLevelStart()
    {
        if (IsOn(Constants.AdsReloadOnLevelStartKey))
            ReloadAds("level_start", forceReload: false, failedOnly: true);
    }

    private void OnLevelWin()
    {
        if (IsOn(Constants.AdsReloadOnLevelWinKey))
            ReloadAds("level_win", forceReload: false, failedOnly: true);
    }

    private void ReloadAdIfNeeded(AdUnitType type, string requestSource, bool forceReload, bool failedOnly)
    {
        var isNeeded = forceReload || _adUnits.GetValueOrDefault(type) switch
        {
            null => !failedOnly,
            { } unit when !unit.IsLoadedWithRevenue() && !unit.IsLoadFailed() => false,
            { } unit => failedOnly ? unit.IsLoadFailed() : !unit.IsLoaded(),
        };
        if (isNeeded)
            RequestAdByType(type, requestSource);
    }
}

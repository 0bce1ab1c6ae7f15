using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.BidFloor;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads.Reports;

[RootInstaller]
public sealed class RewardedAdsAnalyticsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<RewardedAdsAnalyticsService>().AsInterfacesAndSelf();
        bind.Single<RewardedAdsMetricsService>().AsInterfacesAndSelf();
    }
}

/// <summary>Reports each step of a rewarded advert, the mediation's start, and what each loaded advert would earn.</summary>
public sealed class RewardedAdsAnalyticsService(
    IRewardedAdsService rewardedAds, IGameStateManager gameState, IConfigDefaultsService toggles, BidFloorDataModel bidFloors, ILogger logger,
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AdsAnalyticsServiceBase(sender, decorator, logger, "AdsAnalytics"), IRewardedAdsAnalyticsPayload
{
    private bool HasSeveralUnits => toggles.GetToggle(Constants.MultipleAdsConfigKey, false);

    public void GetAnalyticsPayload(IAnalyticsEvent analyticsEvent, string? placement)
    {
        // Asked first, since it may begin a new day's counts.
        var isOffered = !string.IsNullOrEmpty(placement) && rewardedAds.CanShow(placement);
        var (log, watched, config) = rewardedAds.GetAnalyticsPayload();
        analyticsEvent
            .AddParam("is_rewarded_ad_enabled_ind", isOffered ? 1 : 0)
            .AddParam("rewarded_ads_counter_per_attempt", rewardedAds.RewardedAdsCounterPerAttempt)
            .AddParam("type", RewardedAdsConsts.Type)
            .AddParam("impression_source", placement)
            .AddParam("global_ads_counter", watched)
            .AddParam("impressions_log", log)
            .AddParam("configuration_name", config.ConfigurationName)
            .AddParam("global_ads_limit", config.GlobalAdsLimit)
            .AddParam("reset_ads_hour", config.ResetAdsHour)
            .AddParam("capping", config.Capping);
    }

    protected override void Listen()
    {
        On(SignalBus.Get<RewardedAdsButtonClickSignal>(), placement => Send(CreateEvent("rewarded_ads_click"), placement));
        On(SignalBus.Get<RewardedAdsErrorTooltipShownSignal>(), error => Send(CreateEvent("rewarded_ads_error").AddParam("reason", error.Type), error.PlacementName));
        On(SignalBus.Get<RewardedAdsLoadingSignal>(), placement => Send(CreateEvent("ads_loading").AddPlatform(), placement));
        On(SignalBus.Get<RewardedAdsDisplayRequestSignal>(), (ad, placement) => Send(CreateEvent("ad_display_request").AddRequested(ad), placement));
        On(SignalBus.Get<RewardedAdsStartedSignal>(), (ad, placement) => Send(CreateEvent("ad_started").AddPlatform().AddOrigin(ad), placement));
        On(SignalBus.Get<AdFinishedSignal>(), OnAdFinished);
        On(SignalBus.Get<RewardedAdsHiddenSignal>(), hidden => Send(CreateEvent("ad_closed").AddPlatform().AddOrigin(hidden.Info), hidden.Placement));
        On(SignalBus.Get<MaxAdsLoadedSignal>(), OnAdLoaded);
        On(SignalBus.Get<BidFloorPredictionFailedSignal>(), type => CreateEvent("ecpm_preload_calculator_failed").AddParam("type", type).Send());
        Subscriptions.On(SignalBus.Get<MaxSdkInitializedSignal>(), (sdk, id, unitNames) => Try(() => OnSdkInitialized(sdk, id, unitNames)));
    }

    private void OnAdFinished(AdFinishedPayload finished)
    {
        var report = CreateEvent("ad_finished")
            .AddParam("duration", finished.Duration)
            .AddParam("type", finished.Type)
            .AddPlatform()
            .AddParam("game_state", gameState.GameState);
        if (finished.AdInfo is { } ad)
            report.AddRevenue(ad).AddOrigin(ad);
        if (finished.Type == AdUnitTypeHelper.Rewarded)
            GetAnalyticsPayload(report, finished.Trigger);
        report.Send();
    }

    private void OnSdkInitialized(AdSdkConfiguration sdk, string configurationId, List<string?> unitNames)
    {
        var report = CreateEvent("ads_sdk_started").AddParam("type", sdk.IsSuccessfullyInitialized ? "success" : "failed");
        if (HasSeveralUnits)
            report.AddPlatform().AddParam("configuration_id", configurationId).AddParam("optional_ad_units", unitNames);
        report.Send();
    }

    private void OnAdLoaded(MaxAdsLoadedSignalPayload loaded)
    {
        var report = CreateEvent("ecpm_preload_calculator")
            .AddParam("type", loaded.ImpressionSource)
            .AddParam("source", "ad_load")
            .AddParam("value", loaded.AdInfo.Revenue);
        if (HasSeveralUnits)
            report.AddParam("ad_unit_name", loaded.ConfigurationName);
        report
            .AddParams(loaded.Enrichment)
            .AddParams(bidFloors.TrainEnrichment.GetValueOrDefault(AdUnitTypeHelper.FromString(loaded.ImpressionSource)))
            .Send();
    }

    private void Send(IAnalyticsEvent report, string placement)
    {
        GetAnalyticsPayload(report, placement);
        report.Send();
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.Marketing;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>A rewarded unit of the mediation. It loads as it is made, and reports each step of its advert.</summary>
public sealed class MaxRewarded : RewardedAd
{
    private const string Type = AdUnitTypeHelper.Rewarded;

    private readonly IFullScreenAds _sdk;
    private readonly Dictionary<string, object?> _enrichment;
    private readonly string _requestSource;
    private readonly IConfigDefaultsService _toggles;
    private bool _receivedReward;

    public MaxRewarded(
        IFullScreenAds sdk, string adUnit, string? configName, Dictionary<string, object?>? enrichment, string requestSource,
        IConfigDefaultsService configDefaultsService, AdInfo? initialAdInfo) : base(adUnit, configName)
    {
        (_sdk, _enrichment, _requestSource, _toggles, LastLoadedAdInfo) = (sdk, enrichment ?? [], requestSource, configDefaultsService, initialAdInfo);
        RegisterEvents();
        Request();
    }

    public AdInfo? LastLoadedAdInfo { get; private set; }

    private bool ReportsImpressionEarly => _toggles.GetToggle(Constants.AdImpressionEarlyFireKey, false);

    public override void Request()
    {
        base.Request();
        _sdk.Load(AdUnit);
        SignalBus.Get<AdRequestedSignal>().Invoke(new(Type, _requestSource, _enrichment));
    }

    public override bool IsLoaded() => _sdk.IsReady(AdUnit);

    public override void Show(string placement)
    {
        base.Show(placement);
        SignalBus.Get<RewardedAdsDisplayRequestSignal>().Invoke(LastLoadedAdInfo, placement);
        if (LastLoadedAdInfo is { } adInfo && ReportsImpressionEarly)
            SendAdImpressionAnalytics(adInfo);
        _sdk.Show(AdUnit, placement);
    }

    public override void SetEnrichmentParam(string key, object? value) => _enrichment[key] = value;

    public override Dictionary<string, object?> GetEnrichmentParams() => _enrichment;

    protected override void RegisterEvents()
    {
        var events = _sdk.Events;
        Hear(events.RevenuePaid, OnRevenuePaid);
        Hear(events.RewardReceived, OnRewardReceived);
        Hear(events.Loaded, OnLoaded);
        Hear(events.LoadFailed, OnLoadFailed);
        Hear(events.DisplayFailed, OnDisplayFailed);
        Hear(events.Displayed, adInfo => SignalBus.Get<RewardedAdsStartedSignal>().Invoke(adInfo, CurrentPlacement));
        Hear(events.Clicked, adInfo => AppCycleAnalyticsService.Instance.SendAdClicked(adInfo, CurrentPlacement));
        Hear(events.Hidden, OnHidden);
        Hear(events.ExpiredAdReloaded, (expired, fresh) => HandleExpiredAdReloaded(Type, expired, fresh));
    }

    private void OnLoaded(AdInfo adInfo)
    {
        (Revenue, LastLoadedAdInfo) = (adInfo.Revenue, adInfo);
        OnAdLoadedCallback();
        SignalBus.Get<MaxAdsLoadedSignal>().Invoke(new(adInfo, Type, ConfigName, _enrichment));
    }

    private void OnLoadFailed(AdError error)
    {
        OnAdFailedCallback(error);
        SignalBus.Get<AdLoadFailedSignal>().Invoke(new(Type, ConfigName, error, _enrichment));
    }

    private void OnDisplayFailed(AdError error, AdInfo? adInfo)
    {
        OnAdFailedToPlayCallback(error);
        SignalBus.Get<AdFailedToShowSignal>().Invoke(new(Type, adInfo, error, ConfigName, _enrichment));
    }

    private void OnRewardReceived(AdInfo adInfo)
    {
        _receivedReward = true;

        // Those who wait go on inside this call. So the reward and its count reach the disk together, in the moment in
        // which it is earned, and whoever closes the window now has either both or none.
        Complete(true);
        SignalBus.Get<RewardedAdFinishedSignal>().Invoke(adInfo, CurrentPlacement);
        SignalBus.Get<AdEarnedRewardSignal>().Invoke(new(adInfo, CurrentPlacement, _enrichment));
    }

    private void OnHidden(AdInfo adInfo)
    {
        SignalBus.Get<AdFinishedSignal>().Invoke(new(CalculateAdDuration(), Type, CurrentPlacement, adInfo));
        CoreLogger.Log($"Received Reward: {_receivedReward}");
        Complete(_receivedReward);
        SignalBus.Get<RewardedAdsHiddenSignal>().Invoke(new(_receivedReward, adInfo, CurrentPlacement));
        _receivedReward = false;
        OnAdHidden();
    }

    private void OnRevenuePaid(AdInfo adInfo)
    {
        if (!MainThread.IsCurrent)
        {
            MainThread.Post(() => OnRevenuePaid(adInfo));
            return;
        }

        AppCycleAnalyticsService.Instance.SendRewardedImpressionStat(
            adInfo.NetworkName, adInfo.NetworkPlacement, (float)adInfo.Revenue, adInfo.CreativeIdentifier, CurrentPlacement, adInfo.CreativeIdentifier);
        if (!ReportsImpressionEarly)
            SendAdImpressionAnalytics(adInfo);
    }

    private void SendAdImpressionAnalytics(AdInfo adInfo)
    {
        var revenue = (float)adInfo.Revenue;
        AppCycleAnalyticsService.Instance.SendAdImpression(
            Constants.AdPlatform, adInfo.NetworkName, revenue, AdUnit, adInfo.AdFormat, Constants.RevenueCurrency, CurrentPlacement,
            adInfo.CreativeIdentifier, ConfigName, _enrichment);
        MarketingAnalyticsService.Instance.SendAdImpression(revenue, adInfo.AdFormat);
        GameAnalyticsService.Instance.SendAdImpression(revenue, Constants.RevenueCurrency);
    }
}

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
    private readonly IConfigDefaultsService _toggles;
    private bool _receivedReward;

    public MaxRewarded(FullScreenAdOrder order, IConfigDefaultsService configDefaultsService) : base(order)
    {
        _toggles = configDefaultsService;
        RegisterEvents();
        Request();
    }

    private bool ReportsImpressionEarly => _toggles.GetToggle(Constants.AdImpressionEarlyFireKey, false);

    public override void Show(string placement)
    {
        base.Show(placement);
        SignalBus.Get<RewardedAdsDisplayRequestSignal>().Invoke(LastLoadedAdInfo, placement);
        if (LastLoadedAdInfo is { } adInfo && ReportsImpressionEarly)
            SendAdImpressionAnalytics(adInfo);
        Sdk.Show(AdUnit, placement);
    }

    protected override void RegisterEvents()
    {
        base.RegisterEvents();
        var events = Sdk.Events;
        Hear(events.RevenuePaid, OnRevenuePaid);
        Hear(events.RewardReceived, OnRewardReceived);
        Hear(events.Displayed, adInfo => SignalBus.Get<RewardedAdsStartedSignal>().Invoke(adInfo, CurrentPlacement));
        Hear(events.Clicked, adInfo => AppCycleAnalyticsService.Instance.SendAdClicked(adInfo, CurrentPlacement));
        Hear(events.Hidden, OnHidden);
    }

    private void OnRewardReceived(AdInfo adInfo)
    {
        _receivedReward = true;

        // The code that waits for the advert goes on inside this call. So the reward and its count reach the disk together, in the moment in
        // which it is earned, and whoever closes the window now has either both or none.
        Complete(true);
        SignalBus.Get<RewardedAdFinishedSignal>().Invoke(adInfo, CurrentPlacement);
        SignalBus.Get<AdEarnedRewardSignal>().Invoke(new(adInfo, CurrentPlacement, Enrichment));
    }

    private void OnHidden(AdInfo adInfo)
    {
        TellFinished(CurrentPlacement, adInfo);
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
            adInfo.CreativeIdentifier, ConfigName, Enrichment);
        MarketingAnalyticsService.Instance.SendAdImpression(revenue, adInfo.AdFormat);
        GameAnalyticsService.Instance.SendAdImpression(revenue, Constants.RevenueCurrency);
    }
}

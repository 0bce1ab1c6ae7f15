/*
 * Hears the signals for started rewarded and interstitial adverts and reports their revenue to the
 * marketing and game analytics. Rewarded adverts are also sent from here to the app cycle
 * analytics. Apart from that, AddParameters adds the player's advert indicators to events that are
 * being built, and needs no subscription for it.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Marketing;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads;

/// <summary>Reports each advert that is shown, and tells with every event whether this player sees any.</summary>
public sealed class AdsReports(IAppCycleAnalyticsService analytics, IInterstitialAdsService interstitials) : IService, IParameterSource
{
    private const string Currency = "USD";

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<RewardedAdsStartedSignal>(), OnRewardedShown)
            .On(SignalBus.Get<InterstitialAdsStartSignal>(), (ad, _) => ReportRevenue(ad));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        // Other groups leave the event as it came.
        if (group != ParameterGroup.InterstitialAds)
            return;

        var data = interstitials.GetAnalyticsData();
        // The first indicator is added in any case, the second only when it has a value, so its
        // absence from an event means null.
        analyticsEvent.AddParam("no_ads_ind", data.NoAdsPromotionIndication).AddParamIfNotNull("interstitial_ads_ind", data.InterstitialAdsIndication);
    }

    private static void ReportRevenue(AdInfo ad)
    {
        MarketingAnalyticsService.Instance.SendAdImpression(ad.Revenue, ad.FormatName);
        GameAnalyticsService.Instance.SendAdImpression(ad.Revenue, Currency);
    }

    private void OnRewardedShown(AdInfo ad, string placement)
    {
        // One rewarded advert gives two events here, rewarded_impression and ad_impression, before
        // its revenue is reported. ad.Placement is the one the advert carries, while placement
        // came with the signal and names the spot in the game.
        analytics.SendRewardedImpressionStat(ad.Network, ad.Placement, ad.Revenue, ad.CreativeIdentifier, placement, ad.CreativeIdentifier);
        analytics.SendAdImpression(
            ad.Network, ad.Network, ad.Revenue, adUnitId: null, ad.FormatName, Currency, placement, ad.CreativeIdentifier, adUnitName: null, enrichment: null);
        ReportRevenue(ad);
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.Marketing;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Ads.Network;
using static Oravine.Game.Economy.Ads.Interstitials.InterstitialAdsError;

namespace Oravine.Game.Economy.Ads.Reports;

[RootInstaller]
public sealed class InterstitialAdsAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<InterstitialAdsAnalyticsService>().AsInterfacesAndSelf();
}

/// <summary>Reports each interstitial and why none came, and tells with every event whether this player sees any.</summary>
public sealed class InterstitialAdsAnalyticsService(
    IInterstitialAdsService interstitials, IGameStateManager gameState, IConfigDefaultsService toggles, ILogger logger,
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AdsAnalyticsServiceBase(sender, decorator, logger, ErrorTags.Global), IParameterSource
{
    private bool ReportsImpressionEarly => toggles.GetToggle(Constants.AdImpressionEarlyFireKey, false);

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group != ParameterGroup.InterstitialAds)
            return;
        var data = interstitials.GetAnalyticsData();
        analyticsEvent.AddParam("no_ads_ind", data.NoAdsPromotionIndication).AddParamIfNotNull("interstitial_ads_ind", data.InterstitialAdsIndication);
    }

    public void OnInterstitialAdsUnlocked() => Try(() => Send(CreateEvent("interstitial_ads_activated")));

    protected override void Listen()
    {
        On(SignalBus.Get<InterstitialAdsDisplayRequestSignal>(), OnInterstitialAdsDisplayRequest);
        On(SignalBus.Get<InterstitialAdsStartSignal>(), OnInterstitialAdsStart);
        On(SignalBus.Get<InterstitialAdsEndSignal>(), OnInterstitialAdEnd);
        On(SignalBus.Get<InterstitialAdsErrorSignal>(), OnInterstitialAdError);
        Subscriptions.On<InterstetialAdsUnlocked>(OnInterstitialAdsUnlocked);
    }

    private static IAnalyticsEvent AddTrigger(IAnalyticsEvent report, string trigger) =>
        report.AddParam("type", InterstitialAdsConst.Type).AddParam("impression_source", trigger);

    private void OnInterstitialAdsDisplayRequest(InterstitialAdsStartSignalPayload request)
    {
        Send(AddTrigger(CreateEvent("ad_display_request").AddRequested(request.AdInfo), request.Trigger));
        if (ReportsImpressionEarly)
            FireAdImpression(request);
    }

    private void OnInterstitialAdsStart(InterstitialAdsStartSignalPayload start)
    {
        if (!ReportsImpressionEarly)
            FireAdImpression(start);
    }

    private void OnInterstitialAdEnd(AdInfo adInfo, string trigger) => Send(AddTrigger(CreateEvent("ad_closed"), trigger));

    private void OnInterstitialAdError(InterstitialAdsError error)
    {
        var name = error switch
        {
            Unspecified or FeatureDisabled or NoNetworkConnection or CantFindAd or NoAdsPack or ConfigNotLoaded or AdShowFailed => "interstitial_ads_error",
            FrequencyNotMet or CooldownLastInterstitial or CooldownLastRewarded or CooldownLastPurchase => "interstitial_ad_not_shown",
            _ => null,
        };
        if (name != null)
            Send(CreateEvent(name).AddParam("reason", error.GetEnumMemberValue()));
    }

    private void FireAdImpression(InterstitialAdsStartSignalPayload shown)
    {
        if (shown.AdInfo is not { } ad)
            return;
        var impression = CreateEvent("ad_impression").AddPlatform().AddOrigin(ad).AddRevenue(ad).AddParam("game_state", gameState.GameState);
        AddTrigger(impression, shown.Trigger).AddParam("ad_unit_name", ad.AdUnitIdentifier);
        if (toggles.GetToggle(Constants.MultipleAdsConfigKey, false))
            impression.AddParam("name", shown.AdUnitName);
        Send(impression.AddParams(shown.Enrichment));

        MarketingAnalyticsService.Instance.SendAdImpression((float)ad.Revenue, ad.AdFormat);
        GameAnalyticsService.Instance.SendAdImpression((float)ad.Revenue, Constants.RevenueCurrency);
    }

    private void Send(IAnalyticsEvent report)
    {
        var data = interstitials.GetAnalyticsData();
        report
            .AddParam("min_level", data.UnlockLevel)
            .AddParam("interstitial_ads_counter", data.InterstitialAdsCounter)
            .AddParam("configuration_name", data.ConfigurationName)
            .Send();
    }
}

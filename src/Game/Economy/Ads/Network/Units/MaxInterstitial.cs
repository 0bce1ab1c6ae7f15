using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Interstitials;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>An interstitial unit of the mediation. It loads as it is made, and reports each step of its advert.</summary>
public sealed class MaxInterstitial : InterstitialAd
{
    private string _trigger = "";

    public MaxInterstitial(FullScreenAdOrder order) : base(order)
    {
        RegisterEvents();
        Request();
    }

    public override void Show(string trigger)
    {
        _trigger = trigger;
        base.Show(trigger);
        SignalBus.Get<InterstitialAdsDisplayRequestSignal>().Invoke(Describe(LastLoadedAdInfo));
        Sdk.Show(AdUnit, trigger);
    }

    protected override void RegisterEvents()
    {
        base.RegisterEvents();
        var events = Sdk.Events;
        Hear(events.Hidden, OnHidden);
        Hear(events.Displayed, adInfo => SignalBus.Get<InterstitialAdsStartSignal>().Invoke(Describe(adInfo)));
        Hear(events.Clicked, _ => OnClicked());
    }

    private static void OnClicked()
    {
        ServiceLocator.Get<VLMAnalytics>()!.LogGenericEvent("inter_click");
        AppCycleAnalyticsService.Instance.SendInterClicked();
    }

    private InterstitialAdsStartSignalPayload Describe(AdInfo? adInfo) => new(adInfo, _trigger, ConfigName, Enrichment);

    private void OnHidden(AdInfo adInfo)
    {
        TellFinished(_trigger, adInfo);
        SignalBus.Get<InterstitialAdsEndSignal>().Invoke(adInfo, _trigger);
        Complete();
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Interstitials;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>An interstitial unit of the mediation. It loads as it is made, and reports each step of its advert.</summary>
public sealed class MaxInterstitial : InterstitialAd
{
    private const string Type = AdUnitTypeHelper.Interstitial;

    private readonly IFullScreenAds _sdk;
    private readonly Dictionary<string, object?> _enrichment;
    private readonly string _requestSource;
    private string _trigger = "";

    public MaxInterstitial(
        IFullScreenAds sdk, string adUnit, string? configName, Dictionary<string, object?>? enrichment, string requestSource, AdInfo? initialAdInfo)
        : base(adUnit, configName)
    {
        (_sdk, _enrichment, _requestSource, LastLoadedAdInfo) = (sdk, enrichment ?? [], requestSource, initialAdInfo);
        RegisterEvents();
        Request();
    }

    public AdInfo? LastLoadedAdInfo { get; private set; }

    public override void Request()
    {
        base.Request();
        _sdk.Load(AdUnit);
        SignalBus.Get<AdRequestedSignal>().Invoke(new(Type, _requestSource, _enrichment));
    }

    public override bool IsLoaded() => _sdk.IsReady(AdUnit);

    public override void Show(string trigger)
    {
        _trigger = trigger;
        base.Show(trigger);
        SignalBus.Get<InterstitialAdsDisplayRequestSignal>().Invoke(Describe(LastLoadedAdInfo));
        _sdk.Show(AdUnit, trigger);
    }

    public override void SetEnrichmentParam(string key, object? value) => _enrichment[key] = value;

    public override Dictionary<string, object?> GetEnrichmentParams() => _enrichment;

    protected override void RegisterEvents()
    {
        var events = _sdk.Events;
        Hear(events.Loaded, OnLoaded);
        Hear(events.LoadFailed, OnLoadFailed);
        Hear(events.DisplayFailed, OnDisplayFailed);
        Hear(events.Hidden, OnHidden);
        Hear(events.Displayed, adInfo => SignalBus.Get<InterstitialAdsStartSignal>().Invoke(Describe(adInfo)));
        Hear(events.Clicked, _ => OnClicked());
        Hear(events.ExpiredAdReloaded, (expired, fresh) => HandleExpiredAdReloaded(Type, expired, fresh));
    }

    private static void OnClicked()
    {
        ServiceLocator.Get<VLMAnalytics>()!.LogGenericEvent("inter_click");
        AppCycleAnalyticsService.Instance.SendInterClicked();
    }

    private InterstitialAdsStartSignalPayload Describe(AdInfo? adInfo) => new(adInfo, _trigger, ConfigName, _enrichment);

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

    private void OnHidden(AdInfo adInfo)
    {
        SignalBus.Get<AdFinishedSignal>().Invoke(new(CalculateAdDuration(), Type, _trigger, adInfo));
        SignalBus.Get<InterstitialAdsEndSignal>().Invoke(adInfo, _trigger);
        Complete();
    }
}

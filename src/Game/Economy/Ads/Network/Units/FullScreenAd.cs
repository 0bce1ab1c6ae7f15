using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network.Units;

/// <summary>What a full-screen unit loads, and how its reports call it.</summary>
/// <param name="Type">The kind of advert.</param>
/// <param name="Enrichment">What all its reports tell of how it was chosen.</param>
/// <param name="InitialAdInfo">The advert that the unit before it had loaded last.</param>
public sealed record FullScreenAdOrder(
    IFullScreenAds Sdk, string Type, string AdUnit, string? ConfigName, Dictionary<string, object?>? Enrichment, string RequestSource, AdInfo? InitialAdInfo);

/// <summary>A unit whose advert covers the game. It reports each step of the advert's way through the mediation.</summary>
public abstract class FullScreenAd(FullScreenAdOrder order) : AdBase(order.AdUnit, order.ConfigName)
{
    public AdInfo? LastLoadedAdInfo { get; private set; } = order.InitialAdInfo;

    protected IFullScreenAds Sdk => order.Sdk;

    protected Dictionary<string, object?> Enrichment { get; } = order.Enrichment ?? [];

    public override void Request()
    {
        HasUnusedAd = false;
        Sdk.Load(AdUnit);
        SignalBus.Get<AdRequestedSignal>().Invoke(new(order.Type, order.RequestSource, Enrichment));
    }

    public override bool IsLoaded() => Sdk.IsReady(AdUnit);

    public override void SetEnrichmentParam(string key, object? value) => Enrichment[key] = value;

    public override Dictionary<string, object?> GetEnrichmentParams() => Enrichment;

    protected override void RegisterEvents()
    {
        var events = Sdk.Events;
        Hear(events.Loaded, OnLoaded);
        Hear(events.LoadFailed, OnLoadFailed);
        Hear(events.DisplayFailed, OnDisplayFailed);
        Hear(events.ExpiredAdReloaded, (expired, fresh) => HandleExpiredAdReloaded(order.Type, expired, fresh));
    }

    protected abstract void OnAdFailedToPlayCallback(AdError error);

    protected void TellFinished(string trigger, AdInfo adInfo) => SignalBus.Get<AdFinishedSignal>().Invoke(new(CalculateAdDuration(), order.Type, trigger, adInfo));

    private void OnLoaded(AdInfo adInfo)
    {
        (Revenue, LastLoadedAdInfo) = (adInfo.Revenue, adInfo);
        OnAdLoadedCallback();
        SignalBus.Get<MaxAdsLoadedSignal>().Invoke(new(adInfo, order.Type, ConfigName, Enrichment));
    }

    private void OnLoadFailed(AdError error)
    {
        OnAdFailedCallback(error);
        SignalBus.Get<AdLoadFailedSignal>().Invoke(new(order.Type, ConfigName, error, Enrichment));
    }

    private void OnDisplayFailed(AdError error, AdInfo? adInfo)
    {
        OnAdFailedToPlayCallback(error);
        SignalBus.Get<AdFailedToShowSignal>().Invoke(new(order.Type, adInfo, error, ConfigName, Enrichment));
    }
}

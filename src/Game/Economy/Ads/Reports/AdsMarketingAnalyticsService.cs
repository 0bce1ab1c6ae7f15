using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads.Reports;

[RootInstaller]
public sealed class AdsMarketingAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<AdsMarketingAnalyticsService>().AsInterfacesAndSelf();
}

/// <summary>Follows adverts of both types through their funnel, from the request to the reward.</summary>
public sealed class AdsMarketingAnalyticsService(ILogger logger, IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AdsAnalyticsServiceBase(sender, decorator, logger, LogTag)
{
    private const string LogTag = "AdsMarketing";

    private readonly Dictionary<string, AdTypeState> _states = [];

    protected override void Listen()
    {
        On(SignalBus.Get<AdTriggeredSignal>(), ad => CreateEvent("ad_triggered").AddParam("type", ad.Type).AddParam("reason", ad.Reason).Send());
        On(SignalBus.Get<AdRequestedSignal>(), OnRequested);
        On(SignalBus.Get<MaxAdsLoadedSignal>(), OnLoaded);
        On(SignalBus.Get<AdLoadFailedSignal>(), OnLoadFailed);
        On(SignalBus.Get<AdExpiredReloadedSignal>(), OnExpiredReloaded);
        On(SignalBus.Get<AdWinnerConfirmedSignal>(), winner => StateOf(winner.Type).Enrichment = winner.Enrichment);
        On(SignalBus.Get<AdSlotCreatedSignal>(), slot => SendOfSlot("ad_slot_created", slot));
        On(SignalBus.Get<AdWatchButtonClickedSignal>(), slot => SendOfSlot("rewarded_ad_watch_button_clicked", slot));
        On(SignalBus.Get<AdFailedToShowSignal>(), OnFailedToShow);
        On(SignalBus.Get<AdEarnedRewardSignal>(), OnEarnedReward);
    }

    private void OnRequested(AdRequestedSignalPayload request) =>
        CreateEvent("ad_requested").AddParam("type", request.Type).AddParam("source", request.Source).AddParams(request.Enrichment).Send();

    private void OnLoaded(MaxAdsLoadedSignalPayload loaded)
    {
        var state = StateOf(loaded.ImpressionSource);
        (state.LastLoadedAdInfo, state.AdUnitName) = (loaded.AdInfo, loaded.ConfigurationName);
        Begin("ad_loaded_completed", loaded.ImpressionSource, loaded.ConfigurationName, loaded.AdInfo).AddParams(loaded.Enrichment).Send();
    }

    private void OnLoadFailed(AdLoadFailedSignalPayload failed) =>
        Begin("ad_loaded_failed", failed.Type, failed.AdUnitName, ad: null).AddParam("reason", failed.Error?.Message ?? "").AddParams(failed.Enrichment).Send();

    private void OnExpiredReloaded(AdExpiredReloadedSignalPayload expired) => Begin("ad_expired_reloaded", expired.Type, expired.AdUnitName, expired.NewAdInfo)
        .AddParam("expired_ad_source", expired.ExpiredAdInfo?.NetworkName ?? "")
        .AddParams(expired.Enrichment)
        .Send();

    private void OnFailedToShow(AdFailedToShowSignalPayload failed) => Begin("ad_failed_to_show", failed.Type, failed.AdUnitName, failed.AdInfo)
        .AddParam("reason", failed.Error?.Message ?? "")
        .AddParams(failed.Enrichment)
        .Send();

    private void OnEarnedReward(AdEarnedRewardSignalPayload earned) =>
        Begin("ad_earned_reward", AdUnitTypeHelper.Rewarded, earned.AdInfo?.AdUnitIdentifier, earned.AdInfo)
            .AddParam("reason", "rewarded")
            .AddParams(earned.Enrichment)
            .Send();

    private void SendOfSlot(string name, AdSlotCreatedSignalPayload slot)
    {
        var state = StateOf(slot.Type);
        Begin(name, slot.Type, state.AdUnitName, state.LastLoadedAdInfo).AddParam("impression_source", slot.ImpressionSource).AddParams(state.Enrichment).Send();
    }

    private IAnalyticsEvent Begin(string name, string type, string? unitName, AdInfo? ad) =>
        CreateEvent(name).AddParam("type", type).AddParam("ad_unit_name", unitName ?? "").AddPlatform().AddParam("ad_source", ad?.NetworkName ?? "");

    private AdTypeState StateOf(string type) => _states.TryGetValue(type, out var state) ? state : _states[type] = new();

    /// <summary>What a slot's events tell, which have no advert of their own.</summary>
    private sealed class AdTypeState
    {
        public Dictionary<string, object?>? Enrichment { get; set; }

        public AdInfo? LastLoadedAdInfo { get; set; }

        public string? AdUnitName { get; set; }
    }
}

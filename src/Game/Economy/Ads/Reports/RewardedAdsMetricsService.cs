/*
 * Turns three kinds of signal into events of one metric, told apart by their type dimension.
 * Listen makes the subscriptions, and each handler maps its payload straight to dimensions without
 * keeping any state.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads.Reports;

/// <summary>Counts the mediation's start, and the start and the end of each rewarded advert.</summary>
public sealed class RewardedAdsMetricsService(IMetricsReporter metrics) : IListener
{
    private const string Metric = "rewarded_ads";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<MaxSdkInitializedSignal>(), (sdk, _, _) => metrics.Send(Metric, [new("type", "max_sdk_initialized"), Status(sdk.IsSuccessfullyInitialized)]))
        .On(SignalBus.Get<RewardedAdsStartedSignal>(), OnStarted)
        .On(SignalBus.Get<RewardedAdsHiddenSignal>(), OnHidden);

    private static MetricDimension Status(bool isSuccess) => new("status", isSuccess ? "success" : "failed");

    private void OnStarted(AdInfo ad, string placement) =>
        metrics.Send(Metric, [new("type", "ads_started"), new("id", ad.AdUnitIdentifier), new("placement", placement)]);

    /// <summary>
    /// The advert's revenue goes out as the metric's value, cast to float; the other two events
    /// carry none. An advert that closes without being completed is sent as well, with the status
    /// failed.
    /// </summary>
    private void OnHidden(RewardedAdsHiddenPayload hidden) => metrics.Send(
        Metric, (float)hidden.Info.Revenue,
        [new("type", "ad_closed"), new("id", hidden.Info.AdUnitIdentifier), Status(hidden.IsCompleted), new("placement", hidden.Placement)]);
}

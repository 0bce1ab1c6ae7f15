/*
 * Translates the signals of a track's life into metrics. Listen ties each signal to a handler;
 * most go through the shared live op metrics service under one metric name, while shown
 * accumulations are sent straight to the reporter.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.Progress;

/// <summary>Reports the moments of each track's life as metrics.</summary>
public sealed class GenericProgressMetricsService(IMetricsReporter metricsReporter, ILiveOpMetricsService liveOpMetrics) : IListener
{
    private const string MetricName = "generic_progress";

    /// <summary>
    /// The handlers belong to the subscriptions passed in. This service keeps no hold on them, so
    /// they last until the owner clears those.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<GenericProgressActivatedSignal>(), id => liveOpMetrics.OnLiveOpEventActivated(MetricName, id))
        .On(SignalBus.Get<GenericProgressActivatedFailedSignal>(), failed => liveOpMetrics.OnLiveOpEventActivatedFailed(MetricName, failed.EventId, failed.Error))
        .On(SignalBus.Get<GenericProgressDeactivatedSignal>(), id => liveOpMetrics.OnLiveOpEventDeactivated(MetricName, id))
        .On(SignalBus.Get<GenericProgressAccumulationShownSignal>(), OnGenericProgressAccumulationShown)
        .On(SignalBus.Get<GenericProgressFtueShownSignal>(), id => liveOpMetrics.OnLiveOpEventFtueShown(MetricName, id))
        .On(SignalBus.Get<GenericProgressInfoButtonClickedSignal>(), id => liveOpMetrics.OnLiveOpEventInfoButtonClicked(MetricName, id));

    /// <summary>
    /// The point travels as the number of the metric, not as a label: point 3 is sent as 3 beside
    /// the type and the event id.
    /// </summary>
    private void OnGenericProgressAccumulationShown(string eventId, int accumulationPoint) =>
        metricsReporter.Send(MetricName, accumulationPoint, [new("type", "accumulation_shown"), new("event_id", eventId)]);
}

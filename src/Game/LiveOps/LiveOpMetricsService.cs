using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps;

/// <summary>Reports the moments of an event under the metric that its feature names.</summary>
public interface ILiveOpMetricsService
{
    void OnLiveOpEventActivated(string eventName, string eventId);

    void OnLiveOpEventActivatedFailed(string eventName, string eventId, string? error = null);

    void OnLiveOpEventDeactivated(string eventName, string eventId);

    void OnLiveOpEventFtueShown(string eventName, string eventId);

    void OnLiveOpEventInfoButtonClicked(string eventName, string eventId);
}

/// <inheritdoc cref="ILiveOpMetricsService"/>
public sealed class LiveOpMetricsService(IMetricsReporter metricsReporter) : ILiveOpMetricsService
{
    public void OnLiveOpEventActivated(string eventName, string eventId) => Send(eventName, "event_activated", eventId, [new("status", "OK")]);

    public void OnLiveOpEventActivatedFailed(string eventName, string eventId, string? error = null) => Send(
        eventName, "event_activated", eventId, string.IsNullOrEmpty(error) ? [new("status", "ERROR")] : [new("status", "ERROR"), new("reason", error)]);

    public void OnLiveOpEventDeactivated(string eventName, string eventId) => Send(eventName, "event_deactivated", eventId);

    public void OnLiveOpEventFtueShown(string eventName, string eventId) => Send(eventName, "popup_ftue_shown", eventId);

    public void OnLiveOpEventInfoButtonClicked(string eventName, string eventId) => Send(eventName, "popup_info_button_clicked", eventId);

    private void Send(string eventName, string type, string eventId, params MetricDimension[] further) =>
        metricsReporter.Send(eventName, [new("type", type), new("event_id", eventId), .. further]);
}

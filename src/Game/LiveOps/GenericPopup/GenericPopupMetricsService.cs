using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>Counts what happens to announcements.</summary>
public sealed class GenericPopupMetricsService(IMetricsReporter metricsReporter) : IListener
{
    public const string MetricName = "client_generic_popup";
    private const string Closed = "popup_closed";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<GenericPopupTriggeredSignal>(), view => SendShow("triggered", view))
        .On(SignalBus.Get<GenericPopupShownSignal>(), shown => SendShow("popup_impression", shown.ViewData))
        .On(SignalBus.Get<GenericPopupIconShownSignal>(), shown => Send("icon_shown", Of(shown.ViewData.Id)))
        .On(SignalBus.Get<GenericPopupButtonClickedSignal>(), OnButtonClicked)
        .On(SignalBus.Get<GenericPopupClosedSignal>(), (_, id) => Send(Closed, Of(id)))
        .On(SignalBus.Get<GenericPopupOpenUrlSignal>(), link => Send("open_url", new MetricDimension("source", link.Url)));

    private static MetricDimension Of(string eventId) => new("reason", eventId);

    // The closing button thus counts twice: for its click, and for the close.
    private void OnButtonClicked(GenericPopupButtonClickedSignal.Payload click) =>
        Send(click.ClickedButton == GenericPopupButtonClickedSignal.CloseButton ? Closed : "button_clicked", Of(click.ViewData.Id));

    private void SendShow(string action, GenericPopupViewData view) => Send(action, Of(view.Id), new("source", view.ImpressionSource));

    private void Send(string action, params MetricDimension[] more) => metricsReporter.Send(MetricName, [new("action", action), .. more]);
}

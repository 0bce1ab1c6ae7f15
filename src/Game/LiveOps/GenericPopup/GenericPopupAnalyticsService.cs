/*
 * Turns the signals of generic pop-ups into analytics events. The opened, closed and button
 * reports share SendPopup, while the icon and the opened link build their own events; the
 * configuration and date parameters come from common helpers. Each report runs inside Guard and
 * calls Send last, so one that fails on bad data is logged and not sent half filled, and the error
 * doesn't reach the code that raised the signal.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>Reports the life of the pop-ups that the backend defines.</summary>
public sealed class GenericPopupAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator, ILogger logger)
    : AnalyticsServiceBase(sender, decorator), IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<GenericPopupShownSignal>(), shown => SendPopup("generic_popup_opened", shown.ViewData, shown.Data))
        .On(SignalBus.Get<GenericPopupClosedByUserSignal>(), closed => SendPopup("generic_popup_closed", closed.ViewData, closed.Data))
        .On(SignalBus.Get<GenericPopupButtonClickedSignal>(), OnGenericPopupCtaClicked)
        .On(SignalBus.Get<GenericPopupIconShownSignal>(), OnGenericPopupIconShown)
        .On(SignalBus.Get<GenericPopupOpenUrlSignal>(), OnOpenUrlClicked);

    /// <summary>
    /// Throws when the event has no theme, which makes Guard drop the whole report.
    /// </summary>
    private static void AddConfiguration(IAnalyticsEvent analyticsEvent, GenericPopupLiveOpData data)
    {
        analyticsEvent
            .AddParam("configuration_id", data.Name)
            .AddParam("frequency", ByTrigger(trigger => trigger.Frequency))
            .AddParam("capping", ByTrigger(trigger => trigger.Capping))
            .AddParam("first_run", ByTrigger(trigger => trigger.FirstRun))
            .AddParam("event_priority", data.Priority)
            .AddParam("creative", (data.Theme ?? throw new InvalidDataException($"{data.Name} has no theme")).Id);

        // Writes one JSON object keyed by trigger name: triggers A and B with frequencies 3 and 1
        // give {"A":3,"B":1}. No triggers give {}, and a missing name becomes an empty key. Names
        // must differ, since ToDictionary throws on a repeated key.
        string ByTrigger(Func<LiveOpTriggerData, int> value) => Json.Write((data.DisplayTriggers ?? []).ToDictionary(trigger => trigger.Trigger ?? "", value));
    }

    /// <summary>
    /// An event without an end reports null for time_left. Otherwise the cast cuts off the
    /// fraction, so 90 seconds left are reported as 1 minute.
    /// </summary>
    private static void AddDates(IAnalyticsEvent analyticsEvent, GenericPopupViewData view, GenericPopupLiveOpData data) => analyticsEvent
        .AddParam("start_date", data.StartDate)
        .AddParam("end_date", data.EndDate)
        .AddParam("time_left", data.EndDate == null ? null : (int)view.TimeLeft.Value.TotalMinutes);

    private void OnGenericPopupCtaClicked(GenericPopupButtonClickedSignal.Payload click) =>
        SendPopup("generic_popup_button_clicked", click.ViewData, click.Data, click.ClickedButton);

    private void OnGenericPopupIconShown(GenericPopupIconShownSignal.Payload shown) => Guard("badge_in", () =>
    {
        var badge = CreateEvent("badge_in").AddParam("event_id", shown.ViewData.Id).AddParam("group_type", "generic_popup");
        AddConfiguration(badge, shown.Data);
        AddDates(badge, shown.ViewData, shown.Data);
        badge.Send();
    });

    private void OnOpenUrlClicked(GenericPopupOpenUrlSignal.Payload click) =>
        Guard(nameof(OnOpenUrlClicked), () => CreateEvent("open_url_button_click").AddParam("url", click.Url).Send());

    private void SendPopup(string name, GenericPopupViewData view, GenericPopupLiveOpData data, string? clickedButton = null) => Guard(name, () =>
    {
        var popup = CreateEvent(name).AddParam("event_id", view.Id);
        AddConfiguration(popup, data);
        // The first text of each key wins; without DistinctBy a repeated key would make
        // ToDictionary throw and lose the report.
        popup.AddParam("msg", Json.Write(view.LocalizationInformationList.DistinctBy(text => text.Key).ToDictionary()));
        AddDates(popup, view, data);
        popup.AddParam("impression_source", view.ImpressionSource);
        // Only button clicks pass a name, so the opened and closed events carry neither of these
        // parameters. The action is "close" for the main button and the close button alike.
        if (clickedButton != null)
            popup.AddParam("clicked_button", clickedButton).AddParam("action", "close");
        // The page is left out, not sent empty, when the current screen has no analytics name.
        if (AnalyticUtils.GetCurrentScreenAnalyticsName() is { Length: > 0 } page)
            popup.AddParam("page_name", page);
        popup.Send();
    });

    /// <summary>
    /// Runs the report at once and catches whatever it throws. The name serves only the log, so it
    /// needn't be that of an event.
    /// </summary>
    private void Guard(string name, Action report)
    {
        try
        {
            report();
        }
        catch (Exception error)
        {
            logger.Error($"Error reporting {name}. {error}");
        }
    }
}

[RootInstaller]
public sealed class GenericPopupAnalyticsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GenericPopupAnalyticsService>().AsInterfaces();
}

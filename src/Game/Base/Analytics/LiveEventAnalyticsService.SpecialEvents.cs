/*
 * Builds and sends the analytics events that follow a special event: activated, joined, badge
 * shown or clicked, and popup displayed, clicked or closed. The overloads that take a record
 * unpack it and pass plain values on. Each event begins in CreateSpecialEvent, which puts the
 * common parameters on it; the calling method then adds its own values and the segment, and ends
 * with Send. The builders that return an event leave Send to their caller. Dates are judged
 * against the clock while the event is built, so build it when the thing happens.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics;

// What the older pass, the win streak and the golden tile quest tell alike.
public sealed partial class LiveEventAnalyticsService
{
    /// <summary>
    /// Listen hooks this overload to the win streak's created signal. It passes no configuration
    /// name, so configuration_name stays out of the event.
    /// </summary>
    public void SendOnlineSpecialEventActivatedStat(OnlineSpecialEvent record) => SendSpecialEventActivatedStat(
        record.eventId, record.eventName, record.action, record.totalMissionsCount, record.startTime, record.endTime, record.themeName, record.segment);

    /// <summary>
    /// Takes the name before the id, the reverse of SendSpecialEventActivatedStat, and swaps them
    /// when it forwards. Both are strings, so a mixed-up call compiles and would report the name as
    /// event_id and the id as type.
    /// </summary>
    public void SendOnlineSpecialEventActivatedStat(
        string eventName, string eventId, string action, int totalMissionsCount, DateTime start, DateTime end, string themeName,
        string? segment = null, string? configurationName = null) =>
        SendSpecialEventActivatedStat(eventId, eventName, action, totalMissionsCount, start, end, themeName, segment, configurationName);

    public void SendSpecialEventActivatedStat(
        string eventId, string type, string action, int totalMissionsCount, DateTime start, DateTime end, string themeName,
        string? segment = null, string? configurationName = null)
    {
        var activated = CreateSpecialEvent("special_event_activated", eventId, type, totalMissionsCount, start, end, themeName).AddParam("action", action);
        // The types are matched exactly, case included, and at most one branch runs. Any other
        // type gets no additions here.
        if (type == GaeStreakEventType)
            AddGaeStreakActivationParams(activated);
        else if (type == GaeEventType)
            AddGaeOrigin(activated);
        WithSegment(activated, segment).AddParamIfNotNull("configuration_name", NullIfEmpty(configurationName)).Send();
    }

    /// <summary>
    /// The record's eventName is what the event reports as type, here and in the other overloads
    /// that take a record.
    /// </summary>
    public void SendSpecialEventJoinedStat(OnlineSpecialEvent record) => SendSpecialEventJoinedStat(
        record.eventId, record.eventName, record.totalMissionsCount, record.startTime, record.endTime, record.themeName, record.segment);

    public void SendSpecialEventJoinedStat(
        string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName, string? segment = null) =>
        WithSegment(CreateSpecialEvent("special_event_joined", eventId, type, totalMissionsCount, start, end, themeName), segment).Send();

    /// <summary>
    /// Goes through BuildSpecialEventAnalytics, which adds the state and unlock level that
    /// CreateSpecialEventBadgeInStat alone would leave out.
    /// </summary>
    public void SendSpecialEventBadgeInStat(OnlineSpecialEvent record) => BuildSpecialEventAnalytics(record).Send();

    public void SendGaeEventBadgeInStat(OnlineGaeEvent record) => BuildSpecialEventAnalytics(record).Send();

    public void SendSpecialEventBadgeClickedStat(OnlineSpecialEvent record) => SendSpecialEventBadgeClickedStat(
        record.eventId, record.eventName, record.totalMissionsCount, record.startTime, record.endTime, record.themeName, record.segment,
        record.State, record.UnlockLevel);

    /// <summary>
    /// A caller who leaves out state and unlockLevel sends the click without them. An unlock level
    /// of 0 is a value and not null, so it is still added.
    /// </summary>
    public void SendSpecialEventBadgeClickedStat(
        string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName,
        string? segment = null, string? state = null, int? unlockLevel = null)
    {
        var clicked = WithSegment(CreateSpecialEvent("badge_clicked", eventId, type, totalMissionsCount, start, end, themeName), segment);
        WithBadgeState(clicked, state, unlockLevel).Send();
    }

    public void SendSpecialEventPopupDisplayedStat(OnlineSpecialEvent record, string pageName, IReadOnlyDictionary<string, object?>? extraParams = null) =>
        SendSpecialEventPopupDisplayedStat(
            record.eventId, record.eventName, record.totalMissionsCount, record.startTime, record.endTime, record.themeName, pageName, record.segment, extraParams);

    public void SendSpecialEventPopupDisplayedStat(
        string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName, string pageName,
        string? segment = null, IReadOnlyDictionary<string, object?>? extraParams = null)
    {
        var displayed = CreateSpecialEvent("special_event_popup_displayed", eventId, type, totalMissionsCount, start, end, themeName);
        // The extra parameters follow the common ones and come before page_name and segment. Keep
        // their keys distinct from those, or one key is added twice.
        WithSegment(displayed.AddParams(extraParams).AddParam("page_name", pageName), segment).Send();
    }

    /// <summary>
    /// The action is read from the record, from the same field that the activated event reports. A
    /// caller with another action to tell needs the overload that takes it as an argument.
    /// </summary>
    public void SendSpecialEventPopupClickedStat(OnlineSpecialEvent record, string pageName) => SendSpecialEventPopupClickedStat(
        record.eventId, record.eventName, record.totalMissionsCount, record.startTime, record.endTime, record.themeName, pageName, record.action, record.segment);

    public void SendSpecialEventPopupClickedStat(
        string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName, string pageName, string action,
        string? segment = null)
    {
        var clicked = CreateSpecialEvent("special_event_popup_clicked", eventId, type, totalMissionsCount, start, end, themeName);
        WithSegment(clicked.AddParam("page_name", pageName).AddParam("action", action), segment).Send();
    }

    public void SendSpecialEventPopupClosedStat(OnlineSpecialEvent record, string pageName, IReadOnlyDictionary<string, object?>? extraParams = null) =>
        SendSpecialEventPopupClosedStat(
            record.eventId, record.eventName, record.totalMissionsCount, record.startTime, record.endTime, record.themeName, pageName, record.segment, extraParams);

    public void SendSpecialEventPopupClosedStat(
        string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName, string pageName,
        string? segment = null, IReadOnlyDictionary<string, object?>? extraParams = null)
    {
        // Carries the same parameters as the displayed event, so a popup's opening and closing can
        // be compared by event_id and page_name. A parameter added to one is likely wanted in the
        // other.
        var closed = CreateSpecialEvent("special_event_popup_closed", eventId, type, totalMissionsCount, start, end, themeName);
        WithSegment(closed.AddParams(extraParams).AddParam("page_name", pageName), segment).Send();
    }

    /// <summary>The event "badge_in", for a caller that adds to it before sending.</summary>
    public IAnalyticsEvent CreateSpecialEventBadgeInStat(
        string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName, string? segment = null) =>
        WithSegment(CreateSpecialEvent("badge_in", eventId, type, totalMissionsCount, start, end, themeName), segment);

    /// <inheritdoc cref="CreateSpecialEventBadgeInStat"/>
    public IAnalyticsEvent BuildSpecialEventAnalytics(OnlineSpecialEvent record) => WithBadgeState(
        CreateSpecialEventBadgeInStat(record.eventId, record.eventName, record.totalMissionsCount, record.startTime, record.endTime, record.themeName, record.segment),
        record.State, record.UnlockLevel);

    /// <summary>
    /// The id goes out twice, as event_id and as configuration_id. Minutes are cut to whole numbers
    /// towards zero: an event of 90.5 minutes has a duration of 90. With 45 minutes gone since the
    /// start, time_left is 45, and well before the start it is negative.
    /// </summary>
    private static IAnalyticsEvent AddGenericParamsForLiveOpEvents(
        IAnalyticsEvent analyticsEvent, string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName)
    {
        // Decided once, so that both dates are given or both are null. Outside the event's time
        // only the dates become null; duration and time_left are still worked out.
        var isActive = IsSpecialEventActive(start, end);
        return analyticsEvent
            .AddParam("event_id", eventId)
            .AddParam("configuration_id", eventId)
            .AddParam("type", type)
            .AddParam("start_date", isActive ? start.ToUnixTimeMilliseconds() : null)
            .AddParam("end_date", isActive ? end.ToUnixTimeMilliseconds() : null)
            .AddParam("total_missions_count", totalMissionsCount)
            .AddParam("duration", (int)(end - start).TotalMinutes)
            // Despite its name, the reports expect the minutes since the start here.
            .AddParam("time_left", (int)(Stage.Clock.UtcNow - start).TotalMinutes)
            .AddParam("creative", themeName);
    }

    /// <summary>
    /// The clock is read once, so both comparisons see the same instant. The start is inside and
    /// the end is not: from 10:00 to 12:00, an event is active at 10:00 and no longer at 12:00.
    /// DateTime comparisons ignore the kind, so both bounds must be in UTC.
    /// </summary>
    private static bool IsSpecialEventActive(DateTime start, DateTime end) => Stage.Clock.UtcNow is var now && start <= now && now < end;

    /// <summary>
    /// An empty segment counts as none: NullIfEmpty turns it into null, and the parameter is then
    /// left off instead of being sent blank.
    /// </summary>
    private static IAnalyticsEvent WithSegment(IAnalyticsEvent analyticsEvent, string? segment) =>
        analyticsEvent.AddParamIfNotNull("segment", NullIfEmpty(segment));

    private static IAnalyticsEvent WithBadgeState(IAnalyticsEvent analyticsEvent, string? state, int? unlockLevel) =>
        analyticsEvent.AddParamIfNotNull("state", NullIfEmpty(state)).AddParamIfNotNull("unlock_level", unlockLevel);

    /// <summary>
    /// The special events all start here, so a parameter added to the common ones reaches every one
    /// of them.
    /// </summary>
    private IAnalyticsEvent CreateSpecialEvent(string name, string eventId, string type, int totalMissionsCount, DateTime start, DateTime end, string themeName) =>
        AddGenericParamsForLiveOpEvents(CreateEvent(name), eventId, type, totalMissionsCount, start, end, themeName);
}

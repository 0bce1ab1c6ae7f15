using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.LiveOps.Weekly;

/// <summary>An event that needs no calendar: it works out its runs from the weekdays of its configuration, on the events' clock.</summary>
public abstract class LiveEventBase<TData, TConfig, TLiveEventHistory, TLiveEventNotificationController>(
    TLiveEventNotificationController notificationController, ITimeProvider time, IReadOnlyPlayerProgress player, LobbyNotificationManager lobbyMarks)
    where TData : LiveEventData<TLiveEventHistory>
    where TConfig : LiveEventConfigData
    where TLiveEventHistory : LiveEventHistory, new()
    where TLiveEventNotificationController : LiveEventNotificationController
{
    private const int DaysOfWeek = 7;
    private const long SecondsOfWeek = DaysOfWeek * 24 * 3600;

    public TData LiveEventData { get; private set; } = null!;

    public TConfig LiveEventConfigData { get; private set; } = null!;

    protected TLiveEventNotificationController NotificationController => notificationController;

    private DateTime Now => time.LosAngeles;

    public virtual void Initialize(TData liveEventData, TConfig liveEventConfigData)
    {
        (LiveEventData, LiveEventConfigData) = (liveEventData, liveEventConfigData);
        if (!IsActive())
        {
            notificationController.ClearAllNotifications();
            return;
        }

        GetRemainingDurationAsSeconds();
        CheckIfThePlayerIsInTheTournamentThatShouldBe();
    }

    public bool IsActive() => LiveEventConfigData.enabled && player.Progress >= LiveEventConfigData.firstLevelToShow;

    /// <summary>Whether a run is on; one that is over gives way to the next first.</summary>
    public bool IsLive() => IsActive() && GetRemainingDurationAsSeconds() >= 0 && LiveEventConfigData.DurationInSeconds() >= GetRemainingDurationAsSeconds();

    /// <summary>Whether the stored run is on. Changes nothing.</summary>
    public bool CheckIsLive() =>
        IsActive() && OnlyGetRemainingDurationAsSeconds() is >= 0 and var remaining && LiveEventConfigData.DurationInSeconds() >= remaining;

    public virtual bool CheckLockedBadgeState() => false;

    public virtual bool ShouldShowAtSessionStart(bool willTryShowAutomatically) => IsLive() && LiveEventConfigData.showAtSessionStart;

    public virtual bool ShouldShowAtLobbyReturn(bool willTryShowAutomatically) => IsLive() && LiveEventConfigData.showAtLobbyReturn;

    /// <summary>True when it opened something. Either way the action is called in the end.</summary>
    public abstract bool TryShowAtLobbyReturn(Action? onCompleteAction);

    /// <inheritdoc cref="TryShowAtLobbyReturn"/>
    public abstract bool TryShowAtSessionStart(Action? onCompleteAction);

    /// <summary>Whether the player takes part in the present run.</summary>
    public virtual bool IsLastEventHistoryEqualsCurrentEvent() => LiveEventData.currentEvent.Equals(LiveEventData.GetLastEventHistory());

    /// <summary>When the last run began in which the player took part; the smallest date when there was none.</summary>
    public DateTime GetStartDate() => LiveEventData.GetLastEventHistory()?.endDateTime.AddHours(-LiveEventConfigData.durationInHours) ?? DateTime.MinValue;

    public DateTime GetTournamentStartDate() => GetStartDate();

    public string GenerateEventId(string eventName) => StringUtils.GenerateEventId(eventName, GetStartDate(), LiveEventData.currentEvent.endDateTime);

    /// <summary>The seconds to the end of the present or the coming run. Starts a new one when the stored one is over or too far ahead.</summary>
    public long GetRemainingDurationAsSeconds()
    {
        if (LiveEventData.currentEvent.endDateTime == DateTime.MinValue)
            StartNewEvent();

        var remaining = OnlyGetRemainingDurationAsSeconds();
        if (remaining > SecondsOfWeek)
        {
            // The clock was set back, so the last run earns nothing.
            MarkLastGiftClaimed();
            StartNewEvent();
        }

        if (remaining >= 0)
            return remaining;
        StartNewEvent();
        return OnlyGetRemainingDurationAsSeconds();
    }

    public long OnlyGetRemainingDurationAsSeconds() => (long)(LiveEventData.currentEvent.endDateTime - Now).TotalSeconds;

    /// <summary>Writes the event's data.</summary>
    public abstract void Save();

    /// <summary>A run in which the player took part is over.</summary>
    protected virtual void SendFinishedEvent()
    {
    }

    protected virtual void SetNewEventDateAndStartNewEvent()
    {
        var next = FindNextStart();
        if ((FindRunningStart() ?? next) is not { } start)
            return;
        LiveEventData.StartNewEvent(EndOf(start), next ?? DateTime.MinValue);
        Save();
    }

    protected void MarkLastGiftClaimed()
    {
        if (LiveEventData.GetLastEventHistory() is not { } last)
            return;
        last.giftClaimed = true;
        Save();
    }

    private void StartNewEvent()
    {
        if (IsLastEventHistoryEqualsCurrentEvent())
            SendFinishedEvent();
        SetNewEventDateAndStartNewEvent();
        if (IsActive() && NotificationManager.LocalNotificationsEnabled)
            notificationController.SendStartedNotification((int)Math.Max((LiveEventData.currentEvent.nextEventStartDateTime - Now).TotalSeconds, 0));
        lobbyMarks.UpdateAll();
    }

    // The configuration or the clock may have changed since the run was stored.
    private void CheckIfThePlayerIsInTheTournamentThatShouldBe()
    {
        if (FindRunningStart() is not { } start || LiveEventData.currentEvent.endDateTime == EndOf(start))
            return;
        if (LiveEventData.GetLastEventHistory()?.endDateTime != EndOf(start))
            MarkLastGiftClaimed();
        StartNewEvent();
    }

    private DateTime EndOf(DateTime start) => start.AddHours(LiveEventConfigData.durationInHours);

    /// <summary>The earliest start of the past week whose run is still on.</summary>
    private DateTime? FindRunningStart() => Starts(from: 1 - DaysOfWeek).FirstOrDefault(start => EndOf(start!.Value) >= Now);

    private DateTime? FindNextStart() => Starts(from: 1).FirstOrDefault();

    /// <param name="from">The first of seven days, counted from today.</param>
    private IEnumerable<DateTime?> Starts(int from) => Enumerable.Range(from, DaysOfWeek)
        .Select(days => Now.Date.AddDays(days))
        .Where(day => LiveEventConfigData.startedDays.Contains(day.DayOfWeek))
        .Cast<DateTime?>();
}

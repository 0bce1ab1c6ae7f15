/*
 * Keeps at most one calendar event running and moves to the next by the clock. ScheduleEvents is
 * the hub: it ends a running event that is over, begins a configured one that has started, and
 * sets the ticker that calls it again at the next end or start. The running event is a saved copy,
 * tied to the configuration by its id, and signals tell others when one is created or finished.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Play.WinStreak.Calendric;

// Which event runs, and when the next one begins.
public sealed partial class CalendricWinStreakService
{
    private Ticker? _ticker;

    private List<CalendricWinStreakEvent> ConfiguredEvents => configData.Load().calendricWinStreakEvents ?? [];

    /// <summary>The running event as the configuration has it now.</summary>
    private CalendricWinStreakEvent? Configured => Current is { } current ? ConfiguredEvents.Find(configured => configured.id == current.id) : null;

    public void Dispose() => _ticker?.Dispose();

    /// <summary>A running event may be frozen, moved to another end or taken away; all else stays as it began.</summary>
    private void UpdateStickyData()
    {
        if (Current is not { } current)
            return;
        if (Configured is not { } configured)
        {
            FinishCurrentEvent();
            return;
        }

        (current.mode, current.endTimestampMs) = (configured.mode, configured.endTimestampMs);
        Save();
    }

    private void ScheduleEvents()
    {
        // Ending comes before beginning, so that one pass can replace an event that is over with
        // the next.
        if (Current is { } current && time.UtcNow > current.End)
            FinishCurrentEvent();
        if (Current == null && TryGetStartedEventFromConfig(out var started))
            CreateEvent(started);
        if ((Current?.End ?? ConfiguredEvents.Find(next => next.Start > time.UtcNow && IsOpenToPlayer(next))?.Start) is { } moment)
            RescheduleEventsAt(moment);
    }

    private bool TryGetStartedEventFromConfig([NotNullWhen(true)] out CalendricWinStreakEvent? started)
    {
        var now = time.UtcNow;
        // The end counts in whole minutes from the start: an event of 90 seconds can begin only in
        // its first 60.
        started = ConfiguredEvents.Find(configured => IsOpenToPlayer(configured)
            && configured.Start <= now && now < configured.Start.AddMinutes(Math.Truncate((configured.End - configured.Start).TotalMinutes)));
        return started != null;
    }

    private bool IsOpenToPlayer(CalendricWinStreakEvent configured) => !configured.IsFrozen && progress.GetProgress() >= configured.firstLevelToShow;

    private void RescheduleEventsAt(DateTime moment)
    {
        _ticker?.Dispose();
        _ticker = new();
        _ticker.OnTimeUp += ScheduleEvents;
        // The fraction is cut off and one second added, so 10.4 seconds become 11. The ticker thus
        // fires after the moment, as ScheduleEvents ends an event only when its end has passed.
        _ticker.Start((long)(moment - time.UtcNow).TotalSeconds + 1);
    }

    private void CreateEvent(CalendricWinStreakEvent configured)
    {
        ResetWinStreakOnly();
        // A new object, so that the running event keeps its own values. It must be in place before
        // InitializeStickySteps, which finds the configured steps by its id.
        Data.currentEvent = new()
        {
            id = configured.id, segment = configured.segment, firstLevelToShow = configured.firstLevelToShow, showMaxStreak = configured.showMaxStreak,
            showLobbyIcon = configured.showLobbyIcon, startTimestampMs = configured.startTimestampMs, endTimestampMs = configured.endTimestampMs,
        };
        InitializeStickySteps();
        stickyConfiguration.SetConfigurationId(StickyConfigurationKind.CalendricWinStreak, configured.id ?? "");
        SignalBus.Get<CalendricWinStreakOnlineSpecialEventCreatedSignal>().Invoke(
            CreateOnlineSpecialEventStat(WinStreakUtil.ActivationAction, WinStreakUtil.DefaultTheme) with { totalMissionsCount = StepsOf(configured).Count });
        SignalBus.Get<CalendricWinStreakEventCreatedSignal>().Invoke();
    }

    private void FinishCurrentEvent()
    {
        // The counts stay as they are until CreateEvent resets them for the next event.
        Data.currentEvent = null;
        Save();
        stickyConfiguration.SetConfigurationId(StickyConfigurationKind.CalendricWinStreak, "");
        SignalBus.Get<CalendricWinStreakEventFinishedSignal>().Invoke();
    }
}

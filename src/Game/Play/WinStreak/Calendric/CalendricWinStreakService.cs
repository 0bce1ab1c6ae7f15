/*
 * Counts wins in a row while a calendar event runs, and answers what others ask about the streak.
 * Initialize brings the stored event in line with the configuration and then lets the schedule end
 * or begin events; from there on a ticker can do so. IncreaseWinStreak raises the counts and
 * ResetWinStreak clears them, and both then bring the saved reward steps up to date. The event,
 * the counts and the record lie in one saved model, which Data loads.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Sticky;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Play.WinStreak.Calendric;

/// <summary>The streak that runs in events from the backend's calendar, each with reward steps of its own.</summary>
public sealed partial class CalendricWinStreakService(
    IStickyConfigurationService stickyConfiguration,
    ISaveLoadData<CalendricWinStreakDataModel> data,
    ISaveLoadData<CalendricWinStreakConfigDataModel> configData,
    IPlayerProgress progress,
    ITimeProvider time) : IWinStreakService, IDisposable
{
    private CalendricWinStreakDataModel Data => data.Load();

    private CalendricWinStreakEvent? Current => Data.currentEvent;

    private int Count => Data.currentWinCount;

    public void TryActivateForFirstLevelToShow() => ScheduleEvents();

    public bool IsInitialized() => true;

    public void Initialize()
    {
        // Comes first, so that the schedule goes by the new end and not by an outdated one.
        UpdateStickyData();
        ScheduleEvents();
    }

    public void InitializeForDebugger() => ScheduleEvents();

    /// <summary>
    /// Opens one level later than IsActiveAfterOneLevel: with firstLevelToShow at 10, a progress of
    /// 10 gives false here and true there, and 11 gives true in both.
    /// </summary>
    public bool IsActive() => Current is { IsFrozen: false } current && progress.GetProgress() > current.firstLevelToShow;

    public bool IsActiveAfterOneLevel() =>
        Current is { } current ? !current.IsFrozen && progress.GetProgress() >= current.firstLevelToShow : TryGetStartedEventFromConfig(out _);

    public void TryAssignLevelGroupBeforeOneLevel() { }

    public bool ShouldShowLobbyButton() => Current is { showLobbyIcon: true };

    public void ResetWinStreak()
    {
        if (Current == null)
            return;
        // The counts go first, since the steps to show are worked out from them.
        ResetWinStreakOnly();
        InitializeStickySteps();
    }

    public int GetCurrentWinStreakCount() => Count;

    public int GetDirectWinStreakCount() => Count;

    public int GetCurrentWinStreak() => Count;

    public void IncreaseWinStreak()
    {
        if (!IsActive())
            return;
        Data.currentStreak++;
        TrySetMaxWinStreakRecord(++Data.currentWinCount);
        SignalBus.Get<CalendricWinStreakLevelCompletedSignal>().Invoke();
        // Needs the raised count, as it compares the steps in view now with those of one win
        // before. Its save also stores the counts and the record.
        UpdateStickySteps();
    }

    public bool TryGetCurrentReward([NotNullWhen(true)] out WinStreakQuestReward? reward) => TryGetRewardAtStreak(Count, out reward);

    /// <summary>
    /// Goes by the saved steps alone: a streak that has no step among them gets null, even if the
    /// configuration has one.
    /// </summary>
    public bool TryGetRewardAtStreak(int streak, [NotNullWhen(true)] out WinStreakQuestReward? reward)
    {
        reward = CanGetRewardIn(streak) ? GetRewardsForWinStreak(streak) : null;
        return reward != null;
    }

    public bool ShouldGiveReward() => CanGetRewardIn(Count);

    public bool CanGetRewardIn(int streak) => GetStickySteps().Any(step => step.streakStep == streak);

    public bool IsAboutToGetReward() => CanGetRewardIn(Count + 1);

    public WinStreakInfoPopUpState GetWinStreakInfoPopUpState() =>
        IsAboutToGetReward() ? WinStreakInfoPopUpState.ABOUTTOGETREWARD : WinStreakInfoPopUpState.DEFAULT;

    /// <summary>
    /// An event that is over still gives true, with 0 seconds, until the schedule ends it.
    /// </summary>
    public bool TryGetRemainingDurationAsSeconds(out int seconds)
    {
        seconds = Math.Max(0, GetSchedule()?.GetRemainingSeconds(time.UtcNow) ?? 0);
        return Current != null;
    }

    public void StopShowingNotificationIcon()
    {
        Data.shouldShowNotificationIcon = false;
        Save();
    }

    public bool ShouldShowNotification() => Data.shouldShowNotificationIcon;

    public bool TrySetMaxWinStreakRecord(int record)
    {
        if (record <= Data.maxWinStreakRecord)
            return false;
        Data.maxWinStreakRecord = record;
        return true;
    }

    public void AddStat(Dictionary<string, object?> stats) => stats[WinStreakUtil.StatName] = Count;

    public int GetMaxWinStreakRecord() => Data.maxWinStreakRecord;

    public bool IsMaxStreakEnabled() => Current is { showMaxStreak: true };

    public WinStreakTimerKind GetTimerKind() => WinStreakTimerKind.Calendric;

    public WinStreakKind GetWinStreakKind() => WinStreakKind.Calendric;

    public bool TryGenerateEventId(out string eventId)
    {
        eventId = Current is { } current ? StringUtils.GenerateEventId(WinStreakUtil.EventName, current.Start, current.End) : "";
        return Current != null;
    }

    /// <summary>
    /// Both lengths are cut to whole units: 90 seconds give 90 and 1.
    /// </summary>
    public Schedule? GetSchedule() => Current is { Start: var start, End: var end }
        ? new(start, end, (int)(end - start).TotalSeconds, (int)(end - start).TotalMinutes)
        : null;

    public OnlineSpecialEvent CreateOnlineSpecialEventStat(string action, string creativeTheme)
    {
        // The result can be ignored, as the id is filled in either way. Without an event both
        // dates below are the present time.
        TryGenerateEventId(out var id);
        return new(WinStreakUtil.EventName, id, action, Count, Current?.Start ?? time.UtcNow, Current?.End ?? time.UtcNow, creativeTheme, "");
    }

    private void ResetWinStreakOnly()
    {
        // Sent before the counts fall to zero, so listeners can still read the streak that ends.
        SignalBus.Get<CalendricWinStreakResetWinStreakSignal>().Invoke();
        (Data.currentWinCount, Data.currentStreak) = (0, 0);
        Save();
    }

    /// <summary>
    /// The model is changed in place and loaded again here, so this relies on Load handing out the
    /// same object.
    /// </summary>
    private void Save() => data.Save(Data);
}

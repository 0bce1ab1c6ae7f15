/*
 * Counts wins in a row within periods of fixed length, laid out from one common starting moment.
 * No timer ends a period: CheckPeriod compares the clock with the stored start when a caller asks
 * for the count, a reward or the time left, or adds a win to an active streak, and ResetDate then
 * zeroes the counts and reports the new period. So a plain question can write to the saved data
 * and send analytics. WinsPerReward decides when a win pays, and the configured rewards decide
 * what.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Play.WinStreak;

/// <summary>The default streak: every third win in a row is rewarded, and the count begins anew in each period.</summary>
public sealed class OldWinStreakService(
    ISaveLoadData<WinStreakDataModel> data,
    ISaveLoadData<WinStreakConfigDataModel> configData,
    IPlayerProgress progress,
    ITimeProvider time,
    LobbyNotificationManager notifications,
    LiveEventAnalyticsService analytics,
    ILogger logger) : IWinStreakService
{
    public const int WinsPerReward = 3;

    // All players' periods begin at the same moments.
    private static readonly DateTime Origin = new(2021, 9, 29, 0, 0, 0, DateTimeKind.Utc);

    private WinStreakDataModel Data => data.Load();

    private WinStreakConfigDataModel Config => configData.Load();

    // A streak without rewards or without a length can't be played, and stays hidden.
    private bool IsPlayable => Config is { durationInHours: > 0, streakRewards.Count: > 0 };

    /// <summary>
    /// A negative duration counts as zero, so the end never lies before the start.
    /// </summary>
    private DateTime PeriodEnd => Data.questStartedDateTime.AddHours(Math.Max(0, Config.durationInHours));

    public void Initialize()
    {
        if (Config.enabled && !IsPlayable)
            logger.Error("The win streak is hidden: its configuration needs streakRewards and a positive durationInHours", WinStreakUtil.LogTag);
    }

    public void TryActivateForFirstLevelToShow() { }

    public bool IsInitialized() => true;

    public void InitializeForDebugger() { }

    public bool IsActive() => IsActiveAt(progress.GetProgress());

    /// <summary>
    /// With firstLevelToShow at 20, 19 won levels give true here and false in IsActive.
    /// </summary>
    public bool IsActiveAfterOneLevel() => IsActiveAt(progress.GetProgress() + 1);

    public void TryAssignLevelGroupBeforeOneLevel() { }

    public bool ShouldShowLobbyButton() => Config.isLobbyIconOn;

    public void ResetWinStreak()
    {
        analytics.SendWinStreakBrokenStat();
        (Data.currentWinCount, Data.currentStreak) = (0, 0);
        data.Save(Data);
    }

    public int GetCurrentWinStreakCount()
    {
        // May set the count to zero, so it has to run before the count is read.
        CheckPeriod();
        return Data.currentWinCount;
    }

    public int GetDirectWinStreakCount() => Data.currentWinCount;

    public void IncreaseWinStreak()
    {
        // Rises even while the streak is not active, unlike currentWinCount.
        Data.currentStreak++;
        if (IsActive())
        {
            // Comes before the count rises, so that the first win after a period's end makes
            // currentWinCount 1 and doesn't add to the old count.
            CheckPeriod();
            TrySetMaxWinStreakRecord(++Data.currentWinCount);
            analytics.SendFortunePathLevelCompletedStat();
        }

        data.Save(Data);
    }

    public bool TryGetCurrentReward([NotNullWhen(true)] out WinStreakQuestReward? reward) => TryGetRewardAtStreak(GetCurrentWinStreakCount(), out reward);

    public bool TryGetRewardAtStreak(int streak, [NotNullWhen(true)] out WinStreakQuestReward? reward)
    {
        // Called for its effect on the stored period; the streak asked for stays as given.
        CheckPeriod();
        reward = CanGetRewardIn(streak) ? GetRewardsForWinStreak(streak) : null;
        return reward != null;
    }

    public bool ShouldGiveReward() => CanGetRewardIn(GetCurrentWinStreakCount());

    /// <summary>
    /// 3, 6 and 9 pass and 4 doesn't; 0 passes as well.
    /// </summary>
    public bool CanGetRewardIn(int streak) => streak % WinsPerReward == 0;

    public bool IsAboutToGetReward() => CanGetRewardIn(GetCurrentWinStreakCount() + 1);

    public WinStreakInfoPopUpState GetWinStreakInfoPopUpState() =>
        IsAboutToGetReward() ? WinStreakInfoPopUpState.ABOUTTOGETREWARD : WinStreakInfoPopUpState.DEFAULT;

    /// <summary>
    /// True even when the streak isn't open to the player; the seconds are then 0.
    /// </summary>
    public bool TryGetRemainingDurationAsSeconds(out int seconds)
    {
        seconds = CheckPeriod();
        return true;
    }

    public void StopShowingNotificationIcon()
    {
        Data.shouldShowNotificationIcon = false;
        data.Save(Data);
    }

    public bool ShouldShowNotification() => Data.shouldShowNotificationIcon;

    public bool TrySetMaxWinStreakRecord(int record)
    {
        if (record <= Data.maxWinStreakRecord)
            return false;
        Data.maxWinStreakRecord = record;
        return true;
    }

    public void AddStat(Dictionary<string, object?> stats) => stats[WinStreakUtil.StatName] = Data.currentWinCount;

    public int GetMaxWinStreakRecord() => Data.maxWinStreakRecord;

    public bool IsMaxStreakEnabled() => Config.isMaxStreakEnable;

    public int GetNextRewardedStep()
    {
        var steps = Config.streakRewards.Keys;
        // With rewards at 3, 6 and 9, 4 wins give 6 and 10 wins give 9. Without rewards the result
        // is 0.
        return steps.FirstOrDefault(step => step > Data.currentWinCount, steps.DefaultIfEmpty().Max());
    }

    public int GetCurrentWinStreak() => Data.currentStreak;

    public WinStreakTimerKind GetTimerKind() => WinStreakTimerKind.OldTimer;

    public WinStreakKind GetWinStreakKind() => WinStreakKind.Default;

    public bool TryGenerateEventId(out string eventId)
    {
        eventId = "";
        return false;
    }

    public Schedule? GetSchedule() => null;

    /// <summary>
    /// Arguments are evaluated from left to right, so asking for the count may begin a new period
    /// before the dates are read.
    /// </summary>
    public OnlineSpecialEvent CreateOnlineSpecialEventStat(string action, string creativeTheme) =>
        new(WinStreakUtil.EventName, "", action, GetCurrentWinStreakCount(), Data.questStartedDateTime, PeriodEnd, creativeTheme, "");

    private bool IsActiveAt(int wonLevels) => Config.enabled && IsPlayable && wonLevels >= Config.firstLevelToShow;

    /// <summary>Begins a new period when the last one is over, or when the clock was set back before it.</summary>
    /// <returns>The seconds that were left of the period as it was stored.</returns>
    private int CheckPeriod()
    {
        // Looks one level ahead, so that a period can run before the first win that counts. It
        // also keeps a duration of zero out of the division in ResetDate.
        if (!IsActiveAfterOneLevel())
            return 0;
        // The default date means that no start is stored. The origin takes its place, and the
        // check below moves on to the present period.
        if (Data.questStartedDateTime == DateTime.MinValue)
        {
            Data.questStartedDateTime = Origin;
            data.Save(Data);
        }

        var elapsed = (time.UtcNow - Data.questStartedDateTime).TotalSeconds;
        // With 24 hours and 90000 seconds gone, 86400 - 90000 gives -3600 and so a new period; a
        // start in the future gives -1.
        var remaining = elapsed < 0 ? -1 : Config.durationInHours * 3600.0 - elapsed;
        if (remaining < 0)
            ResetDate();
        return (int)remaining;
    }

    /// <summary>
    /// With periods of 48 hours, 100 hours after the origin gives 2 whole periods and a start at
    /// hour 96; 10 hours before it gives -1 and a start 48 hours before it.
    /// </summary>
    private void ResetDate()
    {
        // Rounded down, so that a clock before the origin finds a period too, and not a new one at every look.
        var periods = Math.Floor((time.UtcNow - Origin).TotalHours / Config.durationInHours);
        // Set before the calls below, so that a question about the period from within them finds
        // it running and doesn't reset it again. ResetWinStreak saves it along with the zeroed
        // counts.
        Data.questStartedDateTime = Origin.AddHours(periods * Config.durationInHours);
        ResetWinStreak();
        notifications.UpdateAll();
        var start = Data.questStartedDateTime;
        analytics.SendOnlineSpecialEventActivatedStat(new(
            WinStreakUtil.EventName, StringUtils.GenerateEventId(WinStreakUtil.EventName, start, PeriodEnd), WinStreakUtil.ActivationAction,
            Config.streakRewards.Count, start, PeriodEnd, WinStreakUtil.DefaultTheme, ""));
    }

    /// <summary>A count that has no gifts of its own takes those of the last step.</summary>
    private WinStreakQuestReward GetRewardsForWinStreak(int streak)
    {
        var rewards = Config.streakRewards;
        if (rewards.Count == 0)
            throw new ArgumentException($"can't find a reward for {streak} and streakRewards from configuration is empty.");
        // With rewards at 3 and 6, a count of 12 gets those of 6.
        return new() { giftData = rewards.GetValueOrDefault(streak) ?? rewards[rewards.Keys.Max()] };
    }
}

/*
 * Stands in for the streak service when the feature is off, so that callers need no null checks or
 * special cases. Actions do nothing, questions answer no, zero or none, and the Try methods return
 * false with an empty result. It holds no state, so the order of calls does not matter.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Play.WinStreak;

/// <summary>The streak while it is switched off: nothing runs and nothing is due.</summary>
public sealed class WinStreakDisabledService : IWinStreakService
{
    public void TryActivateForFirstLevelToShow() { }

    /// <summary>
    /// True from the start, because Initialize is empty and could never turn a false into true.
    /// </summary>
    public bool IsInitialized() => true;

    public void Initialize() { }

    public void InitializeForDebugger() { }

    /// <summary>
    /// This makes the three-step view hide itself on the win screen and report the end of its
    /// animation at once.
    /// </summary>
    public bool IsActive() => false;

    public bool IsActiveAfterOneLevel() => false;

    public void TryAssignLevelGroupBeforeOneLevel() { }

    public bool ShouldShowLobbyButton() => false;

    public void ResetWinStreak() { }

    public int GetCurrentWinStreakCount() => 0;

    public int GetDirectWinStreakCount() => 0;

    public void IncreaseWinStreak() { }

    /// <summary>
    /// The 0 has no influence, since the method it calls gives no reward for any number.
    /// </summary>
    public bool TryGetCurrentReward([NotNullWhen(true)] out WinStreakQuestReward? reward) => TryGetRewardAtStreak(0, out reward);

    public bool TryGetRewardAtStreak(int streak, [NotNullWhen(true)] out WinStreakQuestReward? reward)
    {
        reward = null;
        return false;
    }

    public bool ShouldGiveReward() => false;

    public bool CanGetRewardIn(int streak) => false;

    public bool IsAboutToGetReward() => false;

    public WinStreakInfoPopUpState GetWinStreakInfoPopUpState() => WinStreakInfoPopUpState.DEFAULT;

    /// <summary>
    /// A false here makes the default streak timer hide its pill.
    /// </summary>
    public bool TryGetRemainingDurationAsSeconds(out int seconds)
    {
        seconds = 0;
        return false;
    }

    public void StopShowingNotificationIcon() { }

    public bool ShouldShowNotification() => false;

    public bool TrySetMaxWinStreakRecord(int record) => false;

    /// <summary>
    /// The entry is still written, as 0, so the statistic is present while the streak is off.
    /// </summary>
    public void AddStat(Dictionary<string, object?> stats) => stats[WinStreakUtil.StatName] = 0;

    public int GetMaxWinStreakRecord() => 0;

    public bool IsMaxStreakEnabled() => false;

    public int GetNextRewardedStep() => 0;

    public int GetCurrentWinStreak() => 0;

    public WinStreakTimerKind GetTimerKind() => WinStreakTimerKind.None;

    public WinStreakKind GetWinStreakKind() => WinStreakKind.None;

    public bool TryGenerateEventId(out string eventId)
    {
        eventId = "";
        return false;
    }

    public Schedule? GetSchedule() => null;

    /// <summary>
    /// Returns a real object even here, with empty texts for what is unknown and the present time
    /// in both date places.
    /// </summary>
    public OnlineSpecialEvent CreateOnlineSpecialEventStat(string action, string creativeTheme) =>
        new(WinStreakUtil.EventName, "", action, 0, Stage.Clock.UtcNow, Stage.Clock.UtcNow, creativeTheme, "");
}

using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Play.WinStreak;

/// <summary>How the player's streak runs. Stored and configured by number.</summary>
public enum WinStreakKind
{
    None = 0,

    /// <summary>Again and again, for a time of the same length.</summary>
    Default = 1,

    /// <summary>In events with a beginning and an end.</summary>
    Calendric = 3,
}

public enum WinStreakTimerKind
{
    None = 0,
    OldTimer = 1,
    Calendric = 2,
}

public enum WinStreakInfoPopUpState
{
    ABOUTTOGETREWARD = 0,
    DEFAULT = 1,
}

/// <summary>Counts the levels that the player wins one after another, and knows which counts earn a reward.</summary>
public interface IWinStreakService
{
    /// <summary>Begins an event for which the player has just come far enough.</summary>
    void TryActivateForFirstLevelToShow();

    bool IsInitialized();

    void Initialize();

    void InitializeForDebugger();

    bool IsActive();

    /// <summary>Whether the next win counts.</summary>
    bool IsActiveAfterOneLevel();

    void TryAssignLevelGroupBeforeOneLevel();

    bool ShouldShowLobbyButton();

    void ResetWinStreak();

    /// <summary>The wins that count towards rewards. Asking ends a period that is over.</summary>
    int GetCurrentWinStreakCount();

    /// <summary>The same as it is stored, without a look at the clock.</summary>
    int GetDirectWinStreakCount();

    void IncreaseWinStreak();

    bool TryGetCurrentReward([NotNullWhen(true)] out WinStreakQuestReward? reward);

    bool TryGetRewardAtStreak(int streak, [NotNullWhen(true)] out WinStreakQuestReward? reward);

    /// <summary>Only meaningful right after a counted win.</summary>
    bool ShouldGiveReward();

    bool CanGetRewardIn(int streak);

    bool IsAboutToGetReward();

    WinStreakInfoPopUpState GetWinStreakInfoPopUpState();

    /// <summary>The seconds are negative in the call that finds a period over.</summary>
    bool TryGetRemainingDurationAsSeconds(out int seconds);

    void StopShowingNotificationIcon();

    bool ShouldShowNotification();

    /// <summary>A new record is saved with the next change of the streak.</summary>
    bool TrySetMaxWinStreakRecord(int record);

    void AddStat(Dictionary<string, object?> stats);

    int GetMaxWinStreakRecord();

    /// <summary>Whether views mark the player's record.</summary>
    bool IsMaxStreakEnabled();

    int GetNextRewardedStep();

    /// <summary>The wins in a row, also those that earned nothing.</summary>
    int GetCurrentWinStreak();

    WinStreakTimerKind GetTimerKind();

    WinStreakKind GetWinStreakKind();

    bool TryGenerateEventId(out string eventId);

    Schedule? GetSchedule();

    OnlineSpecialEvent CreateOnlineSpecialEventStat(string action, string creativeTheme);
}

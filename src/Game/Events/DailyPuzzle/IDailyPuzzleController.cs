using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>The daily puzzles: one for each day of the calendar, and gifts for those who come back.</summary>
public interface IDailyPuzzleController
{
    /// <summary>The player's own day. <see cref="DailyPuzzleDayChangedSignal"/> tells when the next one begins.</summary>
    DateTime Today { get; }

    /// <summary>The first day that can be played.</summary>
    DateTime FirstDay { get; }

    bool IsUnlocked { get; }

    /// <summary>The number of the level from which daily puzzles are open, as players count.</summary>
    int UnlockLevel { get; }

    /// <summary>Attempts that are not won cost tickets; otherwise lives.</summary>
    bool CostsTickets { get; }

    /// <summary>The day that is chosen in the calendar, and the one that is being played.</summary>
    DateTime CurrentSelectedDay { get; set; }

    DayState GetDayState(DateTime day);

    /// <summary>Whether the day can be played now.</summary>
    DailyPuzzleEntry GetEntry(DateTime day);

    /// <summary>The day's board and gift.</summary>
    DailyQuestModel GetQuest(DateTime day);

    int GetCompletedDays(DateTime month);

    bool IsMonthCompleted(DateTime month);

    /// <summary>The milestones of the month in their order.</summary>
    IReadOnlyList<Mission> GetMissions(DateTime month);

    /// <summary>Leads into the day's level. When something stands in the way nothing happens but for the answer.</summary>
    DailyPuzzleEntry Play(DateTime day);

    /// <summary>Shows the month that was carried over from an older calendar; done at once without one.</summary>
    Task SwitchToMigratedMonth();
}

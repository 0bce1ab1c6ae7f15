using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.DailyPuzzle.Months;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>
/// The daily puzzles: a month is an event of the backend, which counts the won days. Of the months that run, one is shown.
/// With "new_daily_puzzle" off there is none, and <see cref="Quests.DailyQuests"/> has the days.
/// </summary>
public interface IDailyPuzzleController : IDailyPuzzleAnalytics
{
    /// <summary>A month has begun or changed: its number and its data.</summary>
    event Action<int, DailyPuzzleLiveOpData>? DailyPuzzleLiveOpRegistered;

    /// <summary>The months by their numbers, the earliest first.</summary>
    IReadOnlyDictionary<int, DailyPuzzleLiveOp> DailyPuzzleLiveOps { get; }

    /// <summary>The number of the month that is shown; 0 before the first.</summary>
    int CurrentMonth { get; }

    /// <summary>The day that is chosen in the calendar.</summary>
    DateTime CurrentSelectedDay { get; set; }

    /// <summary>The month that is shown.</summary>
    DailyPuzzleLiveOp? CurrentLiveOp { get; }

    /// <summary>The event of the day that is being played, or else of the month that is shown.</summary>
    string? GetCurrentEventId();

    void RegisterProgressBarView(IDailyPuzzleProgressView view);

    DailyPuzzleLiveOpData? GetLiveOpData(int month);

    /// <summary>Also while the backend has not counted it yet.</summary>
    bool IsDayWon(DateTime day);

    bool IsMonthCompleted(int year, int month);

    IReadOnlyList<DailyPuzzleLiveOp> GetAllMonthsConfiguration();

    /// <summary>None, with an error in the log, for a month that doesn't run.</summary>
    DailyPuzzleLiveOp? GetMonthConfiguration(int month);

    void RegisterMonthModule(IMonthModule module);

    /// <summary>Shows the latest month.</summary>
    void InitMonthModule();

    void RegisterDailyPuzzleLiveOp(DailyPuzzleLiveOp liveOp);

    /// <summary>Lets the player see what a month brings that was carried over from an older calendar; done at once without one.</summary>
    Task SwitchToMigratedMonth();

    /// <summary>The month that is shown stands exactly at the end or the start of a milestone.</summary>
    bool IsMilestoneCompleted();

    /// <summary>Whether there is a calendar to show. What is missing is reported.</summary>
    bool ValidateDailyPuzzle();

    void RegisterCalendarButton(ICalendarButton button);

    void RemoveCalendarButton(ICalendarButton button);
}

/// <summary>A day of the calendar.</summary>
public interface ICalendarButton
{
    /// <summary>It belongs to the month that is shown.</summary>
    bool IsActive { get; }

    int Day { get; set; }

    /// <param name="force">Whether a day that can't be played yet changes too.</param>
    void UpdateData(bool completed, bool force);
}

/// <summary>A month on the page.</summary>
public interface IMonthModule
{
    event Action? NextMonthPress;

    event Action? PreviousMonthPress;

    SceneObject Owner { get; }

    void InitializeCalenderController(DateTime dateTime);

    void DisplayNextMonth();

    void DisplayPrevMonth();

    /// <param name="currentMonth">Whether the month still runs, up to the date.</param>
    void UpdateCalendarView(DateTime date, bool currentMonth, bool nextMonthAvailable, bool previousMonthAvailable);
}

/// <summary>The bar with the milestones of the month.</summary>
public interface IDailyPuzzleProgressView
{
    Task InitData(IReadOnlyList<Mission> milestones, DailyPuzzleProgressStateData data, DailyPuzzleVisualConfig dailyPuzzleVisualConfig);

    /// <param name="migrated">The month was carried over: the bar takes its time.</param>
    Task UpdateData(DailyPuzzleProgressStateData data, bool animate, bool migrated);
}

/// <summary>The page of the daily puzzle.</summary>
public interface IDailyPuzzleLobbyScreen
{
    void Initialize();
}

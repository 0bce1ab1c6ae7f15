namespace Oravine.Game.Events.DailyPuzzle.Quests;

/// <summary>Which month the calendar shows, and where the player can turn to from there.</summary>
/// <param name="originDate">The first day that can be played.</param>
public sealed class MonthModuleLogicUnit(DateTime originDate, DateTime todaysDate)
{
    private DateTime _currentDisplayingDate = todaysDate;

    /// <summary>The last day of today's month.</summary>
    public DateTime MaximumDateTime { get; } = LastDayOf(todaysDate);

    public static DateTime LastDayOf(DateTime month) => new(month.Year, month.Month, DateTime.DaysInMonth(month.Year, month.Month));

    public DateTime GetCurrentDisplayingDateCopy() => _currentDisplayingDate.Date;

    public void SetCurrentDisplayingDate(DateTime currentDisplayingDate) => _currentDisplayingDate = currentDisplayingDate;

    public DateTime GetOriginDate() => originDate;

    /// <summary>The month of a date that lies beside the one shown is that of its last day, so its first day may be too early.</summary>
    public bool IsMonthPossible(DateTime targetDate) => LastDayOf(targetDate) >= originDate && new DateTime(targetDate.Year, targetDate.Month, 1) <= MaximumDateTime;
}

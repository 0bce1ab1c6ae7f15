namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>Which month the calendar shows, and where the player can turn to from there.</summary>
/// <param name="originDate">The first day that can be played.</param>
public sealed class MonthModuleLogicUnit(DateTime originDate, DateTime todaysDate)
{
    public DateTime CurrentDisplayingDate { get; private set; } = todaysDate.Date;

    public bool HasNext => IsMonthPossible(CurrentDisplayingDate.AddMonths(1));

    public bool HasPrevious => IsMonthPossible(CurrentDisplayingDate.AddMonths(-1));

    /// <summary>Shows the month of a day, unless it lies outside of the calendar.</summary>
    public bool TryShow(DateTime date)
    {
        if (!IsMonthPossible(date))
            return false;
        CurrentDisplayingDate = date.Date;
        return true;
    }

    private bool IsMonthPossible(DateTime date) => Number(originDate) <= Number(date) && Number(date) <= Number(todaysDate);

    private static int Number(DateTime date) => date.Year * 12 + date.Month;
}

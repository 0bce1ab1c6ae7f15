namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>A cell of the calendar.</summary>
public readonly record struct DayButtonData(DateTime DateTime, DayState DayState)
{
    public bool IsTappable => DayState is DayState.NotCompleted or DayState.Today;
}

/// <summary>A month as six weeks that begin on Mondays. What belongs to its neighbours stays empty.</summary>
public sealed class CalenderData
{
    public const int Columns = 7;
    public const int Rows = 6;

    private readonly DayButtonData[] _days;

    public CalenderData(DateTime month, Func<DateTime, DayState> getState)
    {
        var first = new DateTime(month.Year, month.Month, 1);
        var start = first.AddDays(-(((int)first.DayOfWeek + 6) % 7));
        _days = [.. Enumerable.Range(0, Columns * Rows).Select(i => start.AddDays(i)).Select(day =>
            new DayButtonData(day, day.Month == month.Month ? getState(day) : DayState.None))];
    }

    /// <summary>Week by week.</summary>
    public IReadOnlyList<DayButtonData> Days => _days;

    /// <summary>The day that is offered first: the latest one that is open, which is today until it is won.</summary>
    public DateTime? LatestOpenDay => Array.FindLast(_days, day => day.IsTappable) is { IsTappable: true } day ? day.DateTime : null;
}

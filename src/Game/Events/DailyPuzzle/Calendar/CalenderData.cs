namespace Oravine.Game.Events.DailyPuzzle.Calendar;

/// <summary>How a day of the calendar stands. The last two can be played.</summary>
public enum DayState
{
    /// <summary>It belongs to another month.</summary>
    None = 0,

    /// <summary>Still to come.</summary>
    Passive = 1,

    Completed = 2,

    /// <summary>An earlier day that was not won yet.</summary>
    NotCompleted = 3,

    Today = 4,
}

/// <summary>A cell of the calendar.</summary>
/// <param name="IsToday">Also when the day is won.</param>
/// <param name="TodayDate">The day up to which the month has come.</param>
public readonly record struct DayButtonData(DateTime DateTime, DayState DayState, bool IsToday, DateTime TodayDate)
{
    public int Day => DayState == DayState.None ? 0 : DateTime.Day;

    public bool IsTappable => DayState is DayState.NotCompleted or DayState.Today;
}

/// <summary>A month as six weeks that begin on Mondays.</summary>
public class CalenderData
{
    public const int Columns = 7;
    public const int Rows = 6;

    private readonly DayButtonData[] _days;

    /// <param name="dateTime">Up to which moment its days can be played.</param>
    /// <param name="isRealTimeCurrentMonth">Whether that moment is now.</param>
    public CalenderData(DateTime dateTime, bool isRealTimeCurrentMonth, Func<DateTime, bool> isCompleted)
    {
        DateTime = dateTime;
        var first = new DateTime(dateTime.Year, dateTime.Month, 1);
        var start = first.AddDays(-(((int)first.DayOfWeek + 6) % 7));
        _days = [.. Enumerable.Range(0, Columns * Rows).Select(cell =>
        {
            var day = start.AddDays(cell);
            var isToday = isRealTimeCurrentMonth && day == dateTime.Date;
            return new DayButtonData(day, StateOf(day, isToday), isToday, dateTime);
        })];

        DayState StateOf(DateTime day, bool isToday)
        {
            if (day.Month != dateTime.Month)
                return DayState.None;
            if (day > dateTime)
                return DayState.Passive;
            return isCompleted(day) ? DayState.Completed : isToday ? DayState.Today : DayState.NotCompleted;
        }
    }

    public DateTime DateTime { get; }

    /// <summary>Week by week.</summary>
    public IReadOnlyList<DayButtonData> Days => _days;

    /// <summary>The latest day that can be played, which is today until it is won.</summary>
    public DateTime? LatestOpenDay => DateOf(Array.FindLast(_days, day => day.IsTappable));

    public DateTime? EarliestOpenDay => DateOf(Array.Find(_days, day => day.IsTappable));

    private static DateTime? DateOf(DayButtonData day) => day.IsTappable ? day.DateTime : null;
}

/// <summary>A month whose won days the backend counts.</summary>
public sealed class DailyPuzzleCalenderData(DateTime dateTime, bool isRealTimeCurrentMonth, IDailyPuzzleController controller)
    : CalenderData(dateTime, isRealTimeCurrentMonth, controller.IsDayWon);

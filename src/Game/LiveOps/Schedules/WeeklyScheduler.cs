namespace Oravine.Game.LiveOps.Schedules;

/// <summary>Knows the window of a moment, and the one after it.</summary>
public interface IScheduler<out T>
{
    T GetCurrentSchedule(DateTime dateTime);

    T GetNextScheduleInfo(DateTime dateTime);
}

/// <summary>Windows that begin at midnight of some weekdays. Without any weekday it fails.</summary>
public sealed class WeeklyScheduler(IReadOnlyCollection<DayOfWeek> startedDays, int durationInMinutes) : IScheduler<WeeklySchedule>
{
    /// <summary>The window of the earliest start within the last seven days, even if it is over.</summary>
    public WeeklySchedule GetCurrentSchedule(DateTime dateTime) => FirstInWeekFrom(dateTime.Date.AddDays(-6));

    public WeeklySchedule GetNextScheduleInfo(DateTime dateTime) => FirstInWeekFrom(dateTime.Date.AddDays(1));

    private WeeklySchedule FirstInWeekFrom(DateTime firstDay) =>
        new(Enumerable.Range(0, 7).Select(days => firstDay.AddDays(days)).First(day => startedDays.Contains(day.DayOfWeek)), durationInMinutes);
}

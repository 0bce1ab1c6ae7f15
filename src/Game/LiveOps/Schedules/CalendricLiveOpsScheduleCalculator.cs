using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.LiveOps.Schedules;

/// <summary>A slot that comes again every week.</summary>
/// <param name="StartedMinutes">Its start, in minutes after midnight UTC.</param>
public sealed record ScheduleConfigModel<T>(DayOfWeek StartedDay, int DurationInHours, int StartedMinutes, T Payload);

/// <summary>The window that runs now and the one that comes next, each with the payload of its slot.</summary>
public sealed class ScheduledFeatureModel<T>(WeeklySchedule? currentSchedule, T? currentPayload, WeeklySchedule? nextSchedule, T? nextPayload)
{
    public ScheduledFeatureModel() : this(null, default, null, default) { }

    public WeeklySchedule? CurrentSchedule { get; set; } = currentSchedule;

    public T? CurrentPayload { get; set; } = currentPayload;

    public WeeklySchedule? NextSchedule { get; set; } = nextSchedule;

    public T? NextPayload { get; set; } = nextPayload;
}

/// <summary>Tells which of some weekly slots runs now and which comes next, in UTC.</summary>
public sealed class CalendricLiveOpsScheduleCalculator<T>
{
    private const int Week = 7;

    private static DateTime Now => ServerClock.Current.UtcNow;

    public static DateTime CalculateMostRecentStartDate(DayOfWeek startDay, string? startTime) =>
        CalculateMostRecentStartDate(startDay, Durations.ConvertStringHourToMinutes(startTime));

    /// <summary>On the start's own weekday that is today's start, even if it is still ahead.</summary>
    public static DateTime CalculateMostRecentStartDate(DayOfWeek startDay, int startMinutes) => Starts(Now, -Week, 0, startDay, startMinutes).LastOrDefault();

    /// <summary>Of several slots the one that starts first wins, then the one that stands first in the list.</summary>
    public ScheduledFeatureModel<T> GetScheduledFeatureModel(IReadOnlyList<ScheduleConfigModel<T>> slots)
    {
        var current = Earliest(slots, slot =>
            TryGetCurrentSchedule(slot.StartedDay, slot.DurationInHours, slot.StartedMinutes, out var window) ? window : null);
        var before = current.Window ?? new(Now, 0);
        var next = Earliest(slots, slot =>
            TryGetNextSchedule(slot.StartedDay, slot.DurationInHours, slot.StartedMinutes, before, out var window) ? window : null);
        return new(current.Window, current.Payload, next.Window, next.Payload);
    }

    public bool TryGetCurrentSchedule(DayOfWeek startedDay, int durationInHours, int startMinutes, out WeeklySchedule schedule)
    {
        var now = Now;
        var running = Starts(now, -Week, 0, startedDay, startMinutes)
            .Select(start => WeeklySchedule.CreateWeeklyScheduleWithHour(start, durationInHours))
            .FirstOrDefault(window => window.IsBetweenStartAndEndDateTime(now));
        schedule = running ?? new();
        return running != null;
    }

    /// <summary>A window that overlaps the current one begins at its end, and still has its full length.</summary>
    public bool TryGetNextSchedule(DayOfWeek startedDay, int durationInHours, int startMinutes, WeeklySchedule currentSchedule, out WeeklySchedule schedule)
    {
        var (now, currentEnd) = (Now, currentSchedule.endDateTime);
        var next = Starts(now, -HowManyDaysPassedFromStart(now, currentSchedule.startDateTime), Week, startedDay, startMinutes)
            .Where(start => start.AddHours(durationInHours) is var end && end > now && end > currentEnd)
            .Select(start => WeeklySchedule.CreateWeeklyScheduleWithHour(start > currentEnd ? start : currentEnd, durationInHours))
            .FirstOrDefault();
        schedule = next ?? new();
        return next != null;
    }

    private static int HowManyDaysPassedFromStart(DateTime now, DateTime start)
    {
        var (days, hours) = Math.DivRem((int)(now - start).TotalHours, 24);
        return hours != 0 ? days + 1 : days;
    }

    private static IEnumerable<DateTime> Starts(DateTime now, int fromDay, int toDay, DayOfWeek weekday, int startMinutes)
    {
        for (var day = fromDay; day <= toDay; day++)
        {
            var start = now.Date.AddDays(day).AddMinutes(startMinutes);
            if (start.DayOfWeek == weekday)
                yield return start;
        }
    }

    private static (WeeklySchedule? Window, T? Payload) Earliest(
        IReadOnlyList<ScheduleConfigModel<T>> slots, Func<ScheduleConfigModel<T>, WeeklySchedule?> windowOf) =>
        slots.Select(slot => (Window: windowOf(slot), slot.Payload))
            .Where(found => found.Window != null)
            .OrderBy(found => found.Window!.startDateTime)
            .FirstOrDefault();
}

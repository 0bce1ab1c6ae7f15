/*
 * Describes a window by its start, end and length, and answers questions about it for a moment
 * that the caller passes in. IsBetweenStartAndEndDateTime compares exact times, whereas IsTimeOver
 * works in whole seconds, so both are true in the window's last fraction of a second.
 * WeeklySchedule adds a check that WeeklyScheduleUpdater uses to discard a stored window.
 */
namespace Oravine.Game.LiveOps.Schedules;

/// <summary>A window of time. The caller chooses the clock.</summary>
public interface ISchedule
{
    DateTime GetStartDateTime();

    DateTime GetEndDateTime();

    int GetDurationInSeconds();

    int GetDurationInMinutes();

    int GetRemainingSeconds(DateTime now);

    bool IsValid(DateTime now);

    /// <summary>Less than a whole second left counts as over.</summary>
    bool IsTimeOver(DateTime now);

    bool IsStarted(DateTime now);

    bool IsBetweenStartAndEndDateTime(DateTime now);
}

/// <summary>A window of time as saved data keeps it.</summary>
public class Schedule : ISchedule
{
    public DateTime startDateTime;

    /// <summary>The first moment after the window.</summary>
    public DateTime endDateTime;

    public int durationInSeconds;
    public int durationInMinutes;

    /// <summary>
    /// Start and end stay at DateTime.MinValue, so the window counts as over and contains no
    /// moment.
    /// </summary>
    public Schedule() { }

    /// <summary>
    /// 90 minutes from 10:00 give an end at 11:30 and 5400 seconds.
    /// </summary>
    public Schedule(DateTime startDateTime, int durationInMinutes)
        : this(startDateTime, startDateTime.AddMinutes(durationInMinutes), durationInMinutes * 60, durationInMinutes) { }

    /// <summary>
    /// Takes the values as they are, without checking that the durations match the two times.
    /// </summary>
    public Schedule(DateTime startDateTime, DateTime endDateTime, int durationInSeconds, int durationInMinutes)
    {
        (this.startDateTime, this.endDateTime) = (startDateTime, endDateTime);
        (this.durationInSeconds, this.durationInMinutes) = (durationInSeconds, durationInMinutes);
    }

    private (DateTime, DateTime, int, int) Values => (startDateTime, endDateTime, durationInSeconds, durationInMinutes);

    public DateTime GetStartDateTime() => startDateTime;

    public DateTime GetEndDateTime() => endDateTime;

    public int GetDurationInSeconds() => durationInSeconds;

    public int GetDurationInMinutes() => durationInMinutes;

    /// <summary>
    /// Whole hours only: 90 minutes give 1.
    /// </summary>
    public int GetDurationInHours() => durationInMinutes / 60;

    /// <summary>
    /// The fraction is cut off, so 1.9 seconds give 1 and 0.9 give 0; after the end the result
    /// turns negative. The clamp keeps distant dates, such as those of an empty window, within an
    /// int.
    /// </summary>
    public int GetRemainingSeconds(DateTime now) => (int)Math.Clamp((endDateTime - now).TotalSeconds, int.MinValue, int.MaxValue);

    public virtual bool IsValid(DateTime now) => true;

    public bool IsTimeOver(DateTime now) => GetRemainingSeconds(now) < 1;

    public bool IsStarted(DateTime now) => now >= startDateTime;

    public bool IsBetweenStartAndEndDateTime(DateTime now) => startDateTime <= now && now < endDateTime;

    public override bool Equals(object? obj) => obj is Schedule other && Values == other.Values;

    /// <summary>
    /// Built from fields that can change, so a schedule must not be altered while it is a key in a
    /// dictionary or set.
    /// </summary>
    public override int GetHashCode() => Values.GetHashCode();

    public override string ToString() => $"startDateTime:{startDateTime},endDateTime:{endDateTime}";
}

/// <summary>A window that comes again every week.</summary>
public sealed class WeeklySchedule : Schedule
{
    private const int SecondsInWeek = 7 * 24 * 60 * 60;

    public WeeklySchedule() { }

    public WeeklySchedule(DateTime startDateTime, int durationInMinutes) : base(startDateTime, durationInMinutes) { }

    public static WeeklySchedule CreateWeeklyScheduleWithHour(DateTime startDateTime, int durationInHour) => new(startDateTime, durationInHour * 60);

    /// <summary>More than a week left means that the clock was set back.</summary>
    public override bool IsValid(DateTime now) => GetRemainingSeconds(now) <= SecondsInWeek;
}

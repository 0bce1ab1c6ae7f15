namespace Oravine.Game.Events.LiveOps;

/// <summary>A window of time as saved data keeps it.</summary>
public class Schedule
{
    public DateTime startDateTime;

    /// <summary>The first moment after the window.</summary>
    public DateTime endDateTime;

    public int durationInSeconds;
    public int durationInMinutes;
}

/// <summary>A window that comes again every week.</summary>
public sealed class WeeklySchedule : Schedule;

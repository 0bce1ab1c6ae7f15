/*
 * Waits for one moment of a weekly window. Start subscribes the tracker to the update that comes
 * every second, and each tick asks the strategy for the seconds left until none remain.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.LiveOps.Schedules;

/// <summary>Which moment of a window a tracker waits for.</summary>
public interface IWeeklyScheduleTrackStrategy
{
    double GetRemainingSeconds(DateTime now);
}

public sealed class WeeklyScheduleTrackEndDateStrategy(WeeklySchedule weeklySchedule) : IWeeklyScheduleTrackStrategy
{
    /// <summary>
    /// Read from the window at each tick, so a changed end moves the moment that is awaited.
    /// </summary>
    public double GetRemainingSeconds(DateTime now) => (weeklySchedule.endDateTime - now).TotalSeconds;
}

public sealed class WeeklyScheduleTrackStartDateStrategy(WeeklySchedule weeklySchedule) : IWeeklyScheduleTrackStrategy
{
    public double GetRemainingSeconds(DateTime now) => (weeklySchedule.startDateTime - now).TotalSeconds;
}

/// <summary>Calls back once, within a second after the events' clock has passed a window's start or end.</summary>
public sealed class WeeklyScheduleTracker(IWeeklyScheduleTrackStrategy weeklyScheduleTrackStrategy, Action? onScheduleFinished) : IDisposable
{
    private bool _running;

    public void Start()
    {
        // A second subscription would make Tick run twice per update.
        if (_running)
            return;
        _running = true;
        UpdateRunner.SecondsUpdate += Tick;
    }

    public void Dispose()
    {
        Stop();
        // Without the callback, even a later Start can't call the owner back.
        onScheduleFinished = null;
    }

    private void Tick()
    {
        if (weeklyScheduleTrackStrategy.GetRemainingSeconds(ServerClock.Current.UtcNow) > 0)
            return;
        // Stopping first lets the callback start this tracker again.
        Stop();
        onScheduleFinished?.Invoke();
    }

    private void Stop()
    {
        UpdateRunner.SecondsUpdate -= Tick;
        _running = false;
    }
}

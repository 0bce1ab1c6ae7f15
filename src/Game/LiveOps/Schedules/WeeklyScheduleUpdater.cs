using Oravine.Game.Base.Network;

namespace Oravine.Game.LiveOps.Schedules;

/// <summary>Keeps a current and a next window up to date.</summary>
public interface IScheduleUpdater<out T>
{
    /// <summary>Tells the current and the next window after they were worked out anew.</summary>
    event Action<T, T>? OnScheduleChange;

    void Initialize(DateTime dateTime);

    void Stop();

    void RecalculateSchedule(DateTime dateTime);

    void Update(DateTime dateTime);

    T? GetSchedule();

    T? GetNextSchedule();

    bool ShouldUpdate(DateTime dateTime);
}

/// <summary>Goes on from stored weekly windows, which may be missing.</summary>
/// <param name="autoUpdate">Whether it looks by itself, at the interval and by Los Angeles time, until it is stopped.</param>
public sealed class WeeklyScheduleUpdater(
    WeeklySchedule? schedule, WeeklySchedule? nextSchedule, IScheduler<WeeklySchedule> scheduler, int updateIntervalAsMilliSeconds, bool autoUpdate)
    : IScheduleUpdater<WeeklySchedule>
{
    private bool _updateFlag;

    public event Action<WeeklySchedule, WeeklySchedule>? OnScheduleChange;

    public void Initialize(DateTime dateTime)
    {
        _updateFlag = true;
        Update(dateTime);
        if (autoUpdate)
            KeepUpdating().Forget();
    }

    public void Stop() => _updateFlag = false;

    public void RecalculateSchedule(DateTime dateTime) =>
        (schedule, nextSchedule) = (scheduler.GetCurrentSchedule(dateTime), scheduler.GetNextScheduleInfo(dateTime));

    public void Update(DateTime dateTime)
    {
        if (!ShouldUpdate(dateTime))
            return;
        RecalculateSchedule(dateTime);
        OnScheduleChange?.Invoke(schedule!, nextSchedule!);
    }

    public WeeklySchedule? GetSchedule() => schedule;

    public WeeklySchedule? GetNextSchedule() => nextSchedule;

    /// <summary>A window that is over stays the current one until the next has begun.</summary>
    public bool ShouldUpdate(DateTime dateTime) =>
        schedule == null || nextSchedule == null || !schedule.IsValid(dateTime) || (schedule.IsTimeOver(dateTime) && nextSchedule.IsStarted(dateTime));

    private async Task KeepUpdating()
    {
        while (_updateFlag)
        {
            Update(ServerClock.Current.LosAngeles);
            await Wait.RealSeconds(updateIntervalAsMilliSeconds / 1000.0);
        }
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>What the kinds share that come with the calendar: they wait for the end of the window that runs, or for the next one's start.</summary>
/// <typeparam name="T">What the configuration lists.</typeparam>
public abstract class ScheduledGoldenTileService<T>(GoldenTileQuestNeeds needs) : GoldenTileQuestService(needs), IDisposable where T : class
{
    private readonly CalendricLiveOpsScheduleCalculator<T> _calculator = new();
    private WeeklyScheduleTracker? _currentScheduleTracker;
    private bool _isQuestFinishPrevented;
    private bool _shouldCheckScheduleEndAfterPrevention;

    /// <summary>That of the quest in force, also when it is over and nobody has ended it yet.</summary>
    protected abstract WeeklySchedule? Window { get; }

    protected bool IsRunning => Window is { } window && !window.IsTimeOver(Needs.UtcNow);

    public void Dispose() => _currentScheduleTracker?.Dispose();

    public override void TryActivateGoldenTileOnFirstLevelToShow()
    {
        if (IsOpenToPlayer() && !IsRunning)
            TrySetupCurrentAndFutureQuest(GetScheduledQuestFromConfig());
    }

    public override void PreventQuestFinish(bool state)
    {
        _isQuestFinishPrevented = state;
        if (state || !_shouldCheckScheduleEndAfterPrevention)
            return;
        _shouldCheckScheduleEndAfterPrevention = false;
        OnScheduleTrackerReachedDate();
    }

    protected abstract bool IsOpenToPlayer();

    /// <summary>An entry that can't be read is logged and left out.</summary>
    protected abstract IEnumerable<ScheduleConfigModel<T>> GetSlots();

    /// <summary>Reports the end and drops the progress.</summary>
    protected abstract void FinishQuest();

    protected abstract void StartNewQuest(T slot, WeeklySchedule window);

    protected ScheduledFeatureModel<T> GetScheduledQuestFromConfig() => _calculator.GetScheduledFeatureModel([.. GetSlots()]);

    protected void TrySetupCurrentAndFutureQuest(ScheduledFeatureModel<T> scheduled)
    {
        if (scheduled is { CurrentSchedule: { } current, CurrentPayload: { } slot })
            StartNewQuest(slot, current);
        else if (scheduled.NextSchedule is { } next)
            Track(new WeeklyScheduleTrackStartDateStrategy(next));
    }

    protected void StartTrackingCurrentSchedule() => Track(new WeeklyScheduleTrackEndDateStrategy(Window!));

    private void Track(IWeeklyScheduleTrackStrategy moment)
    {
        _currentScheduleTracker?.Dispose();
        _currentScheduleTracker = new(moment, OnScheduleTrackerReachedDate);
        _currentScheduleTracker.Start();
    }

    private void OnScheduleTrackerReachedDate()
    {
        if (Window != null)
        {
            // The lobby is still moving points into the steps.
            if (_isQuestFinishPrevented)
            {
                _shouldCheckScheduleEndAfterPrevention = true;
                return;
            }

            FinishQuest();
        }

        var scheduled = GetScheduledQuestFromConfig();
        TrySetupCurrentAndFutureQuest(scheduled);
        if (scheduled.CurrentSchedule != null || scheduled.NextSchedule != null)
            SignalBus.Get<SetGoldenTileUIStateSignal>().Invoke(scheduled.CurrentSchedule != null);
    }
}

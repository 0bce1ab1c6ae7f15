using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Tests.LiveOps;

public sealed class ScheduleTests
{
    private static readonly DateTime Wednesday = new(2025, 1, 15, 0, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void The_oldest_slot_runs_and_an_overlapping_one_follows_with_its_full_length()
    {
        using var game = new TestGame { Level = 12, Date = Wednesday.AddHours(10) }.Start();

        var model = new CalendricLiveOpsScheduleCalculator<string>().GetScheduledFeatureModel(
            [new(DayOfWeek.Thursday, 12, 0, "Thursday"), new(DayOfWeek.Wednesday, 6, 8 * 60, "Wednesday"), new(DayOfWeek.Tuesday, 24, 12 * 60, "Tuesday")]);

        Assert.Equal(("Tuesday", Wednesday.AddHours(12)), (model.CurrentPayload, model.CurrentSchedule!.endDateTime));
        Assert.Equal("Wednesday", model.NextPayload);
        Assert.Equal(new WeeklySchedule(Wednesday.AddHours(12), 6 * 60), model.NextSchedule);
    }

    [Fact]
    public void Weekly_windows_change_only_when_the_next_has_begun_or_the_clock_went_back()
    {
        var updater = new WeeklyScheduleUpdater(null, null, new WeeklyScheduler([DayOfWeek.Monday, DayOfWeek.Thursday], 24 * 60), 0, autoUpdate: false);
        var days = new List<(int, int)>();
        updater.OnScheduleChange += (current, next) => days.Add((current.startDateTime.Day, next.startDateTime.Day));

        updater.Initialize(Wednesday.AddDays(2));
        updater.Update(Wednesday.AddDays(4));
        updater.Update(Wednesday.AddDays(5));
        updater.Update(Wednesday.AddDays(-7));

        Assert.Equal([(13, 20), (16, 23), (2, 9)], days);
    }

    [Fact]
    public void Countdowns_call_back_once_and_never_after_they_were_cancelled()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var called = new List<string>();
        using Ticker running = new(), cancelled = new();
        running.OnTimeUp += () => called.Add("ticker");
        cancelled.OnTimeUp += () => called.Add("cancelled");
        using var tracker = new WeeklyScheduleTracker(
            new WeeklyScheduleTrackStartDateStrategy(new(Stage.Clock.UtcNow.AddSeconds(6), 60)), () => called.Add("tracker"));
        running.Start(4);
        cancelled.Start(4);
        cancelled.Start(0);
        tracker.Start();

        game.Run(2.5);
        Assert.Empty(called);
        game.Run(7);
        Assert.Equal(["ticker", "tracker"], called);
    }
}

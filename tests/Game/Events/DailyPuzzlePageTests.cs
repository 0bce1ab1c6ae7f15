using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Tests.Events;

public sealed class DailyPuzzlePageTests : IDisposable
{
    private static readonly DateTime Today = new(2026, 4, 15);

    private readonly TestGame _game = new() { Level = 21, Date = Today.AddHours(10) };

    public void Dispose() => _game.Dispose();

    // A month that begins on a Monday, one that begins on a Sunday, and the shortest.
    [Theory]
    [InlineData("2026-06-10", 0, 30)]
    [InlineData("2026-03-10", 6, 31)]
    [InlineData("2027-02-10", 0, 28)]
    public void Weeks_begin_on_mondays(string month, int emptyCells, int days)
    {
        var calendar = new CalenderData(DateTime.Parse(month), isRealTimeCurrentMonth: true, static _ => true);
        var shown = calendar.Days.Select((day, cell) => (day, cell)).Where(pair => pair.day.DayState != DayState.None).ToList();
        Assert.Equal((emptyCells, days), (shown[0].cell, shown.Count));
        Assert.Equal(Enumerable.Range(1, days), shown.Select(pair => pair.day.DateTime.Day));
        Assert.Null(calendar.LatestOpenDay);
    }

    [Fact]
    public void The_latest_open_day_is_offered_and_none_comes_early()
    {
        var calendar = new CalenderData(new(2025, 3, 12, 9, 30, 0), isRealTimeCurrentMonth: true, static day => day.Day is <= 4 or (>= 6 and <= 9));
        Assert.Equal((new(2025, 2, 24), new DateTime(2025, 3, 12)), (calendar.Days[0].DateTime, calendar.Days[2 * CalenderData.Columns + 2].DateTime));
        Assert.Equal((new DateTime(2025, 3, 12), new DateTime(2025, 3, 5)), (calendar.LatestOpenDay, calendar.EarliestOpenDay));
        var states = calendar.Days.Where(day => day.DateTime.Month == 3).ToDictionary(day => day.Day, day => day.DayState);
        Assert.Equal((DayState.Completed, DayState.NotCompleted, DayState.Today, DayState.Passive), (states[9], states[10], states[12], states[13]));
    }

    [Theory]
    [InlineData(0, 0, 56)]
    [InlineData(1, 5, 150)]
    [InlineData(2, 14, 352.5f)]
    [InlineData(3, 28, 600)]
    public void The_bar_runs_between_the_milestones_icons(int mission, int wonDays, float filled)
    {
        List<Mission> missions = [new() { TargetPoint = 5 }, new() { TargetPoint = 12 }, new() { TargetPoint = 20 }, new() { TargetPoint = 28 }];
        Assert.Equal(filled, DailyPuzzleProgressController.GetFill(missions, mission, wonDays, barSize: 600) * 600, 0.01f);
    }

    [Fact]
    public void The_chosen_day_is_the_one_that_is_played()
    {
        _game.Start().OpenDailyPage();
        _game.Press("Day 13");
        _game.Press("Day 20");
        _game.Run(0.5);
        Assert.Equal(Today.AddDays(-2), _game.Get<IDailyPuzzleController>().CurrentSelectedDay);
        _game.PlayChosenDay();
        Assert.Equal("April 13", LevelName.Current.ToString());
    }

    [Fact]
    public void Who_has_not_come_far_enough_is_told_when()
    {
        _game.Level = 5;
        _game.Start().OpenDailyPage();
        Assert.False(_game.IsVisible("Day 15"));
        Assert.True(_game.IsVisible("Locked"));
        _game.Press("TAB_HOME");
        _game.Run(1);
        Assert.True(UIContainer.Instance!.MenuManager.IsInMainScreen);
    }

    [Fact]
    public void Without_a_month_the_page_says_so_and_leads_home()
    {
        _game.Backend.Edit("calendar", calendar =>
        {
            calendar["events"]!.AsObject().Remove("daily-puzzle-odd");
            calendar["events"]!.AsObject().Remove("daily-puzzle-even");
        });
        _game.Start().OpenDailyPage();
        Assert.Equal("GeneralErrorPopUp", _game.TopScreen);
        _game.Press("OK");
        _game.Run(1);
        Assert.True(UIContainer.Instance!.MenuManager.IsInMainScreen);
    }

    [Fact]
    public void With_every_day_won_there_is_nothing_to_play_until_midnight()
    {
        _game.Start().WinDays(Enumerable.Range(1, 15));
        _game.OpenDailyPage();
        _game.TakeChest();
        Assert.Equal((true, false), (_game.IsVisible("ALL_DAYS_DONE"), _game.IsVisible("Play day")));
        _game.Skip(TimeSpan.FromHours(15));
        _game.Run(0.5);
        Assert.Equal((false, true, Today.AddDays(1)), (_game.IsVisible("ALL_DAYS_DONE"), _game.CanPress("Play day"), _game.Get<IDailyPuzzleController>().CurrentSelectedDay));
    }

    [Fact]
    public void The_last_chest_tells_what_is_in_it_when_the_page_opens()
    {
        _game.Prepare = DailyPuzzleFtueData.Instance.MarkFtueAsShown;
        _game.Start().OpenDailyPage();
        Assert.True(_game.IsVisible("Tooltip"));
        _game.Press("Day 13");
        _game.Run(0.5);
        Assert.False(_game.IsVisible("Tooltip"));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_tab_calls_when_tickets_have_come_until_the_page_was_looked_at(bool isClosedMeanwhile)
    {
        _game.Start().Skip(TimeSpan.FromDays(1.5));
        _game.Run(1);
        Assert.False(_game.IsVisible("Tab notification"));

        BlueHeartsSystemData.LooseBlueLife(BlueHeartsSystemData.CurrentBlueLifeCount);
        if (isClosedMeanwhile)
            _game.Close();
        _game.Skip(TimeSpan.FromHours(9));
        if (isClosedMeanwhile)
            _game.Start();
        _game.Run(1);
        Assert.True(_game.IsVisible("Tab notification"));
        _game.OpenDailyPage();
        Assert.False(_game.IsVisible("Tab notification"));
    }

    [Fact]
    public void A_celebration_ends_with_the_page_and_leaves_it_usable()
    {
        _game.Start().WinDays(13, 14, 15);
        _game.OpenDailyPage();
        _game.TakeChest();
        SignalBus.Get<PlayCompleteLevelScenarioSignal>().Invoke();
        _game.RunUntil(() => _game.IsVisible("Flying tick"));
        Assert.False(_game.CanPress("TAB_HOME"));
        UIContainer.Instance!.MenuManager.OpenPage(MenuManager.MainScreenIndex);
        _game.Run(0.5);
        Assert.Equal((false, true), (_game.IsVisible("Flying tick"), _game.CanPress("TAB_DAILY")));
    }
}

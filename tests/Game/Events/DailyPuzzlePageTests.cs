using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events;

public sealed class DailyPuzzlePageTests : IDisposable
{
    private static readonly DateTime Today = new(2026, 4, 15);

    private readonly TestGame _game = new TestGame { Level = 2, Date = Today.AddHours(10) }.Start();

    public void Dispose() => _game.Dispose();

    // A month that begins on a Monday, one that begins on a Sunday, and the shortest.
    [Theory]
    [InlineData("2026-06-10", 0, 30)]
    [InlineData("2026-03-10", 6, 31)]
    [InlineData("2027-02-10", 0, 28)]
    public void Weeks_begin_on_mondays(string month, int emptyCells, int days)
    {
        var calendar = new CalenderData(DateTime.Parse(month), static _ => DayState.Completed);
        var shown = calendar.Days.Select((day, cell) => (day, cell)).Where(pair => pair.day.DayState != DayState.None).ToList();
        Assert.Equal((emptyCells, days), (shown[0].cell, shown.Count));
        Assert.Equal(Enumerable.Range(1, days), shown.Select(pair => pair.day.DateTime.Day));
        Assert.Null(calendar.LatestOpenDay);
    }

    [Fact]
    public void Only_months_with_playable_days_can_be_turned_to()
    {
        var months = new MonthModuleLogicUnit(new(2026, 2, 28), new(2026, 4, 1));
        Assert.Equal((false, true), (months.HasNext, months.HasPrevious));
        Assert.False(months.TryShow(new(2026, 5, 1)));
        Assert.True(months.TryShow(new(2026, 2, 1)));
        Assert.Equal((true, false), (months.HasNext, months.HasPrevious));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0.125f)]
    [InlineData(2, 0.25f)]
    [InlineData(6, 0.5f)]
    [InlineData(8, 0.625f)]
    [InlineData(30, 1)]
    public void Each_milestone_has_an_equal_part_of_the_bar(int wonDays, float fill)
    {
        IReadOnlyList<Mission> milestones = [new(0, 0, 2, []), new(1, 2, 6, []), new(2, 6, 10, []), new(3, 10, 30, [])];
        Assert.Equal(fill, DailyPuzzleProgressController.GetFill(milestones, wonDays));
    }

    [Fact]
    public void The_chosen_day_is_the_one_that_is_played()
    {
        Open(progress: 20);
        Assert.True(_game.IsVisible("Day 15"));
        _game.Press("Day 13");
        _game.Run(0.5f);
        Assert.Equal(Today.AddDays(-2), _game.Get<IDailyPuzzleController>().CurrentSelectedDay);
        _game.Press("PLAY_DAY");
        _game.Run(2);
        Assert.Equal((GameState.DAILYQUEST, "April 13"), (_game.Get<GameStateManager>().GameState, LevelName.Current.ToString()));
    }

    [Fact]
    public void Who_has_not_come_far_enough_is_told_when()
    {
        Open(progress: 2);
        Assert.False(_game.IsVisible("Day 15"));
        Assert.True(_game.IsVisible("Locked"));
        _game.Press("TAB_HOME");
        _game.Run(1);
        Assert.True(UIContainer.Instance!.MenuManager.IsInMainScreen);
    }

    [Fact]
    public void What_a_won_day_brings_comes_when_the_player_is_back()
    {
        foreach (var day in (int[])[13, 14, 15])
            QuestData.CompleteDailyChallenge(new(2026, 4, day));
        Open(progress: 20);
        var chest = Stage.FindAll<MilestoneProgressPoint>()[0];
        Assert.True(chest.IsReached);

        UIContainer.Instance!.BlockInputPriority(this);
        SignalBus.Get<PlayCompleteLevelScenarioSignal>().Invoke(Today);
        _game.Run(3);
        Assert.False(chest.IsReached);

        UIContainer.Instance.DontBlockInputPriority(this);
        _game.Run(1);
        Assert.False(chest.IsReached);
        _game.Run(4);
        Assert.True(chest.IsReached);
    }

    [Fact]
    public void A_chest_tells_what_is_in_it_until_the_next_tap()
    {
        Open(progress: 20);
        _game.Press("Chest of day 10");
        _game.Run(0.5f);
        Assert.True(_game.IsVisible("Chest bubble"));
        _game.Press("Chest of day 10");
        _game.Run(0.5f);
        Assert.False(_game.IsVisible("Chest bubble"));
    }

    [Fact]
    public void The_tab_calls_to_each_new_puzzle_until_the_page_was_looked_at()
    {
        Open(progress: 20);
        Assert.False(_game.IsVisible("Tab notification"));
        UIContainer.Instance!.MenuManager.OpenPage(MenuManager.MainScreenIndex);
        _game.Clock.UtcNow = _game.Clock.UtcNow.AddDays(1);
        _game.Run(1);
        Assert.True(_game.IsVisible("Tab notification"));
        UIContainer.Instance.MenuManager.OpenPage(MenuManager.DailyScreenIndex);
        _game.Run(1);
        Assert.False(_game.IsVisible("Tab notification"));
    }

    [Fact]
    public void A_celebration_that_nobody_saw_ends_with_the_page()
    {
        Open(progress: 20);
        QuestData.CompleteDailyChallenge(Today);
        var month = Stage.FindAll<DailyQuestMonthModule>().Single();
        var celebration = month.Celebrate(Today, static () => false);
        UIContainer.Instance!.Owner.Destroy();
        _game.Run(0.2);
        Assert.True(celebration.IsCompleted);
    }

    private void Open(int progress)
    {
        PlayerData.Progress = progress;
        _game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["new_daily_puzzle"] = true }, null);
        QuestData.DailyQuestUnlockAfter = 10;
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        UIContainer.Instance.MenuManager.OpenPage(MenuManager.DailyScreenIndex);
        _game.Run(1);
    }
}

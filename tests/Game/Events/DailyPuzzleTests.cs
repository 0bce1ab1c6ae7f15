using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Tests.Events;

/// <summary>The shipped daily puzzle against the real backend, which counts the won days.</summary>
public sealed class DailyPuzzleTests : IDisposable
{
    private const int DayCoins = 50;
    private const int FirstChestCoins = 50;
    private const int SecondChestCoins = 150;

    private static readonly DateTime Today = new(2026, 4, 15);

    private readonly TestGame _game = new() { Level = 21, Date = Today.AddHours(10), Prepare = () => PlayerData.Coin = 1000 };

    private IDailyPuzzleController Puzzles => _game.Get<IDailyPuzzleController>();

    private LevelState LevelState => _game.Get<GameStateManager>().LevelState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_day_is_played_from_the_calendar_and_brings_its_milestone_once()
    {
        _game.Start().WinDays(13, 14);
        _game.OpenDailyPage();
        var milestone = Stage.FindAll<MilestoneProgressPoint>()[0];
        Assert.Equal((false, "April 2026"), (milestone.IsReached, Stage.Find<DailyPuzzleCalendarController>()!.Title.Text.ToString()));

        _game.PlayChosenDay();
        Assert.Equal("April 15", LevelName.Current.ToString());
        Win();
        _game.PressWhenReady("Leave won day");
        // It hides the empty board until the curtain does.
        _game.RunUntil(() => !_game.IsVisible("Won day"));
        Assert.Equal(GameState.LOBBY, _game.Get<GameStateManager>().GameState);
        _game.RunUntil(() => _game.IsVisible("Flying tick"));
        Assert.False(milestone.IsReached);
        _game.RunUntil(() => milestone.IsReached);

        // The counter shows what is in the chest only once it is opened.
        _game.RunUntil(() => _game.CanPress("CLAIM"));
        Assert.Equal(1000 + DayCoins, PlayerData.CoinExcludingQueue);
        _game.TakeChest();
        Assert.Equal(1000 + DayCoins + FirstChestCoins, PlayerData.CoinExcludingQueue);
        Assert.Equal((1000 + DayCoins + FirstChestCoins, DayState.Completed), (PlayerData.Coin, StateOf(15)));
        Assert.Equal((5, 5), (LifeSystemData.CurrentLifeCount, BlueHeartsSystemData.CurrentBlueLifeCount));

        // With today won, the latest day that was missed is offered.
        Assert.Equal(Today.AddDays(-3), Puzzles.CurrentSelectedDay);

        _game.Restart();
        _game.OpenDailyPage();
        Assert.Equal((1000 + DayCoins + FirstChestCoins, DayState.Completed), (PlayerData.Coin, StateOf(15)));
        Assert.Equal([13, 14, 15], Puzzles.CurrentLiveOp!.Data.State!.DynamicDataPerEvent);
    }

    [Fact]
    public void A_month_goes_from_the_unlock_to_its_last_chest_and_the_next_one_begins()
    {
        (_game.Level, _game.Date) = (10, new(2026, 4, 30, 10, 0, 0));
        _game.Start();
        Assert.False(_game.CanPress("Play day"));
        _game.WinLevel();
        _game.GoHome();
        var coins = PlayerData.Coin;

        // The backend counts the days between the milestones; each of those is reached by playing.
        _game.OpenDailyPage();
        foreach (var (first, last) in ((int, int)[])[(1, 2), (3, 8), (9, 17), (18, 26)])
        {
            _game.WinDays(Enumerable.Range(first, last - first + 1));
            _game.PressWhenReady("Play day");
            _game.RunUntil(() => _game.IsInLevel && !UIContainer.Instance!.Curtain.BlocksInput);
            Win();
            _game.PressWhenReady("Leave won day");
            _game.TakeChest();
        }

        Assert.Equal(coins + 4 * DayCoins + FirstChestCoins + SecondChestCoins + 250 + 1000, PlayerData.Coin);
        Assert.Equal(30, Puzzles.CurrentLiveOp!.Data.State!.CurrentAmount);

        _game.Date = new(2026, 5, 1, 10, 0, 0);
        _game.Restart();
        _game.OpenDailyPage();
        Assert.Equal((5, 0, DayState.Today), (Puzzles.CurrentMonth, Puzzles.CurrentLiveOp!.Data.State!.CurrentAmount, StateOf(1)));
    }

    [Fact]
    public void A_win_that_the_backend_did_not_hear_of_counts_after_a_restart_and_is_paid_once()
    {
        _game.Start().WinDays(13, 14);
        Play(Today);
        _game.Network.IsConnected = false;
        Win();
        _game.Run(1);
        Assert.Equal(1000 + DayCoins, PlayerData.Coin);

        // The day isn't offered again meanwhile.
        _game.GoHome();
        Assert.Equal(DayState.Completed, StateOf(15));
        _game.Kill();

        _game.Network.IsConnected = true;
        _game.Start().OpenDailyPage();
        Assert.Equal((DayState.Completed, true), (StateOf(15), Stage.FindAll<MilestoneProgressPoint>()[0].IsReached));
        _game.TakeChest();
        Assert.Equal(1000 + DayCoins + FirstChestCoins, PlayerData.Coin);
    }

    [Fact]
    public void A_day_that_is_won_after_midnight_counts_in_its_own_month_and_the_next_month_opens()
    {
        _game.Date = new(2026, 4, 30, 23, 50, 0);
        _game.Start().OpenDailyPage();
        _game.PlayChosenDay();
        _game.Skip(TimeSpan.FromMinutes(20));
        Win();
        _game.PressWhenReady("Leave won day");
        _game.RunUntil(() => _game.IsVisible("Flying tick"));
        Assert.Equal((4, DayState.Completed), (Puzzles.CurrentMonth, StateOf(30)));

        _game.Run(3);
        UIContainer.Instance!.MenuManager.OpenPage(MenuManager.MainScreenIndex);
        _game.OpenDailyPage();
        Assert.Equal((5, DayState.Today), (Puzzles.CurrentMonth, StateOf(1)));
        _game.Press("Previous month");
        _game.Run(0.2);
        Assert.Equal((4, DayState.NotCompleted, false), (Puzzles.CurrentMonth, StateOf(12), _game.IsVisible("Previous month")));
    }

    [Fact]
    public void A_page_that_is_open_when_a_month_begins_leads_to_it()
    {
        _game.Date = new(2026, 4, 30, 23, 59, 0);
        _game.Start().OpenDailyPage();
        Assert.False(_game.CanPress("Next month"));
        _game.Skip(TimeSpan.FromMinutes(2));
        _game.RunUntil(() => _game.CanPress("Next month"));
        _game.Press("Next month");
        _game.Run(0.2);
        Assert.Equal((5, DayState.Today), (Puzzles.CurrentMonth, StateOf(1)));
    }

    [Fact]
    public void A_page_that_shows_a_month_when_its_time_is_over_leaves_it()
    {
        _game.Date = new(2026, 5, 31, 23, 59, 0);
        _game.Start().OpenDailyPage();
        _game.Press("Previous month");
        _game.Run(0.2);
        Assert.Equal(4, Puzzles.CurrentMonth);
        _game.Skip(TimeSpan.FromMinutes(2));
        _game.Run(3);
        Assert.Equal((5, true), (Puzzles.CurrentMonth, _game.CanPress("Next month")));
    }

    [Fact]
    public void A_day_that_is_won_after_the_end_of_its_month_does_not_hold_up_the_page()
    {
        _game.Date = new(2026, 5, 31, 23, 50, 0);
        _game.Start().OpenDailyPage();
        _game.Press("Previous month");
        Play(new(2026, 4, 12));
        _game.Skip(TimeSpan.FromMinutes(20));
        Win();
        _game.PressWhenReady("Leave won day");
        _game.Run(3);
        UIContainer.Instance!.MenuManager.OpenPage(MenuManager.MainScreenIndex);
        _game.OpenDailyPage();
        Assert.Equal((6, DayState.Today), (Puzzles.CurrentMonth, StateOf(1)));
    }

    [Fact]
    public void No_milestone_is_skipped_when_the_news_of_it_came_late()
    {
        _game.Start().WinDays(1, 2);
        var month = Puzzles.DailyPuzzleLiveOps[4];
        var reached = 0;
        using var listening = new Subscriptions().On<DailyPuzzleMissionCompleteSignal>(() => reached++);
        var news = new DailyPuzzleServerStatesData
        {
            Events = [new() { State = month.Data.State! with { MissionIndex = 2, CurrentAmount = 11, DynamicDataPerEvent = [.. Enumerable.Range(1, 11)] } }],
        };
        SignalBus.Get<DailyPuzzleStateUpdateSignal>().Invoke(news);
        SignalBus.Get<DailyPuzzleStateUpdateSignal>().Invoke(new() { Events = [] });
        SignalBus.Get<DailyPuzzleStateUpdateSignal>().Invoke(news);

        Assert.Equal((2, 1000 + FirstChestCoins + SecondChestCoins, 11), (reached, PlayerData.Coin, month.Data.State!.CurrentAmount));
    }

    [Fact]
    public void A_month_that_was_carried_over_shows_what_it_brings_and_leaves_the_page_usable()
    {
        _game.Start().OpenDailyPage();
        var month = Puzzles.DailyPuzzleLiveOps[4];
        month.Data.State = month.Data.State! with { MissionIndex = 1, CurrentAmount = 4, DynamicDataPerEvent = [1, 2, 3, 4], IsMigrated = true };
        var shown = Puzzles.SwitchToMigratedMonth();
        _game.TakeChest();
        _game.RunUntil(() => shown.IsCompleted);

        Assert.Equal((1000 + FirstChestCoins, true), (PlayerData.Coin, _game.CanPress("Play day")));
    }

    [Fact]
    public void A_broken_month_is_named_and_spoils_no_other()
    {
        _game.Start();
        _game.ExpectError("can't be read");
        _game.ExpectError("Can't start the event without the State data");
        _game.ExpectError("unable to start");
        SignalBus.Get<PushedLiveOpsDataFetchedSignal<LiveOpsResponse>>().Invoke(new(
        [
            new("thirteen", DailyPuzzleLiveOpRegistry.TypeName, JObject.Parse("""{ "month": 13, "year": 2026 }""")),
            new("empty", DailyPuzzleLiveOpRegistry.TypeName, JObject.Parse("""{ "month": 2, "year": 2026, "status": "ACTIVE", "endDate": 9999999999999 }""")),
        ]));
        _game.Run(1);
        _game.OpenDailyPage();

        Assert.Equal([3, 4], Puzzles.DailyPuzzleLiveOps.Keys);
        Assert.True(_game.CanPress("Play day"));
    }

    [Theory]
    [InlineData("WhereisQuillo", LevelAlgorithm.WhereisQuillo)]
    [InlineData("1", LevelAlgorithm.DailyPuzzle)]
    [InlineData("dailypuzzle", LevelAlgorithm.NormalSequence)]
    [InlineData("7", LevelAlgorithm.NormalSequence)]
    [InlineData(null, LevelAlgorithm.NormalSequence)]
    public void An_unknown_kind_of_days_plays_the_normal_sequence(string? name, LevelAlgorithm expected) =>
        Assert.Equal(expected, new DailyPuzzleLiveOpData { SelectedLevelsAlgo = name }.LevelAlgorithm);

    [Theory]
    [InlineData(true, 5, 4)]
    [InlineData(false, 4, 1)]
    public void An_attempt_that_is_given_up_costs_a_ticket_or_a_life(bool tickets, int livesLeft, int ticketsLeft)
    {
        _game.Toggles["new_daily_puzzle"] = tickets;
        _game.Start();
        Play(Today);
        new QuitLevelCommand().Execute();
        new QuitLevelCommand().Execute();
        Assert.Equal((livesLeft, ticketsLeft), (LifeSystemData.CurrentLifeCount, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void Another_try_costs_a_ticket_and_plays_the_same_day()
    {
        _game.Start();
        Play(Today.AddDays(-3));
        Lose();
        _game.Press("GIVE_UP");
        _game.Run(1);
        _game.Press("TRY_AGAIN");
        _game.Run(1);
        Assert.Equal((LevelState.InLevel, 4, 5), (LevelState, BlueHeartsSystemData.CurrentBlueLifeCount, LifeSystemData.CurrentLifeCount));
        Win();
        _game.Settle();
        Assert.Equal([12], Puzzles.DailyPuzzleLiveOps[4].Data.State!.DynamicDataPerEvent);
    }

    [Theory]
    [InlineData("PreBoosterPopUp/Play day", 4)]
    [InlineData("PreBoosterPopUp/Close", 4)]
    public void Who_declines_all_help_chooses_between_another_try_and_the_way_home(string button, int ticketsLeft)
    {
        _game.Toggles["are_you_sure_new_logic"] = true;
        _game.Start();
        Play(Today);
        Lose();
        DeclineHelp();
        _game.PressWhenReady(button);
        _game.Run(3);
        Assert.Equal((button.EndsWith("day"), ticketsLeft), (_game.IsInLevel, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void Another_try_is_at_the_same_day_when_the_calendar_was_renewed_meanwhile()
    {
        _game.Toggles["are_you_sure_new_logic"] = true;
        _game.Start().OpenDailyPage();
        _game.Press("Day 13");
        _game.PlayChosenDay();
        SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
        _game.Settle();
        Lose();
        DeclineHelp();
        _game.PressWhenReady("PreBoosterPopUp/Play day");
        _game.Run(3);
        Assert.Equal((true, 13), (_game.IsInLevel, Puzzles.PlayedDay.Day));
    }

    [Fact]
    public void A_daily_level_that_the_programs_end_cut_off_has_cost_its_ticket()
    {
        _game.Start();
        LevelHistoryData.AddToLevelHistory(new(GameState.DAILYQUEST));
        Stage.Add(new SceneObject { new GameManager() });
        _game.Run(1);
        Assert.Equal((5, 4), (LifeSystemData.CurrentLifeCount, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void The_countdown_rests_until_the_last_pop_up_has_closed()
    {
        PlayDayWithCountdown();
        _game.Run(5);
        new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute();
        _game.Run(20);
        _game.Screens.OpenScreen("SettingsPopupInLevel");
        _game.Screens.CloseScreen("SettingsPopupInLevel");
        _game.Run(20);
        Assert.Equal(LevelState.InLevel, LevelState);

        _game.Press("DynamicStorePopUp/Close");
        _game.Run(10);
        Assert.Equal(LevelState.InLevel, LevelState);
        _game.Run(10);
        Assert.Equal(LevelState.LevelFailed, LevelState);
    }

    [Fact]
    public void A_day_with_a_countdown_can_be_lost_to_it_and_goes_on_with_more_time()
    {
        PlayDayWithCountdown();
        _game.Run(15);
        Assert.Equal(LevelState.InLevel, LevelState);
        _game.Run(12);
        Assert.Equal(LevelState.LevelFailed, LevelState);
        _game.Press("PLAY_ON");
        _game.Run(170);
        Assert.Equal(LevelState.InLevel, LevelState);
        _game.Run(15);
        Assert.Equal((LevelState.LevelFailed, "200"), (LevelState, Puzzles.AddTimeRelatedParameters(default)["daily_puzzle_time"]));
    }

    [Fact]
    public void What_is_seen_and_pressed_is_reported()
    {
        _game.Start().WinDays(1, 2, 3, 4);
        _game.OpenDailyPage();
        _game.TakeChest();
        _game.Press("Day 14");
        _game.Press("Day 2");
        BlueHeartsSystemData.LooseBlueLife(5);
        _game.SendReports();

        var view = Assert.Single(_game.Events("daily_quest_screen_view"));
        Assert.Equal((4, 4, 1, 7, 1, 4),
            ((int)view["month_viewed"]!, (int)view["total_missions_count"]!, (int)view["current_mission_index"]!,
                (int)view["mission_target"]!, (int)view["current_points_in_mission"]!, (int)view["accumulated_points"]!));
        Assert.Equal(("with_tickets", "DAILYQUEST"), ((string?)view["state"], (string?)view["game_state"]));
        Assert.Equal([("Day_clicked", "2026-04-14"), ("Day_clicked", "2026-04-14")],
            _game.Events("daily_quest_screen_click").Select(click => ((string?)click["click_type"], (string?)click["daily_quest_date"])));
        var metrics = string.Join('\n', _game.Metrics("client_daily_puzzle"));
        Assert.Contains("event_activated", metrics);
        Assert.Contains("milestone_completed", metrics);
        Assert.Contains("out_of_lives", metrics);
    }

    private static DayState StateOf(int day) => Stage.FindAll<DailyPuzzleDayButton>().Single(button => button.Day == day).Data.DayState;

    private static void Win() => SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();

    private void PlayDayWithCountdown()
    {
        _game.Toggles["storeV2"] = true;
        _game.Backend.Edit("daily-puzzle", rules => rules["duration"] = 20);
        _game.Start();
        Play(Today);
    }

    private void Play(DateTime day)
    {
        SignalBus.Get<OnDailyDateTimeChangedSignal>().Invoke(day);
        _game.Finish(_game.Get<GameStateManager>().StartDailyQuest());
        _game.Run(0.5);
    }

    private void Lose()
    {
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        _game.Run(2.5);
    }

    private void DeclineHelp()
    {
        _game.PressWhenReady("GIVE_UP");
        for (var steps = 0; !_game.IsVisible("PreBoosterPopUp") && steps < 6; steps++)
        {
            if (_game.CanPress("GIVE_UP_CONFIRM"))
                _game.Press("GIVE_UP_CONFIRM");
            _game.Run(1.5);
        }
    }
}

using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Events;

public sealed class DailyPuzzleTests : IDisposable
{
    private static readonly DateTime Today = new(2026, 4, 15);

    private readonly TestGame _game = new TestGame { Level = 21, Date = Today.AddHours(10) }.Start();
    private readonly IDailyPuzzleController _puzzles;

    public DailyPuzzleTests()
    {
        PlayerData.Coin = 1000;
        UseTickets(true);
        _puzzles = _game.Get<IDailyPuzzleController>();
    }

    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    private LevelState LevelState => _game.Get<GameStateManager>().LevelState;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("2021-05-31", DayState.None, DailyPuzzleEntry.Closed)]
    [InlineData("2026-04-14", DayState.Completed, DailyPuzzleEntry.Closed)]
    [InlineData("2026-04-13", DayState.NotCompleted, DailyPuzzleEntry.Open)]
    [InlineData("2026-04-15", DayState.Today, DailyPuzzleEntry.Open)]
    [InlineData("2026-04-16", DayState.Passive, DailyPuzzleEntry.Closed)]
    public void Missed_days_can_be_made_up_for_but_no_day_comes_early_or_twice(string day, DayState state, DailyPuzzleEntry entry)
    {
        QuestData.CompleteDailyChallenge(Today.AddDays(-1));
        Assert.Equal((state, entry), (_puzzles.GetDayState(DateTime.Parse(day)), _puzzles.GetEntry(DateTime.Parse(day))));
    }

    [Fact]
    public void Each_day_of_a_month_has_another_board_and_keeps_it()
    {
        int BoardOf(DateTime day) => _puzzles.GetQuest(day).levelModel!.boardModels[0].id;
        var may = Enumerable.Range(1, 31).Select(day => BoardOf(new(2026, 5, day))).ToList();
        Assert.Equal(31, may.Distinct().Count());
        Assert.Equal(may, Enumerable.Range(1, 31).Select(day => BoardOf(new(2026, 5, day))));
        Assert.NotEqual(may, Enumerable.Range(1, 31).Select(day => BoardOf(new(2026, 7, day))));
    }

    [Fact]
    public void The_day_changes_at_the_players_midnight_but_not_for_who_is_playing()
    {
        DateTime? heard = null;
        void Hear(DateTime day) => heard = day;
        SignalBus.Get<DailyPuzzleDayChangedSignal>().Subscribe(Hear);
        _game.Run(1);
        Assert.Null(heard);
        _puzzles.Play(Today);
        _game.Run(2);
        _game.Clock.UtcNow += TimeSpan.FromHours(14.1);
        _game.Run(1);
        SignalBus.Get<DailyPuzzleDayChangedSignal>().Unsubscribe(Hear);

        Assert.Equal((Today.AddDays(1), Today.AddDays(1)), (heard, _puzzles.Today));
        Win();
        Assert.Equal((DayState.Completed, DayState.Today), (_puzzles.GetDayState(Today), _puzzles.GetDayState(_puzzles.Today)));
    }

    [Fact]
    public void A_won_day_counts_for_the_calendar_and_brings_its_gifts_once()
    {
        QuestData.CompleteDailyChallenge(Today.AddDays(-1));
        QuestData.CompleteDailyChallenge(Today.AddDays(-2));
        var celebrated = new List<DateTime>();
        SignalBus.Get<PlayCompleteLevelScenarioSignal>().Subscribe(celebrated.Add);
        Assert.Equal(DailyPuzzleEntry.Open, _puzzles.Play(Today));
        _game.Run(2);
        Assert.True(_game.IsVisible("Headline"));
        Assert.Equal("April 15", LevelName.Current.ToString());

        Win();
        var day = _puzzles.GetQuest(Today).giftData!.amount;
        var milestone = _puzzles.GetMissions(Today)[0].Gifts.Where(gift => gift.giftType == GiftType.Coin).Sum(gift => gift.amount);
        Assert.True(day > 0 && milestone > 0);
        Assert.Equal((20, 1000 + day + milestone, 3), (PlayerData.Progress, PlayerData.Coin, _puzzles.GetCompletedDays(Today)));
        Assert.Equal((5, 5), (LifeSystemData.CurrentLifeCount, BlueHeartsSystemData.CurrentBlueLifeCount));

        _game.RunUntil(() => Screens.IsScreenActive(DailyQuestWinScreen.Name));
        _game.Run(6);
        _game.Press("CLAIM");
        _game.Run(4);
        _game.Press("CONTINUE");
        _game.Run(3);
        SignalBus.Get<PlayCompleteLevelScenarioSignal>().Unsubscribe(celebrated.Add);
        Assert.Equal(GameState.LOBBY, _game.Get<GameStateManager>().GameState);
        Assert.Equal([Today], celebrated);
        Assert.Equal(DailyPuzzleEntry.Closed, _puzzles.Play(Today));
    }

    [Theory]
    [InlineData(true, 5, 4)]
    [InlineData(false, 4, 5)]
    public void An_attempt_that_is_given_up_costs_a_ticket_or_a_life(bool tickets, int livesLeft, int ticketsLeft)
    {
        UseTickets(tickets);
        _puzzles.Play(Today);
        _game.Run(2);
        new QuitLevelCommand().Execute();
        new QuitLevelCommand().Execute();
        Assert.Equal((livesLeft, ticketsLeft), (LifeSystemData.CurrentLifeCount, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void Another_try_costs_a_ticket_and_plays_the_same_day()
    {
        _puzzles.Play(Today.AddDays(-3));
        _game.Run(2);
        Lose();
        _game.Press("GIVE_UP");
        _game.Run(1);
        _game.Press("TRY_AGAIN");
        _game.Run(1);
        Assert.Equal((LevelState.InLevel, 4, 5), (LevelState, BlueHeartsSystemData.CurrentBlueLifeCount, LifeSystemData.CurrentLifeCount));
        Win();
        Assert.Equal(DayState.Completed, _puzzles.GetDayState(Today.AddDays(-3)));
    }

    [Fact]
    public void A_daily_level_that_the_programs_end_cut_off_has_cost_its_ticket()
    {
        LevelHistoryData.AddToLevelHistory(new(GameState.DAILYQUEST));
        Stage.Add(new SceneObject { new GameManager() });
        _game.Run(1);
        Assert.Equal((5, 4), (LifeSystemData.CurrentLifeCount, BlueHeartsSystemData.CurrentBlueLifeCount));
    }

    [Fact]
    public void Without_tickets_no_day_can_be_played()
    {
        BlueHeartsSystemData.LooseBlueLife(5);
        Assert.Equal(DailyPuzzleEntry.OutOfTickets, _puzzles.Play(Today));
        _game.Run(2);
        Assert.Equal(GameState.LOBBY, _game.Get<GameStateManager>().GameState);
    }

    [Fact]
    public void The_countdown_rests_until_the_last_pop_up_has_closed()
    {
        PlayDayWithCountdown();
        _game.Run(5);
        new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute();
        _game.Run(20);
        Screens.OpenScreen("SettingsPopupInLevel");
        Screens.CloseScreen("SettingsPopupInLevel");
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
        Assert.Equal(LevelState.LevelFailed, LevelState);
    }

    [Fact]
    public void The_configuration_sets_days_apart_and_says_who_may_play_them()
    {
        _game.Close();
        _game.Backend.Edit("game-config", document => document["sectionsControl"] = JsonNode.Parse("""{ "dailyPuzzle": {}, "NewMonthlyQuests": {} }"""));
        _game.Backend.Configure("""
            {
              "dailyPuzzle": { "DailyQuestUnlockAfter": 21 },
              "dailyPuzzleSettings": { "dailyQuestUnlockLevel": 21, "totalNumberOfDpLives": 3, "timeToRefill": 60 },
              "NewMonthlyQuests": { "isTimerOn": false, "dailyQuests": [
                { "day": 14, "month": 4, "year": 2026, "levelModel": { "boardModels": [{ "assetRef": "pumpkin" }] }, "giftData": { "amount": 77, "giftType": 4 } }
              ] }
            }
            """);
        _game.Backend.Restart();
        _game.Start();
        var puzzles = _game.Get<IDailyPuzzleController>();
        Assert.Equal((DailyPuzzleEntry.Locked, 22), (puzzles.Play(Today.AddDays(-1)), puzzles.UnlockLevel));
        PlayerData.Progress = 21;
        puzzles.Play(Today.AddDays(-1));
        _game.Run(2);
        var board = _game.Get<IVedevIvuveController>().CurrentLevelLayout!;
        Assert.Equal((20, 18, 3), (board.GridWidth, board.GridHeight, BlueHeartsSystemData.MaxBlueLifeCount));
        Win();
        Assert.Equal(1077, PlayerData.Coin);
    }

    [Fact]
    public void Adverts_in_a_level_keep_their_distance_and_are_counted_at_each_start()
    {
        var shown = 0;
        var adverts = new InGameAdsController(() => ++shown > 0);
        void Pass(double seconds)
        {
            _game.Clock.UtcNow += TimeSpan.FromSeconds(seconds);
            adverts.CustomUpdate();
        }

        Pass(1000);
        adverts.StartTimer();
        Pass(180);
        Assert.Equal(0, shown);
        Pass(1);
        Pass(180);
        Assert.Equal(1, shown);
        adverts.PauseTimer();
        Pass(1000);
        Assert.Equal(1, shown);
        adverts.StartTimer();
        Pass(181);
        Pass(181);
        adverts.PauseTimer();
        adverts.StartTimer();
        Pass(1000);
        Assert.Equal(3, shown);
    }

    private static void Win() => SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();

    private void PlayDayWithCountdown()
    {
        QuestData.NewMonthlyQuests = new()
        {
            dailyQuests = [new() { year = 2026, month = 4, day = 15, levelModel = new() { boardModels = [new() { id = 3 }], duration = 20 } }],
        };
        _puzzles.Play(Today);
    }

    private void UseTickets(bool isOn)
    {
        _game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["new_daily_puzzle"] = isOn, ["storeV2"] = true }, null);
        BlueHeartsSystemData.BlueLifeRefillDurationInSeconds = 3600;
        BlueHeartsSystemData.ClaimPassedTime();
    }

    private void Lose()
    {
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        _game.Run(2.5);
    }
}

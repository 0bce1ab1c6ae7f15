/*
 * Checks the older daily quests, partly through a whole test game and partly on single classes
 * such as the month range, the advert timer and the converter of old month documents. Tests that
 * need the game share `_game`; they edit its backend first and then call Start, so that the game
 * comes up with the changed configuration. Levels are won by raising the signal for cleared cells,
 * not by playing the board. xUnit creates the class anew for each test, so coins, progress and
 * clock begin from the same values each time.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Calendar;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Events.DailyPuzzle.Quests;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Events;

/// <summary>The older day quests, which play with "new_daily_puzzle" off.</summary>
public sealed class DailyQuestTests : IDisposable
{
    /// <summary>
    /// The day has to agree with the "Day 15" button and with the quest configured below for day
    /// 15, month 4, year 2026.
    /// </summary>
    private static readonly DateTime Today = new(2026, 4, 15);

    /// <summary>
    /// The 1000 coins are the base of the later sums: whatever a win pays is read as the difference
    /// to them.
    /// </summary>
    private readonly TestGame _game = new()
    {
        Level = 21, Date = Today.AddHours(10), Toggles = { ["new_daily_puzzle"] = false }, Prepare = () => PlayerData.Coin = 1000,
    };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Only_months_with_playable_days_can_be_turned_to()
    {
        // Both bounds count by month, not by day: 1 February passes although the range begins on
        // the 28th, and 30 April passes although it ends on the 1st. The last days outside, 31
        // January and 1 May, fail.
        var months = new MonthModuleLogicUnit(new(2026, 2, 28), new(2026, 4, 1));
        Assert.Equal((true, true, false, false),
            (months.IsMonthPossible(new(2026, 4, 30)), months.IsMonthPossible(new(2026, 2, 1)), months.IsMonthPossible(new(2026, 5, 1)), months.IsMonthPossible(new(2026, 1, 31))));
    }

    [Fact]
    public void Each_day_of_a_month_has_another_board_and_keeps_it()
    {
        _game.Start();
        int BoardOf(DateTime day) => _game.Get<DailyQuests>().GetQuest(day).levelModel!.boardModels[0].id;
        var may = Enumerable.Range(1, 31).Select(day => BoardOf(new(2026, 5, day))).ToList();
        Assert.Equal(31, may.Distinct().Count());
        // All 31 days are asked a second time after the whole month was read, so a board that
        // depended on the order or number of questions would differ here.
        Assert.Equal(may, Enumerable.Range(1, 31).Select(day => BoardOf(new(2026, 5, day))));
        // July has 31 days as well, so the lists differ in their boards and not merely in their
        // length.
        Assert.NotEqual(may, Enumerable.Range(1, 31).Select(day => BoardOf(new(2026, 7, day))));
    }

    [Fact]
    public void A_day_costs_a_life_at_most_and_is_won_for_its_plant_and_its_coins()
    {
        _game.Start().OpenDailyPage();
        _game.Press("Play quest");
        _game.PressWhenReady("PlayLevel");
        _game.RunUntil(() => _game.IsInLevel);
        _game.Run(1);
        // Raising the signal ends the level as won without a single cell being played.
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        _game.WaitForScreen(DailyQuestWinScreen.Name);
        // The gift is read from the quest itself, so the expected sum follows whatever amount the
        // day carries; a gift of 20 would make it 1020.
        var coins = _game.Get<DailyQuests>().GetQuest(Today).giftData!.amount;
        // This is checked before CONTINUE is pressed, so the coins, the completed day and the five
        // lives must be in place while the win screen still stands.
        Assert.Equal((1000 + coins, true, 5), (PlayerData.Coin, QuestData.IsDayCompleted(Today), LifeSystemData.CurrentLifeCount));

        _game.PressWhenReady("CONTINUE");
        _game.RunUntil(() => _game.Get<GameStateManager>().IsInLobby);
        _game.RunUntil(() => _game.IsVisible("Day 15"));
        Assert.Equal(DayState.Completed, Stage.FindAll<DayButton>().Single(button => button.Data.Day == 15).Data.DayState);
    }

    [Fact]
    public void The_configuration_sets_days_apart_and_says_who_may_play_them()
    {
        // Both backend changes must come before Start. Here the list of sections is replaced as a
        // whole, so it names just the two that the configuration below fills.
        _game.Backend.Edit("game-config", document => document["sectionsControl"] = JsonNode.Parse("""{ "dailyPuzzle": {}, "NewMonthlyQuests": {} }"""));
        _game.Backend.Configure("""
            {
              "dailyPuzzle": { "DailyQuestUnlockAfter": 21 },
              "NewMonthlyQuests": { "isTimerOn": false, "dailyQuests": [
                { "day": 15, "month": 4, "year": 2026, "levelModel": { "boardModels": [{ "assetRef": "pumpkin" }] }, "giftData": { "amount": 77, "giftType": 4 } }
              ] }
            }
            """);
        _game.Start().OpenDailyPage();
        Assert.True(_game.IsVisible("Locked"));

        // Progress now equals the configured DailyQuestUnlockAfter of 21, which is enough: the
        // bound itself counts as unlocked.
        PlayerData.Progress = 21;
        _game.Finish(_game.Get<GameStateManager>().StartDailyQuest());
        _game.Run(0.5);
        var board = _game.Get<IVedevIvuveController>().CurrentLevelLayout!;
        // The configured quest names its board by assetRef alone, so the size of the grid is the
        // proof that this board was loaded.
        Assert.Equal((20, 18), (board.GridWidth, board.GridHeight));
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        // The win brings 50 coins, so the 77 of the configured gift, which has giftType 4, is not
        // what is added to the coins.
        Assert.Equal(1050, PlayerData.Coin);
    }

    [Fact]
    public void Adverts_in_a_level_keep_their_distance_and_are_counted_at_each_start()
    {
        _game.Start();
        var shown = 0;
        // The callback counts each request and answers true, as if the advert had been shown.
        var adverts = new InGameAdsController(() => ++shown > 0);
        // Moves the clock first and then updates once, so even a pass of 1000 seconds is a single
        // chance for an advert.
        void Pass(double seconds)
        {
            _game.Clock.UtcNow += TimeSpan.FromSeconds(seconds);
            adverts.CustomUpdate();
        }

        Pass(1000);
        adverts.StartTimer();
        Pass(180);
        // Neither the 1000 seconds before StartTimer nor exactly 180 after it bring an advert; it
        // takes the one second more that follows.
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
        // The last three running passes took 181, 181 and 1000 seconds, each longer than the
        // distance, yet just two adverts were added to the first. Time alone therefore doesn't
        // decide.
        Assert.Equal(3, shown);
    }

    [Fact]
    public void A_month_of_the_first_form_is_converted_without_its_gifts()
    {
        var generator = MonthlyQuestModelGenerator.Instance;
        generator.ConvertOldModel("""{ "isTimerOn": false, "dailyQuests": [{ "id": 7, "day": 3, "month": 5, "boardId": 12, "giftData": { "amount": 5 } }] }""");
        var day = Assert.Single(generator.MonthlyQuestModel.dailyQuests);
        // The old form has no year, difficulty or duration: 2021, 8 and 500 are filled in by the
        // conversion, while id, day, month and board come from the text.
        Assert.Equal((7, new DateTime(2021, 5, 3), 12, 8, 500), (day.id, day.GetDateTime(), day.levelModel!.boardModels[0].id, day.levelModel.boardModels[0].dif, day.levelModel.duration));
        // The gift is dropped although the text holds one, and isTimerOn becomes true although the
        // text says false.
        Assert.Equal((null, true), (day.giftData, generator.MonthlyQuestModel.isTimerOn));
        generator.CopyModel();
        Assert.Contains("dailyQuests", Clipboard.Text);
        // Day 0 is shown as the first of the month instead of failing as a date.
        Assert.Equal("March 01", new DailyQuestModelOLD { day = 0, month = 3 }.GetDateString());
    }
}

using System.Text.Json.Nodes;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.LiveOp;
using Oravine.Game.LiveOps;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MiniGames;

/// <summary>A small game goes the whole way that all mini-games go, against the real backend.</summary>
public sealed class MiniGameEventTests
{
    [Fact]
    public void A_game_is_listed_activated_played_with_what_wins_pay_and_ended_with_its_last_stage()
    {
        using var game = new HittingGame().Begin().Start();
        game.RunUntil(() => game.CanPress(HittingGame.Icon));
        Assert.Equal("Stage 1", game.Text("Stage"));
        Assert.Equal(1, State(game)!.Currency);

        game.WinLevel();
        Assert.Equal(4, State(game)!.Currency);
        game.GoHome();
        game.Run(3);
        var coins = Player.Coin;

        game.PressWhenReady(HittingGame.Icon);
        game.RunUntil(() => game.CanPress("Hit"));
        Hit(game);
        Hit(game);
        Assert.Equal((1, 0, 2, "2"), (State(game)!.StageIndex, State(game)!.Points, State(game)!.Currency, State(game)!.MiniGameState));
        game.PressWhenReady("Claim stage");
        game.Run(3);
        Assert.Equal((coins + 10, false), (Player.Coin, game.CanPress("Claim stage")));

        Hit(game);
        Hit(game);
        Hit(game);
        game.Press("Close");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => !LiveOps(game).IsEventActive(HittingGame.Event));
        game.Run(1);
        Assert.Equal((coins + 60, false), (Player.Coin, game.IsVisible(HittingGame.Icon)));
        game.SendReports();
        Assert.Equal(
            ["special_event_activated -", "special_event_mission_started 1", "badge_in 1", "badge_clicked 1", "special_event_mission_completed 1"],
            game.Events().Where(sent => sent["sub_type"]?.ToString() == "gem_hunt").Select(sent => $"{sent.Name} {sent["current_mission_index"] ?? "-"}").Take(5));

        game.Restart();
        game.Run(3);
        Assert.Equal((coins + 60, false, false), (Player.Coin, game.IsVisible(HittingGame.Icon), LiveOps(game).IsEventActive(HittingGame.Event)));
    }

    [Fact]
    public void An_end_in_the_middle_of_play_waits_until_the_page_is_closed_and_pays_what_is_left_once()
    {
        using var game = new HittingGame().Begin(entry => HittingGame.Settings(entry)["initialCurrency"] = 9).Start();
        Open(game);
        for (var hits = 0; hits < 3; hits++)
            Hit(game);
        var coins = Player.Coin;

        // A second tap can come before the button is gone.
        SignalBus.Get<MiniGameStageClaimClickedSignal>().Invoke(HittingGame.Event, new(Stage(game, 0).Rewards, 0, null));
        SignalBus.Get<MiniGameStageClaimClickedSignal>().Invoke(HittingGame.Event, new(Stage(game, 0).Rewards, 0, null));
        SignalBus.Get<MiniGameStageClaimClickedSignal>().Invoke(HittingGame.Event, new(Stage(game, 2).Rewards, 2, null));
        Assert.Equal(coins + 10, Player.Coin);

        game.Skip(TimeSpan.FromDays(2));
        game.Run(3);
        Assert.True(game.IsVisible(HittingGame.Popup));
        Assert.Equal(coins + 10, Player.Coin);
        game.LoseConnection();
        game.Press("Close");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => !LiveOps(game).IsEventActive(HittingGame.Event));
        Assert.Equal(coins + 30, Player.Coin);

        // The backend has not heard of the end, and lists the event again.
        game.RegainConnection();
        game.Restart();
        game.Run(3);
        Assert.Equal((coins + 30, false), (Player.Coin, game.CanPress("CLAIM")));
    }

    [Fact]
    public void An_end_that_only_a_wrong_clock_has_seen_takes_nothing_from_the_real_one()
    {
        using var game = new HittingGame().Begin(entry => HittingGame.Settings(entry)["initialCurrency"] = 9).Start();
        Open(game);
        Hit(game);
        Hit(game);
        var coins = Player.Coin;
        game.Close();
        game.Clock.UtcNow += TimeSpan.FromDays(2);
        game.Network.IsConnected = false;
        game.Start().PressWhenReady("CLAIM");
        game.Run(3);
        Assert.Equal(coins + 10, Player.Coin);

        game.Clock.UtcNow -= TimeSpan.FromDays(2);
        game.RegainConnection();
        Open(game);
        Hit(game);
        game.Press("Close");
        game.Skip(TimeSpan.FromDays(2));
        game.PressWhenReady("CLAIM");
        game.Run(3);
        Assert.Equal(coins + 30, Player.Coin);
    }

    [Fact]
    public void An_end_that_can_not_be_read_is_not_told_and_a_later_start_pays()
    {
        var hitting = new HittingGame();
        using var game = hitting.Begin(entry => HittingGame.Settings(entry)["initialCurrency"] = 9).Start();
        Open(game);
        Hit(game);
        Hit(game);
        var coins = Player.Coin;
        game.Close();
        hitting.IsReadable = false;
        game.Skip(TimeSpan.FromDays(2));
        game.Start().Run(5);
        Assert.DoesNotContain(game.Network.Sent, message => message.Contains("endEvent"));

        hitting.IsReadable = true;
        game.Restart();
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Network.Sent.Any(message => message.Contains("endEvent")));
        Assert.Equal(coins + 10, Player.Coin);
    }

    [Fact]
    public void A_killed_game_goes_on_as_after_the_last_tap_and_a_finished_view_stays_for_games_that_want_it()
    {
        var hitting = new HittingGame { StaysActive = true };
        using var game = hitting.Begin(entry => HittingGame.Settings(entry)["initialCurrency"] = 4).Start();
        Open(game);
        Hit(game);
        game.Kill();
        game.Start();
        Assert.Equal((3, 1, "1"), (State(game)!.Currency, State(game)!.Points, State(game)!.MiniGameState));

        Open(game);
        for (var hits = 0; hits < 3; hits++)
            Hit(game);
        Assert.Equal(3, State(game)!.StageIndex);
        game.Press("Close");
        game.Restart();
        game.RunUntil(() => game.CanPress(HittingGame.Icon));
        Assert.Equal(2 + 1, hitting.Made);
    }

    [Theory]
    [InlineData("combo", 500, 8, true, 8)]
    [InlineData("combo", 500, 3, true, 5)]
    [InlineData("combo", 500, 8, false, 5)]
    [InlineData("combo", 5000, 8, true, 5)]
    [InlineData("", 500, 8, true, 5)]
    public void A_new_event_takes_the_place_and_the_currency_only_of_one_before_it_in_its_group(string parent, long ttl, int left, bool moves, int start)
    {
        using var game = new TestGame { Level = 12 }.Start();
        var states = game.Get<IMiniGamesBalanceData>();
        states.SetState("before", new() { Currency = left, ParentId = parent, Ttl = ttl });
        var created = states.CreateNewState(new()
        {
            EventId = "new", ParentEventId = parent, EndDate = 1000, Config = new(new() { InitialCurrency = 5, MoveCurrencyBetweenComboEvents = moves }, null),
        });
        Assert.Equal((start, parent == "" || ttl > 1000), (created!.Currency, states.GetState("before") != null));
    }

    [Theory]
    [InlineData("no icon", "missing theme_client_assets_icon")]
    [InlineData("no stages", "missing general_settings_stages")]
    [InlineData("refused", "Can't activate event")]
    public void An_event_that_can_not_be_played_gives_one_error_and_no_badge(string fault, string error)
    {
        using var game = new HittingGame().Begin().Start();
        game.RunUntil(() => game.CanPress(HittingGame.Icon));
        var data = Sound(game, fault == "refused" ? LiveOpConst.Eligible : LiveOpConst.Active);
        if (fault == "no icon")
            data.Theme!.ClientAssets!.RemoveAll(asset => asset.Name == "icon");
        if (fault == "no stages")
            data.Config = data.Config! with { GeneralSettings = new() };

        game.ExpectError(error);
        LiveOps(game).RegisterEvent<MiniGameLiveOp>("other", data);
        game.RunUntil(() => !LiveOps(game).IsEventActive("other"), limit: 90);
        game.Run(1);
        Assert.Single(game.Logged, line => line.Text.Contains(error));
        Assert.True(game.CanPress(HittingGame.Icon));
    }

    [Fact]
    public void A_trigger_opens_the_pop_up_by_its_first_run_frequency_and_cap()
    {
        using var game = new HittingGame().Begin(entry => entry["data"]!["displayTriggers"] =
            JsonNode.Parse("""[{ "trigger": "OOVT", "firstRun": 2, "frequency": 3, "capping": 2 }]""")).Start();
        game.RunUntil(() => game.CanPress(HittingGame.Icon));
        Assert.Equal([2, 5], Enumerable.Range(1, 8).Where(_ =>
        {
            SignalBus.Get<OutOfVanityTokensTriggerSignal>().Invoke();
            game.Run(2);
            if (!game.CanPress("Close"))
                return false;
            game.Press("Close");
            game.Run(1);
            return true;
        }));
    }

    [Fact]
    public void A_lobby_does_not_wait_for_an_icon_that_goes_while_it_shows_what_was_earned()
    {
        using var game = new HittingGame().Begin().Start();
        game.RunUntil(() => game.CanPress(HittingGame.Icon));
        SignalBus.Get<MiniGameCurrencyGiftSignal>().Invoke(new("hammer", 5, UseQueue: true));
        game.Step();
        game.Find(HittingGame.Icon)!.Destroy();
        game.Run(2);
        Assert.False(game.Get<IActionSequencerService>().HasActionsInActiveSequence());
        Assert.Equal(6, State(game)!.Currency);
    }

    /// <summary>The event's data as a backend without any checks might send it.</summary>
    private static MiniGameLiveOpData Sound(TestGame game, string status)
    {
        var now = game.Get<ITimeProvider>().ServerTimeInMilliseconds;
        GenericRewardsData coins = new([new GenericRewardData(RewardTypes.Basic, 0, (int)GiftType.Coin, 10)]);
        var theme = $"file://{game.DataFolder}/hitting.bundle";
        return new()
        {
            EventId = "other", EventType = MiniGameConst.MiniGame, EventSubType = MiniGameConst.PickingGameSubtype, Status = status, StartDate = now - 1, EndDate = now + 9_000_000,
            Theme = new("t", [new("popup", theme), new("icon", theme)], null), Settings = new(9),
            Config = new(new() { Stages = [new(0, 1, coins)] }, JObject.Parse("""{ "pointsPerHit": 1 }""")),
        };
    }

    private static MiniGameStageConfig Stage(TestGame game, int index) => new(index, 1, Sound(game, LiveOpConst.Active).Config!.GeneralSettings!.Stages![0].Rewards);

    private static void Open(TestGame game)
    {
        game.PressWhenReady(HittingGame.Icon);
        game.RunUntil(() => game.CanPress("Hit"));
    }

    private static void Hit(TestGame game)
    {
        game.Press("Hit");
        game.Run(1);
    }

    private static ILiveOpsService LiveOps(TestGame game) => game.Get<ILiveOpsService>();

    private static MiniGameLiveOpDataModel? State(TestGame game) => game.Get<IMiniGamesBalanceData>().GetState(HittingGame.Event);
}

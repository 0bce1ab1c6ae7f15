using System.Text.Json.Nodes;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Cave;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Harness.Expedition;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MiniGames;

/// <summary>The shipped "Mole Hill", from its badge to the last grand prize, against the real backend.</summary>
public sealed class MoleHillTests
{
    private const string Event = "mole-hill-20270206";
    private const string Icon = "Mole Hill icon";

    [Fact]
    public void Six_boards_are_dug_out_and_the_haul_is_shown_but_not_paid_again()
    {
        using var game = Begin(bombs: 120);
        game.Press(Icon);
        game.RunUntil(() => game.CanPress("Cave tile 0 0"));
        var coins = Player.Coin;
        foreach (var (stage, side) in new[] { 3, 3, 4, 4, 5, 5 }.Index())
        {
            for (var tile = 0; tile < side * side; tile++)
            {
                game.Press($"Cave tile {tile % side} {tile / side}");
                game.Run(0.1);
            }

            Assert.Equal(stage + 1, State(game).StageIndex);
            game.PressWhenReady(stage < 5 ? "CAVE_GO_ON" : "CAVE_LEAVE");
            game.Run(1);
        }

        var found = Player.Coin - coins;
        Assert.True(found > 330, $"{found} coins");
        game.PressWhenReady("CLAIM");
        game.Run(3);
        Assert.Equal(coins + found, Player.Coin);
        game.PressWhenReady(Icon);
        game.RunUntil(() => game.IsVisible("Completed cave"));
    }

    [Fact]
    public void Without_bombs_a_tap_only_says_where_to_find_some_and_the_board_is_the_same_after_a_kill()
    {
        using var game = Begin(bombs: 1);
        game.Press(Icon);
        game.PressWhenReady("Cave tile 1 1");
        game.Run(3);
        var opened = State(game).MiniGameState;
        game.Press("Cave tile 0 0");
        game.Run(1);
        Assert.Equal(opened, State(game).MiniGameState);
        Assert.True(UIContainer.Instance!.WarningNotificationManager.IsShown);
        game.Kill();
        Enter(game.Start());
        Assert.Equal(opened, State(game).MiniGameState);
    }

    [Fact]
    public void It_ends_with_its_last_day()
    {
        using var game = Begin(bombs: 1);
        game.Skip(TimeSpan.FromDays(12.5));
        game.RunUntil(() => game.CountSent("endEvent", Event) == 1 && game.Find(Icon) == null);
    }

    [Fact]
    public void It_is_dug_over_the_real_map_also_on_the_next_visit()
    {
        using var game = new TestGame().WithExpedition().WithMoleHill();
        game.Backend.Edit("calendar", calendar =>
        {
            var config = calendar["events"]!["mole-hill"]!["data"]!["config"]!;
            config["generalSettings"]!["miniGameFtue"] = false;
            Empty(config, entry => (string?)entry["prize_type"] == CaveConst.Rewards);
        });
        game.EnterExpedition();
        game.PressWhenReady(Icon);
        game.PressWhenReady("Cave tile 0 0");
        game.Run(2);
        var closed = 0;
        SignalBus.Get<MiniGamePopupClosedSignal>().Subscribe(Event, _ => closed++);
        game.Press("Mole Hill/Close");
        game.Press("Mole Hill/Close");
        game.Run(2);
        Assert.Equal(1, closed);
        game.Press("Leave");
        game.RunUntil(() => game.CanPress("Expedition badge"));
        game.Run(1);

        game.ReenterExpedition();
        game.PressWhenReady(Icon);
        game.RunUntil(() => game.CanPress("Cave tile 1 0"));
        Assert.False(game.IsVisible("Cave tile 0 0/Cover"));
    }

    [Fact]
    public void Who_digs_when_the_expedition_ends_finds_a_lobby_that_works()
    {
        using var game = new TestGame().WithExpedition().WithMoleHill();
        game.Backend.Edit("calendar", calendar =>
        {
            HittingGame.Settings(calendar["events"]!["mole-hill"]!.AsObject())["miniGameFtue"] = false;
            Empty(calendar["events"]!["mole-hill"]!["data"]!["config"]!, entry => (string?)entry["prize_type"] == CaveConst.Rewards);
        });
        game.EnterExpedition();
        game.PressWhenReady(Icon);
        game.PressWhenReady("Cave tile 0 0");
        game.Run(2);
        game.Skip(TimeSpan.FromDays(12));
        game.PressWhenReady("EXPEDITION_GOT_IT");
        game.EnterLevel();
    }

    [Fact]
    public void Every_pool_fills_its_board()
    {
        var data = Json.Tree(File.ReadAllText(ContentFolder.File("backend/calendar/mole-hill.json")))["events"]!["mole-hill"]!["data"]!;
        var stages = data["config"]!["miniGameConfig"]!["stages"]!;
        Assert.All(data["config"]!["generalSettings"]!["stages"]!, stage => Assert.Equal(1, (int)stage["goal"]!));
        Assert.Equal(data["config"]!["generalSettings"]!["stages"]!.Count(), stages.Count());
        foreach (var stage in stages)
        {
            var (tiles, pool) = ((int)stage["board_dimensions"]! * (int)stage["board_dimensions"]!, stage["rewards_pool"]!.ToList());
            Assert.Equal(0, (int)Assert.Single(pool, entry => (string?)entry["prize_type"] == CaveConst.GrandPrize)["weight"]!);
            Assert.True(pool.Count(entry => (int)entry["weight"]! > 0) >= tiles - 1);
        }
    }

    // Whether the tiles with bombs are opened first or last.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_bombs_of_each_land_open_two_boards_and_the_last_board_takes_one_crate(bool bombsComeLast)
    {
        var calendar = Json.Tree(File.ReadAllText(ContentFolder.File("backend/calendar/mole-hill.json")));
        var config = calendar["events"]!["mole-hill"]!["data"]!["config"]!;
        var offer = calendar["promotions"]!["cave-bombs"]!["data"]!["offers"]![0]!;
        Assert.Equal(1, (int)offer["limit"]!["max"]!);

        var bombs = (int)config["generalSettings"]!["initialCurrency"]!;
        List<int> crates = [];
        foreach (var (index, stage) in config["miniGameConfig"]!["stages"]!.Index())
        {
            if (index % 2 == 0)
                bombs += BombsIn(Json.Tree(File.ReadAllText(ContentFolder.File($"backend/expedition/c{index / 2 + 1}.json"))));
            var tiles = stage["rewards_pool"]!.Select(BombsIn).Order().ToList();
            if (!bombsComeLast)
                tiles.Reverse();
            crates.Add(0);
            foreach (var found in tiles)
            {
                if (bombs == 0)
                {
                    bombs += BombsIn(offer);
                    crates[^1]++;
                }

                bombs += found - 1;
            }
        }

        Assert.Equal([0, 0, 0, 0, 0, 1], crates);
    }

    private static int BombsIn(JToken data) => data.SelectTokens("$..[?(@.name == 'mole_bombs')].amount").Sum(amount => (int)amount);

    private static TestGame Begin(int bombs)
    {
        var game = new TestGame { Level = 50, Date = new(2027, 2, 8, 12, 0, 0) }.WithMoleHill();
        game.Backend.Edit("calendar", calendar =>
        {
            var config = calendar["events"]!["mole-hill"]!["data"]!["config"]!;
            (config["generalSettings"]!["initialCurrency"], config["generalSettings"]!["miniGameFtue"]) = (bombs, false);

            // A tile that hides a bomb would pay for the next one.
            Empty(config, entry => entry.ToJsonString().Contains("mole_bombs"));
        });
        Enter(game.Start());
        return game;
    }

    /// <summary>Hides the mole where the first board has these prizes.</summary>
    private static void Empty(JsonNode config, Func<JsonObject, bool> isTaken)
    {
        foreach (var entry in config["miniGameConfig"]!["stages"]![0]!["rewards_pool"]!.AsArray().Select(entry => entry!.AsObject()).Where(isTaken))
        {
            entry["prize_type"] = CaveConst.Trap;
            entry.Remove("reward_data");
        }
    }

    // The badge stands on the expedition's screen, which this test makes up.
    private static void Enter(TestGame game)
    {
        Stage.Add(new Slot("Expedition") { Size = new(200), Content = [new IconContainerView(IconContainerType.MetaLeftTop)] });
        game.RunUntil(() => game.CanPress(Icon));
    }

    private static MiniGameLiveOpDataModel State(TestGame game) => game.Get<IMiniGamesBalanceData>().GetState(Event)!;
}

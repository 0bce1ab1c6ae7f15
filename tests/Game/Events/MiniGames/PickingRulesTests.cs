using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Picking;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Tests.Events.MiniGames;

/// <summary>The digging game without its own screen: taps are signals.</summary>
public sealed class PickingRulesTests
{
    private const string Items = """[{ "Id": "ruby", "Width": 1, "Height": 2 }, { "Id": "coin", "Width": 1, "Height": 1 }, { "Id": "crown", "Width": 2, "Height": 2 }]""";

    [Fact]
    public void A_thing_is_found_when_all_its_tiles_are_broken_and_the_last_one_brings_the_next_board()
    {
        using var game = Begin(cost: 1, hammers: 4, ("ruby", 0, 0), ("coin", 2, 1));
        List<string?> found = [];
        Listen();
        Tap(0, 0);
        Tap(0, 1);
        Tap(0, 1);
        Assert.Equal((2, "{\"BrokenTiles\":[{\"X\":0,\"Y\":0},{\"X\":0,\"Y\":1}]}"), (State(game).Currency, State(game).MiniGameState));

        game.Run(1);
        game.Kill();
        game.Start().RunUntil(() => game.CanPress(HittingGame.Icon));
        Listen();
        Tap(2, 1);
        Assert.Equal(["", "ruby_0_0", "coin_2_1"], found.Select(item => item ?? ""));
        Assert.Equal((1, 1, 0, "{\"BrokenTiles\":[]}"), (State(game).Currency, State(game).StageIndex, State(game).Points, State(game).MiniGameState));

        // The old board is still there for a moment.
        Tap(1, 1);
        Assert.Equal(1, State(game).Currency);

        void Listen() => SignalBus.Get<PickingGameTileRevealedSignal>().Subscribe(HittingGame.Event, tile => found.Add(tile.RevealedItemId));
    }

    [Theory]
    [InlineData(21, true)]
    [InlineData(20, false)]
    public void The_icon_says_whether_the_hammers_are_enough_for_all_that_is_buried(int hammers, bool canFinish)
    {
        using var game = Begin(cost: 3, hammers, ("ruby", 0, 0), ("crown", 1, 0));
        Tap(0, 0);
        Tap(0, 2);
        PickingGameUpdateIndicatorsPayload? shown = null;
        using var listening = new Subscriptions().On(SignalBus.Get<PickingGameUpdateIndicatorsSignal>(), HittingGame.Event, payload => shown = payload);
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(HittingGame.Event, new("gem_hunt_popup"));
        Assert.Equal(new(canFinish, 0, true), shown);
    }

    [Fact]
    public void A_tap_without_hammers_changes_nothing_and_warns()
    {
        using var game = Begin(cost: 5, hammers: 3, ("ruby", 0, 0), ("coin", 2, 1));
        game.Press(HittingGame.Icon);
        game.RunUntil(() => game.CanPress("Hit"));
        List<string> warnings = [];
        SignalBus.Get<WarningSignal>().Subscribe(warning => warnings.Add($"{warning}"));
        Tap(0, 0);
        game.Run(0.5);
        Assert.Equal((3, ""), (State(game).Currency, State(game).MiniGameState));
        Assert.Contains("picking_game_oop", Assert.Single(warnings));
    }

    [Theory]
    [InlineData("pearl", 0, "", "config_stages_stage_item_data_list_0_item_id_pearl_not_found_in_config_items")]
    [InlineData("ruby", 0, """{"BrokenTiles":[{"X":3,"Y":0}]}""", "state_broken_tile_0_out_of_bounds, stage 0: 3x3")]
    public void Boards_that_can_not_be_played_are_refused(string item, int stage, string state, string reason)
    {
        var config = Newtonsoft.Json.Linq.JToken.Parse(Config(1, (item, 0, 0)).ToJsonString()).ToObject<PickingGameConfigData>();
        var stored = state == "" ? new() : Json.Read<PickingGameStateData>(state)!;
        Assert.Equal((false, reason), PickingGameUtils.ValidateData(config, stored, stage));
    }

    private static TestGame Begin(int cost, int hammers, params (string Id, int X, int Y)[] buried)
    {
        var game = new TestGame();
        const string drawing = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 150 150"><rect width="150" height="150" fill="#ff0000"/></svg>""";
        var record = """{ "board": "thing" }""";
        var theme = HittingGame.Theme(game, ("thing.svg", drawing), ("ruby.json", record), ("coin.json", record), ("crown.json", record));
        HittingGame.List(game, theme, entry =>
        {
            var assets = entry["data"]!["theme"]!["clientAssets"]!.AsArray();
            foreach (var item in (string[])["ruby", "coin", "crown"])
                assets.Add(new JsonObject { ["name"] = item, ["url"] = theme });
            HittingGame.Settings(entry)["initialCurrency"] = hammers;
            entry["data"]!["config"]!["miniGameConfig"] = Config(cost, buried);
        });
        game.Start().RunUntil(() => game.CanPress(HittingGame.Icon));
        return game;
    }

    private static JsonNode Config(int cost, params (string Id, int X, int Y)[] buried)
    {
        var items = new JsonArray([.. buried.Select(item => new JsonObject { ["X"] = item.X, ["Y"] = item.Y, ["Id"] = item.Id })]);
        var config = JsonNode.Parse($$"""{ "BaseMoveCost": {{cost}}, "Items": {{Items}}, "Stages": [] }""")!;
        for (var index = 0; index < 3; index++)
            config["Stages"]!.AsArray().Add(new JsonObject { ["Index"] = index, ["boardWidth"] = 3, ["boardHeight"] = 3, ["Seed"] = $"b{index}", ["itemsLocation"] = items.DeepClone() });
        return config;
    }

    private static MiniGameLiveOpDataModel State(TestGame game) => game.Get<IMiniGamesBalanceData>().GetState(HittingGame.Event)!;

    private static void Tap(int x, int y, int stage = 0) => SignalBus.Get<PickingGameTileClickedSignal>().Invoke(HittingGame.Event, new(x, y, stage));
}

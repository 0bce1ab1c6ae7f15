using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Cave;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Cave;
using Oravine.Game.Interface.Widgets.Icons;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MiniGames;

/// <summary>The cave without its own screen: taps are signals.</summary>
public sealed class CaveRulesTests
{
    private const string Bombs = "mole_bombs";

    [Fact]
    public void Bombs_that_arrive_are_added_to_more_than_a_thousand()
    {
        using var host = new HeadlessHost();
        var pill = new Label();
        var counter = new CaveCurrencyView(null, pill);
        pill.Add(counter);
        Stage.Add(pill);
        counter.Initialize(1005, Bombs);

        SignalBus.Get<DynamicCurrencyLobbyAnimationFinished>().Invoke(Bombs, 5);
        host.Run(1);
        Assert.Equal("1010", pill.Shown);
    }

    [Fact]
    public void Each_prize_of_the_pool_comes_once_and_the_grand_one_under_the_last_tile()
    {
        using var game = Begin(cost: 2, bombs: 18, traps: 0);
        List<string> found = [];
        SignalBus.Get<CaveTileRevealedSignal>().Subscribe(HittingGame.Event, tile => found.Add($"{tile.RewardEntry!.PrizeType} {tile.TilesRemaining} {tile.IsLastTile}"));
        var offers = 0;
        SignalBus.Get<LastCaveCurrencyUsedTriggerSignal>().Subscribe(() => offers++);
        var (coins, reveals) = (Player.Coin, game.Get<CaveRevealStateController>());
        foreach (var tile in Enumerable.Range(0, 9).OrderBy(tile => tile * 7 % 9))
        {
            reveals.OnRevealStarted();
            Tap(tile % 3, tile / 3);
            Tap(tile % 3, tile / 3);
            reveals.OnRevealCompleted();
        }

        Assert.Equal((coins + 255 + 1000, 0, 0), (Player.Coin, game.Get<IDynamicCurrencyService>().GetCurrencyAmount(Bombs), offers));
        Assert.Equal(("grand_prize 0 True", 9), (found[^1], found.Count));
        var state = Json.Read<CaveStateData>(State(game).MiniGameState!)!;
        Assert.Equal((1, 0, 9), (State(game).StageIndex, state.RevealedTiles.Count, state.TotalBombsUsed));

        // The haul is shown when the pop-up closes, and not granted again.
        game.Press(HittingGame.Icon);
        game.Run(2);
        game.Press("Close");
        game.PressWhenReady("CLAIM");
        game.Run(3);
        Assert.Equal((coins + 1255, true), (Player.Coin, game.IsVisible(HittingGame.Icon)));
        game.Restart();
        Enter(game);
        Assert.Equal(coins + 1255, Player.Coin);
    }

    [Fact]
    public void A_board_goes_on_after_a_kill_and_asks_for_bombs_when_they_are_gone()
    {
        using var game = Begin(cost: 1, bombs: 2, traps: 8);
        Tap(0, 0);
        game.Run(1);
        game.Kill();
        Enter(game.Start());
        List<string> asked = [];
        SignalBus.Get<LastCaveCurrencyUsedTriggerSignal>().Subscribe(() => asked.Add("last"));
        SignalBus.Get<OutOfCaveCurrencyTriggerSignal>().Subscribe(() => asked.Add("out"));
        var (coins, reveals) = (Player.Coin, game.Get<CaveRevealStateController>());

        reveals.OnRevealStarted();
        Tap(1, 0);
        Tap(2, 0);
        Assert.Empty(asked);
        reveals.OnRevealCompleted();
        Tap(2, 0);
        Assert.Equal(["last", "out"], asked);
        Assert.Equal((coins, 2), (Player.Coin, Json.Read<CaveStateData>(State(game).MiniGameState!)!.RevealedTiles.DistinctBy(tile => tile.PoolIndex).Count()));
    }

    [Theory]
    [InlineData("dynamic", "expedition_keys", false)]
    [InlineData("dynamic", Bombs, false)]
    [InlineData("dynamic", "leaves", true)]
    [InlineData("basic", "expedition_keys", true)]
    public void What_only_the_event_could_use_is_not_paid_after_its_end(string type, string name, bool isKept)
    {
        using var game = new TestGame { Level = 12 }.Start();
        List<IGenericRewardData> rewards = [new GenericRewardData(type, name, 0, 0, 1)];
        Assert.Equal(isKept ? 1 : 0, new CaveExpiredCurrencyFilter(1, Bombs, game.Get<ITimeProvider>()).FilterRewards(rewards).Count);
        Assert.Single(new CaveExpiredCurrencyFilter(long.MaxValue, Bombs, game.Get<ITimeProvider>()).FilterRewards(rewards));
    }

    private static TestGame Begin(int cost, int bombs, int traps)
    {
        var game = new TestGame { Bind = bind => bind.Instance<ICaveTooltipOverrideProviderFactory>(new NoMap()).UnlessBound() };
        HittingGame.List(game, HittingGame.Theme(game), entry =>
        {
            entry["data"]!["eventSubType"] = "expedition";
            var settings = HittingGame.Settings(entry);
            (settings["initialCurrency"], settings["currencyType"], settings["dynamicCurrencyName"]) = (bombs, "DynamicCurrency", Bombs);
            settings["stages"] = JsonNode.Parse($$"""[{ "index": 0, "goal": 1, "rewards": [{{Coins(1)}}] }]""");
            var pool = new JsonArray(JsonNode.Parse($$"""{ "prize_type": "grand_prize", "weight": 0, "reward_data": [{{Coins(1000)}}] }"""));
            for (var prize = 0; prize < 8; prize++)
                pool.Add(JsonNode.Parse($$"""{ "prize_type": "{{(prize < traps ? "trap" : "rewards")}}", "weight": {{prize + 1}}, "reward_data": [{{Coins(1 << prize)}}] }"""));
            entry["data"]!["config"]!["miniGameConfig"] = new JsonObject
            {
                ["base_move_cost"] = cost, ["stages"] = new JsonArray(new JsonObject { ["stage_index"] = 0, ["board_dimensions"] = 3, ["rewards_pool"] = pool }),
            };
        });
        Enter(game.Start());
        return game;
    }

    // The cave's badge stands on the expedition's screen, which this test makes up.
    private static void Enter(TestGame game)
    {
        Stage.Add(new Slot("Expedition") { Size = new(200), Content = [new IconContainerView(IconContainerType.MetaLeftTop)] });
        game.RunUntil(() => game.CanPress(HittingGame.Icon));
    }

    private static string Coins(int amount) => $$"""{ "type": "basic", "rewardType": 0, "subType": 4, "amount": {{amount}} }""";

    private static MiniGameLiveOpDataModel State(TestGame game) => game.Get<IMiniGamesBalanceData>().GetState(HittingGame.Event)!;

    private static void Tap(int x, int y) => SignalBus.Get<CaveTileClickedSignal>().Invoke(HittingGame.Event, new(x, y));

    private sealed class NoMap : ICaveTooltipOverrideProviderFactory, ICaveTooltipOverrideProvider
    {
        public ICaveTooltipOverrideProvider Create(
            IMiniGameCurrencyController currencyController, IMiniGameLiveOpAssetController assetController, IMiniGameStagesController stagesController,
                string eventId, bool shouldShowTutorial) => this;

        public void Initialize() { }

        public void Deinitialize() { }
    }
}

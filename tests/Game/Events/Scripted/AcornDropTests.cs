using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens;
using Oravine.Game.LiveOps;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.Scripted;

/// <summary>The shipped scripted game, from its icon to its last prize, against the real backend.</summary>
public sealed class AcornDropTests
{
    private const string Event = "acorn-drop-20270201";
    private const string Icon = "Acorn Drop icon";

    [Fact]
    public void A_player_wins_acorns_drops_them_and_takes_the_prize()
    {
        using var game = Begin().Start();
        game.RunUntil(() => game.CanPress(Icon));
        Assert.Equal(10, Acorns(game));

        game.WinLevel();
        Assert.Equal(14, Acorns(game));
        var arrived = new List<int>();
        SignalBus.Get<MiniGameCurrencyCollectionSignal>().Subscribe(Event, collected => arrived.Add(collected.Amount));
        game.GoHome();
        game.RunUntil(() => arrived.Count > 0);
        Assert.Equal([4], arrived);
        Open(game);
        game.Run(1);
        game.Press("Shade");
        game.Run(1);

        var drops = 0;
        while (State(game).StageIndex == 0)
        {
            Drop(game);
            Assert.Equal(14 - ++drops, Acorns(game));
        }

        // The board is closed until the prize is taken.
        var coins = Player.Coin;
        game.RunUntil(() => game.CanPress("Claim prize"));
        game.Press("Board");
        Assert.Equal(14 - drops, Acorns(game));
        game.Press("Claim prize");
        game.Run(4);
        Assert.Equal(coins + 20, Player.Coin);
        Drop(game);
        Assert.Equal(14 - drops - 1, Acorns(game));
        game.Press("Close");
        game.Run(1);
        Assert.False(game.IsVisible("Board"));
    }

    [Fact]
    public void Who_takes_the_squirrel_by_its_head_aims_and_drops_in_the_lesson_and_after_it()
    {
        using var game = Begin().Start();
        Open(game);
        game.RunUntil(() => game.IsVisible("Scripted tutorial"));
        game.Run(1);
        var squirrel = (Element)game.Find("Squirrel")!;
        foreach (var (x, left) in new[] { (-300, 9), (200, 8) })
        {
            var head = squirrel.WorldRect.Center + Display.Size / 2 + new Vector2(0, 120);
            game.Drag(head, new(Display.Size.X / 2 + x, 900));
            game.Run(1);
            Assert.Equal((left, x, false), (Acorns(game), (int)MathF.Round(squirrel.Offset.X), game.IsVisible("Scripted tutorial")));
        }
    }

    [Fact]
    public void Who_has_no_acorns_left_can_buy_some_for_coins_or_money()
    {
        using var game = Begin(config => Settings(config)["initialCurrency"] = 1, hasTutorial: false).Start();
        Player.Coin = 300;
        Open(game);
        Drop(game);
        Assert.Equal(0, Acorns(game));

        Drop(game);
        Buy(game, "coins");
        Assert.Equal((10, 100, false), (Acorns(game), Player.Coin, game.IsVisible("Acorn offer")));

        game.Press("Acorns");
        Buy(game, "money");
        game.PressWhenReady("PLATFORM_BUY");
        game.PressWhenReady("PurchaseCompletedPopUp/CONTINUE");
        game.Run(2);
        Assert.Equal((70, 100, false), (Acorns(game), Player.Coin, game.IsVisible("Acorn offer")));

        // A player who lacks the coins is told so, and can still choose the other way.
        game.Press("Acorns");
        Buy(game, "coins");
        Assert.Equal((70, 100, true, true), (Acorns(game), Player.Coin, UIContainer.Instance!.WarningNotificationManager.IsShown, game.CanPress("Buy with money")));

        // In the last minutes nobody pays money for acorns that could not fall any more.
        game.Press("Acorn offer/Close");
        game.Skip(new DateTime(2027, 2, 3, 23, 55, 0) - game.Date);
        game.Press("Acorns");
        game.Run(1);
        Assert.Equal((true, false), (game.IsVisible("Buy with coins"), game.IsVisible("Buy with money")));

        game.SendReports();
        Assert.Single(game.Events("out_of_energy"));
    }

    [Fact]
    public void A_killed_game_has_lost_neither_points_nor_prizes_nor_what_was_paid_for()
    {
        DeafStore store = null!;
        using var game = Begin(ShortStages, hasTutorial: false);
        game.Bind = bind => bind.Instance<IPlatformStore>(store = new());
        game.Start();
        var coins = Player.Coin;
        Open(game);
        Drop(game);

        // The acorn is still in the air.
        game.Kill();
        game.Start();
        Assert.Equal((1, 9), (State(game).StageIndex, Acorns(game)));
        Open(game);
        game.PressWhenReady("Claim prize");
        game.Kill();
        game.Start().Run(2);
        Assert.Equal(coins + 20, Player.Coin);

        Open(game);
        game.Press("Acorns");
        Buy(game, "money");
        store.IsDeaf = true;
        game.PressWhenReady("PLATFORM_BUY");
        Assert.Equal(9, Acorns(game));
        for (var start = 0; start < 2; start++)
        {
            game.Kill();
            game.Start().Run(2);
            Assert.Equal(69, Acorns(game));
        }
    }

    [Fact]
    public void Acorns_that_were_paid_for_when_the_game_died_can_be_had_in_the_next_event()
    {
        DeafStore store = null!;
        using var game = Begin(hasTutorial: false);
        game.Bind = bind => bind.Instance<IPlatformStore>(store = new());
        game.Start();
        Open(game);
        game.Press("Acorns");
        Buy(game, "money");
        store.IsDeaf = true;
        game.PressWhenReady("PLATFORM_BUY");
        game.Kill();

        game.Skip(TimeSpan.FromDays(28));
        game.ExpectError("qiro.match.acorns was paid for, but is no longer sold");
        game.Start().PressWhenReady("WELCOME_BACK_CLAIM");
        Open(game);
        game.Press("Acorns");
        Buy(game, "money");
        game.PressWhenReady("PurchaseCompletedPopUp/CONTINUE");
        Assert.Equal(5 + 60, Acorns(game));
    }

    [Fact]
    public void Levels_that_are_won_offline_pay_their_acorns_once()
    {
        using var game = Begin(hasTutorial: false).Start();
        game.RunUntil(() => game.CanPress(Icon));
        game.LoseConnection();
        game.WinLevel();
        game.GoHome();
        Assert.Equal(9, Acorns(game));
        game.RegainConnection();
        game.Restart();
        game.RunUntil(() => game.CanPress(Icon));
        Assert.Equal(9, Acorns(game));
    }

    [Fact]
    public void The_start_of_another_game_leaves_the_acorns_alone()
    {
        using var game = Begin(hasTutorial: false);
        game.Backend.Edit("calendar", calendar =>
        {
            var other = calendar["events"]!["garden-dig-1"]!;
            (other["fromLevel"], other["runs"]![0]!["day"]) = (35, 1);
        });
        game.Start();
        game.RunUntil(() => game.CanPress(Icon));
        game.WinLevel();
        game.GoHome();
        game.RunUntil(() => game.CanPress("Garden Dig icon"));
        Assert.Equal(9, Acorns(game));
    }

    [Fact]
    public void The_last_prize_ends_the_event()
    {
        using var game = Begin(ShortStages, hasTutorial: false).Start();
        var coins = Player.Coin;
        Open(game);
        for (var stage = 0; stage < 6; stage++)
        {
            Drop(game);
            game.PressWhenReady("Claim prize");
            game.Run(4);
        }

        Assert.Equal("All baskets are full. Well done!", game.Text("Hint"));
        game.Press("Close");
        game.RunUntil(() => !LiveOps(game).IsEventActive(Event));
        game.Run(2);
        Assert.Equal((coins + 300, false, false), (Player.Coin, game.IsVisible("Board"), game.IsVisible(Icon)));
    }

    [Fact]
    public void The_end_of_the_event_pays_the_prizes_that_still_wait()
    {
        using var game = Begin(ShortStages, hasTutorial: false).Start();
        var coins = Player.Coin;
        Open(game);
        Drop(game);
        game.Skip(TimeSpan.FromDays(3));
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => !LiveOps(game).IsEventActive(Event));
        Assert.Equal(coins + 20, Player.Coin);
    }

    [Fact]
    public void A_script_that_was_changed_after_its_release_is_not_shown_and_the_log_says_why()
    {
        using var game = Begin(config =>
        {
            var changed = config["miniGameConfig"]!.AsObject();
            changed.Remove("script");
            changed["code"] = File.ReadAllText(ContentFolder.File("backend/scripts/acorn-drop.js")).Replace("amount: 1 }", "amount: 0 }");
            foreach (var (member, value) in JsonNode.Parse(File.ReadAllText(ContentFolder.File("backend/scripts/acorn-drop.release.json")))!.AsObject())
                changed[member] = value?.DeepClone();
        });
        game.ExpectError("DynamicMiniGame initialization failed");
        game.Start().Run(3);
        Assert.False(game.IsVisible(Icon));
    }

    private static TestGame Begin(Action<JsonObject>? edit = null, bool hasTutorial = true)
    {
        var game = new TestGame { Level = 34, Date = new(2027, 2, 1, 12, 0, 0), HasMiniGames = true };
        game.Backend.Edit("calendar", calendar =>
        {
            var config = calendar["events"]!["acorn-drop"]!["data"]!["config"]!.AsObject();
            Settings(config)["miniGameFtue"] = hasTutorial;
            Settings(config)["currencyPerLevel"]![0]!["regularLevel"] = 4;
            var offers = config["miniGameConfig"]!["parameters"]!["offers"]!;
            (offers["coins"]!["acorns"], offers["money"]!["acorns"]) = (10, 60);
            edit?.Invoke(config);
        });
        return game;
    }

    private static JsonObject Settings(JsonObject config) => config["generalSettings"]!.AsObject();

    /// <summary>Each acorn fills a stage.</summary>
    private static void ShortStages(JsonObject config)
    {
        Settings(config)["initialCurrency"] = 10;
        foreach (var stage in Settings(config)["stages"]!.AsArray())
            stage!["goal"] = 1;
    }

    private static void Open(TestGame game)
    {
        game.PressWhenReady(Icon);
        game.RunUntil(() => game.CanPress("Board"));
        game.Run(0.5);
    }

    private static void Drop(TestGame game)
    {
        game.Press("Board");
        game.Run(0.3);
    }

    /// <summary>What costs something ignores clicks in its first moments.</summary>
    private static void Buy(TestGame game, string payment)
    {
        game.Run(1);
        game.Press($"Buy with {payment}");
        game.Run(1);
    }

    private static int Acorns(TestGame game) => game.Get<IDynamicCurrencyService>().GetCurrencyAmount("acorns");

    private static MiniGameLiveOpDataModel State(TestGame game) => game.Get<IMiniGamesBalanceData>().GetState(Event)!;

    private static ILiveOpsService LiveOps(TestGame game) => game.Get<ILiveOpsService>();

    /// <summary>The real one, whose news of a payment may not reach the game.</summary>
    private sealed class DeafStore : IPlatformStore, IPlatformStoreListener
    {
        private readonly StandInPlatformStore _store = new();
        private IPlatformStoreListener _game = null!;

        public bool IsDeaf { get; set; }

        public void Initialize(IReadOnlyCollection<InAppModel> products, IPlatformStoreListener listener)
        {
            _game = listener;
            _store.Initialize(products, this);
        }

        public void InitiatePurchase(PlatformProduct product, int? promisedCoins) => _store.InitiatePurchase(product, promisedCoins);

        public void ConfirmPendingPurchase(string transactionId) => _store.ConfirmPendingPurchase(transactionId);

        public void OnInitialized(IReadOnlyList<PlatformProduct> products) => _game.OnInitialized(products);

        public void OnInitializeFailed(string error) => _game.OnInitializeFailed(error);

        public void ProcessPurchase(PlatformPurchase purchase)
        {
            if (!IsDeaf)
                _game.ProcessPurchase(purchase);
        }

        public void OnPurchaseFailed(string productId, PurchaseFailReason reason) => _game.OnPurchaseFailed(productId, reason);
    }
}

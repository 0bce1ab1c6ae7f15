/*
 * Tests how rewards won in levels and gifts are paid, queued and shown flying in the lobby, and
 * how a timed multiplier doubles them. Payment and display are separate: PlayerData.Coin rises at
 * once, while CoinExcludingQueue follows as LobbyRewardQueue animates. The tests add rewards or
 * win levels, let the game run, and compare both numbers, also after a flight was cut short or
 * failed. Others follow currencies registered by name through levels and spending, and read the
 * reports sent about them.
 */
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.LevelFlow;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Tests.Base.Analytics.Catalogue;

namespace Oravine.Game.Tests.Economy;

public sealed class LobbyRewardTests : IDisposable
{
    /// <summary>
    /// Not started here, because several tests must change the backend or the toggles before the
    /// game reads them.
    /// </summary>
    private readonly TestGame _game = new() { Level = 12 };

    private LobbyRewardQueue Queue => _game.Get<ILobbyRewardAnimationService>().LobbyRewardQueue;

    private IRewardMultiplierService Doubling => _game.Get<IRewardMultiplierService>();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Each icon gets the whole quotient and the first also the remainder: 100 by 7 is 14 with 2
    /// left, so 16 comes first. A total below the number of icons, or no icons, gives one piece,
    /// and 0 gives none.
    /// </summary>
    [Theory]
    [InlineData(100, 7, new[] { 16, 14, 14, 14, 14, 14, 14 })]
    [InlineData(5, 7, new[] { 5 })]
    [InlineData(7, 7, new[] { 1, 1, 1, 1, 1, 1, 1 })]
    [InlineData(0, 7, new int[0])]
    [InlineData(9, 0, new[] { 9 })]
    public void An_amount_is_shared_among_icons(int total, int icons, int[] expected) => Assert.Equal(expected, RewardAmountDivider.GetDividedAmounts(total, icons));

    [Fact]
    public void All_coins_of_a_doubled_win_are_paid_at_once_and_fly_as_one_in_the_lobby()
    {
        _game.Backend.Edit("game-config", config => config["viGameplayGameSettings"]!["LevelEarnings"]!["Main"]!["RegularLevelCoins"] = 25);
        _game.Start();
        new MultiplierBy2(TimeSpan.FromMinutes(10)).Apply();
        var before = PlayerData.Coin;
        _game.WinLevel();

        // No board holds coins of its own, so they are handed in.
        _game.Get<LevelWinRewards>().OnLevelWin(new(new CoinReward(0), WinScreenAction.ReturnToLobby) { InLevelCoins = 14 });
        // Twice 25 and the 14 handed in make 64, owned already but still absent from the number
        // without the queue.
        Assert.Equal((before + 64, before), (PlayerData.Coin, PlayerData.CoinExcludingQueue));

        List<int> counter = [];
        HashSet<string> texts = [];
        EventManager.OnCoinArrived += () =>
        {
            counter.Add(PlayerData.CoinExcludingQueue - before);
            // Gathered at each arrival into a set, so a second text beside the expected one would
            // show up, however often the same one is repeated.
            texts.UnionWith(CollectibleAnimationManager.Instance.GetAllBelow<Label>().Select(label => label.Shown).Where(text => text.StartsWith('+')));
        };
        _game.GoHome();
        _game.Run(3);
        // 64 in seven icons is 9 with 1 left: the first brings 10 and the others 9 each.
        Assert.Equal([10, 19, 28, 37, 46, 55, 64], counter);
        Assert.Equal(["+64"], texts);
        Assert.Equal(before + 64, PlayerData.Coin);
    }

    [Theory]
    [InlineData("level")]
    [InlineData("close")]
    [InlineData("kill")]
    public void A_flight_that_is_cut_short_loses_nothing_and_doubles_nothing(string cut)
    {
        _game.Start().Run(2);
        var (coins, claws) = (PlayerData.Coin, Claws);
        Queue.AddToQueue(new CoinReward(70));
        Queue.AddToQueue(new LimitlessLifeReward(TimeSpan.FromMinutes(30)));
        Queue.AddToQueue(new ShuffleReward(2, 2));
        // Not awaited, since the flight has to be under way when it is cut 0.2 seconds later.
        _ = Queue.StartToAnimate();
        _game.Run(0.2);

        if (cut == "level")
            _game.EnterLevel();
        else if (cut == "close")
            _game.Close();
        else
            _game.Kill();
        // After a close or kill a new session has to make good what was queued; entering a level
        // leaves the same one running.
        if (!_game.IsRunning)
            _game.Start();
        _game.Run(3);
        Assert.Equal((coins + 70, coins + 70, claws + 4), (PlayerData.Coin, PlayerData.CoinExcludingQueue, Claws));
        Assert.Empty(CollectibleAnimationManager.Instance.GetAllBelow<RewardAnimationView>());
        // The limitless life lasts 30 minutes: it holds after 29 and has ended after 31. Had the
        // cut applied it twice, it would still hold.
        _game.Skip(TimeSpan.FromMinutes(29));
        Assert.True(LifeSystemData.IsInLimitlessLife());
        _game.Skip(TimeSpan.FromMinutes(2));
        Assert.False(LifeSystemData.IsInLimitlessLife());
    }

    [Fact]
    public void A_failing_pass_shows_the_rest_at_once_and_what_came_meanwhile_waits()
    {
        _game.ExpectError("Theme");
        _game.Start().Run(2);
        Queue.AddToQueue(new LotusReward(3));
        // Placed between two good rewards, so that the coins behind it prove the failure does not
        // stop the pass.
        Queue.AddToQueue(new WithoutIcon());
        Queue.AddToQueue(new CoinReward(50));
        var isDone = false;
        _ = _game.Get<ILobbyRewardAnimationService>().GiveAllGiftsRecursive(() => isDone = true);
        // Added after the pass has begun. It stays queued with its 8 coins, while the 50 and the
        // lotus are done.
        Queue.AddToQueue(new CoinReward(8));
        _game.RunUntil(() => isDone);
        Assert.Equal((8, 0, 8), (PlayerData.Instance.model.coinQueue, PlayerData.Instance.model.lotusQueue, Queue.GetUnshownAmount(RewardType.Coin)));
    }

    [Theory]
    [InlineData(true, 30)]
    [InlineData(false, 0)]
    public void The_coins_of_a_gift_join_the_queue_only_with_grouping(bool isGrouping, int queued)
    {
        _game.Toggles["level_success_reward_grouping"] = isGrouping;
        _game.Start().Run(2);
        var coins = PlayerData.Coin;
        _game.Get<LobbyRewardClaimAnimationService>().ClaimChest(
            [new(30, 0, GiftType.Coin), new(1, 1, GiftType.Booster)], ChestType.CoinChest, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.LevelChest));
        // The coins are owned in both cases; the toggle decides only whether they wait in the
        // queue to be shown.
        Assert.Equal((coins + 30, queued), (PlayerData.Coin, Queue.GetUnshownAmount(RewardType.Coin)));
        Assert.False(CollectibleAnimationManager.Instance.collectibleChestManager.IsAllGiftGiven());
    }

    [Fact]
    public void Doubling_adds_up_holds_for_the_attempt_that_began_in_it_and_covers_the_currencies_that_allow_it()
    {
        // Acorns allow the multiplier, while shells have no such entry and stay at their plain
        // amount.
        _game.Backend.Edit("reward-assets", assets => assets["acorns"] = new System.Text.Json.Nodes.JsonObject { ["ChestAsset"] = "", ["ApplyRewardMultiplier"] = true });
        _game.Start();
        var (flow, currencies) = (_game.Get<IGenericRewardLevelFlowHandler>(), _game.Get<IDynamicCurrencyService>());
        string[] names = ["acorns", "shells", "late"];
        Array.ForEach(names, name => currencies.RegisterCurrency(name, 0, long.MaxValue));
        flow.RegisterLevelRewards("acorns", 1, 5, 5, 5, shouldAnimate: true);
        flow.RegisterLevelRewards("acorns", 13, 8, 8, 8, shouldAnimate: false);
        flow.RegisterLevelRewards("shells", 1, 3, 3, 3, shouldAnimate: false);
        flow.RegisterLevelRewards("late", 50, 1, 2, 3, shouldAnimate: false);
        // The level asked for counts from 0 and the registration from 1, so 49 meets the entry
        // that starts at 50. Expert has no amount of its own and gets the normal one.
        Assert.Equal([1, 2, 3, 1], new[] { LevelDifficulty.Normal, LevelDifficulty.Hard, LevelDifficulty.SuperHard, LevelDifficulty.Expert }
            .Select(difficulty => flow.GetAmountForLevelByCurrency("late", 49, difficulty)));

        Doubling.ApplyMultiplier(TimeSpan.FromMinutes(10));
        _game.Skip(TimeSpan.FromMinutes(4));
        // The 5 minutes are added to the 6 still left, so doubling ends at minute 15. The level
        // begins at 14 and is won at 20, and is still doubled.
        Doubling.ApplyMultiplier(TimeSpan.FromMinutes(5));
        _game.Skip(TimeSpan.FromMinutes(10));
        _game.EnterLevel();
        _game.Skip(TimeSpan.FromMinutes(6));
        _game.WinLevel();
        // Acorns give 5 doubled, shells 3, and the entry for level 50 nothing yet.
        Assert.Equal([10, 3, 0], names.Select(currencies.GetCurrencyAmount));

        _game.GoHome();
        _game.WinLevel();
        // The second attempt began after the doubling had ended. Level 13 brings the higher acorn
        // entry of 8 undoubled, so 10 becomes 18.
        Assert.Equal([18, 6, 0], names.Select(currencies.GetCurrencyAmount));
    }

    [Fact]
    public void Doubling_is_reported_when_it_is_won_and_with_each_win_that_it_doubles()
    {
        _game.Start();
        Doubling.ApplyMultiplier(TimeSpan.FromMinutes(10));
        _game.WinLevel();
        _game.GoHome();
        // Past the 10 minutes, so the second win is plain and must add no further report.
        _game.Skip(TimeSpan.FromMinutes(11));
        _game.WinLevel();
        _game.SendReports();

        // Level 12 is reported as progress 11, and the ten minutes as 600 seconds.
        Assert.Equal(["11 600"], Stats("x2_claim_count", "progress seconds"));
        Assert.Equal(["11 40 0"], Stats("level_win_with_x2", "progress earned_coin earned_cup"));
        Assert.Single(_game.Events("x2_claim_count"));
        Assert.Single(_game.Events("level_win_with_x2"));

        IEnumerable<string> Stats(string name, string keys) =>
            _game.Get<StandInMobileAnalytics>().Reports.Where(report => report.Name == name).Select(report => SentEvents.Read(report.Parameters, keys));
    }

    [Fact]
    public void What_is_spent_of_an_events_currency_is_reported_and_what_is_refused_is_not()
    {
        _game.Start();
        var currencies = _game.Get<IDynamicCurrencyService>();
        currencies.RegisterCurrency("acorns", 10, long.MaxValue);
        currencies.TryToUseCurrency(7, "acorns", new() { ["event_id"] = "autumn" });
        // Only 3 of the 10 are left, so this is refused and a single event remains.
        currencies.TryToUseCurrency(7, "acorns");
        _game.SendReports();

        var spent = Assert.Single(_game.Events("spent"));
        string[] keys = ["type", "source", "reason", "amount", "coins_amount", "currency_name", "event_id"];
        Assert.Equal("DynamicCurrency Inventory DynamicCurrency 7 0 acorns autumn", string.Join(' ', keys.Select(key => spent[key])));
    }

    private int Claws => _game.Get<IBoosterInventoryService>().GetBoosterHandler(BoosterType.Claw).BoosterViewData.Amount.Value;

    /// <summary>
    /// A reward of type Theme, which the lobby pass cannot show; the failure it causes is the error
    /// the test expects.
    /// </summary>
    private sealed class WithoutIcon() : AmountReward(1)
    {
        public override RewardType GetRewardType() => RewardType.Theme;

        public override void Apply() { }
    }
}

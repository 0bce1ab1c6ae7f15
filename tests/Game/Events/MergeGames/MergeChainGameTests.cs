/*
 * Runs the merge chain rules through MergeEventRun, which taps, merges and collects on a real
 * engine without views. The sample event starts with 50 energy, a main producer that gives a1, and
 * orders for a2 to a6 that pay 50 coins. Make, MergeAll, Spend and Claim bring a run into the
 * state a test needs, and Begin opens one with an optional change to its config. Several tests
 * open the same event data again to see what was kept. Coins are compared after closing and
 * pressing CLAIM.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.Events.MergeGames.Producers;
using Oravine.Game.Events.MiniGames;
using Oravine.Harness.Merge;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>The rules of the merge chain games, from a tap to the last reward, in their real frame but without views.</summary>
public sealed class MergeChainGameTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so no two tests share a game; Dispose ends it.
    /// </summary>
    private readonly TestGame _game = new TestGame { Level = 40 }.Start();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Two equal items make one of the next level, so a6 takes 2^5 = 32 of a1 and leaves 50 - 32 =
    /// 18 energy. On the way there the orders for a2 to a6 are completed one after the other.
    /// </summary>
    [Fact]
    public void Thirty_two_taps_make_the_last_item_and_complete_all_orders_in_turn()
    {
        using var run = Begin();
        List<string> completed = [];
        run.View.OrdersController.OrderCompleted += (order, _) => completed.Add(order);
        var taps = 0;
        for (; run.Find("a6").Count == 0; taps++)
        {
            run.TapProducer();
            MergeAll(run, upTo: 5);
        }

        Assert.Equal((32, 18), (taps, run.CurrencyAmount));
        Assert.Equal(["a2", "a3", "a4", "a5", "a6"], completed);
        // Single also proves that the grand prize is shown once.
        var (key, prize) = Assert.Single(run.Assets.Popups);
        Assert.Equal((MergeChainLiveOpConst.BundleKeys.GrandPrizePopup, 50, "a6"),
            (key, ((GrandPrizePopupViewData)prize!).GrandPrizeRewards!.Rewards[0].Amount, ((GrandPrizePopupViewData)prize).ItemAssetKey));
        Assert.True(run.IsCompleted);

        // All that was earned is paid on closing.
        var coins = Player.Coin;
        run.Close();
        _game.PressWhenReady("CLAIM");
        _game.Run(3);
        // Five orders at 50 coins make 250.
        Assert.Equal(coins + 250, Player.Coin);
    }

    /// <summary>
    /// Making a4 unlocks the multiplier 2, but 1 stays selected until the signal asks for the next.
    /// </summary>
    [Fact]
    public void A_multiplier_is_unlocked_costs_more_and_is_lowered_when_energy_runs_out()
    {
        using var run = Begin();
        Make(run, "a4");
        Assert.Equal((2, 1), (run.View.MultiplierProvider.UnlockedMultiplier, run.SelectedMultiplier));
        SignalBus.Get<MergeGameMultiplierSignal.SetNextMultiplier>().Invoke(run.Id);
        Spend(run, leave: 3);

        // With 3 energy, a tap at 2 costs 2 and gives an a2 at once.
        run.TapProducer();
        Assert.Equal((1, 0, 1, 2), (run.Find("a2").Count, run.Find("a1").Count, run.CurrencyAmount, run.SelectedMultiplier));
        // The 1 energy left can't pay for 2. This tap makes no item and costs nothing; it lowers
        // the multiplier to 1, and the next tap buys an a1 with the last energy.
        run.TapProducer();
        Assert.Equal((1, 0, 1, 1), (run.Find("a2").Count, run.Find("a1").Count, run.CurrencyAmount, run.SelectedMultiplier));
        run.TapProducer();
        Assert.Equal((1, 1, 0), (run.Find("a2").Count, run.Find("a1").Count, run.CurrencyAmount));
    }

    /// <summary>
    /// One feed is good for two items. The second feed stays on the board while the first still
    /// works, and can be collected after both are made.
    /// </summary>
    [Fact]
    public void The_second_producer_is_fed_once_at_a_time_and_its_items_complete_no_order()
    {
        using var run = Begin(change: config => config["board"]![0]![0]!["itemId"] = config["board"]![0]![1]!["itemId"] = "feed");
        run.Collect("feed");
        run.TapSecondaryProducer();
        run.Collect("feed");
        Assert.Single(run.Find("feed"));
        run.TapSecondaryProducer();
        // The third tap finds the producer empty, so there are two of a2 and not three.
        run.TapSecondaryProducer();
        Assert.Equal((2, 0), (run.Find("a2").Count, run.View.OrdersController.CompletedOrders.Count));

        // The a3 made from its items completes no order either. The a2 merged from the main
        // producer's a1 does, which shows that an item's source counts and not only its level.
        run.Merge("a2");
        Assert.Empty(run.View.OrdersController.CompletedOrders);
        run.TapProducer();
        run.TapProducer();
        run.Merge("a1");
        Assert.Equal(["a2"], run.View.OrdersController.CompletedOrders);
        run.Collect("feed");
        Assert.Empty(run.Find("feed"));
    }

    /// <summary>
    /// Making a3 completes the orders for a2 and a3. Area 1 is open after that, and area 2 waits
    /// for a5.
    /// </summary>
    [Fact]
    public void An_order_opens_the_lowest_area_and_an_area_that_nobody_saw_open_is_open_the_next_time()
    {
        var data = SampleEvent.Create(_game, MiniGameConst.BoardRevealGameSubtype, SampleEvent.AddAreas);
        using (var run = new MergeEventRun(_game, data))
        {
            run.Open();
            Make(run, "a3");
            var areas = run.View.LockedAreaController!;
            Assert.Equal((2, false, true, 2, "a5"), (areas.AreaCount, areas.IsAreaLocked(1), areas.IsAreaLocked(2), areas.GetNextAreaIndexToReveal(), areas.GetNextTriggerItemId()));
            run.Close();
            _game.Run(1);
        }

        // The next two orders are completed while the board closes.
        data.IsFirstActivation = false;
        using var again = new MergeEventRun(_game, data);
        Assert.False(again.View.LockedAreaController!.IsAreaLocked(1));
        // Adding to the list directly completes the orders without raising OrderCompleted. Area 2
        // therefore stays locked until Open compares the areas with the completed orders.
        again.View.OrdersController.CompletedOrders.AddRange(["a4", "a5"]);
        Assert.True(again.View.LockedAreaController.IsAreaLocked(2));
        again.Open();
        Assert.False(again.View.LockedAreaController.IsAreaLocked(2));
    }

    /// <summary>
    /// The last order is put into the list without its event, so nothing ends the game at that
    /// moment. Opening the board again must find it, show the grand prize and complete the event.
    /// </summary>
    [Fact]
    public void A_last_order_that_was_completed_unheard_ends_the_event_when_the_board_opens_again()
    {
        using var run = Begin();
        Make(run, "a5");
        run.View.OrdersController.CompletedOrders.Add("a6");
        Assert.False(run.IsCompleted);
        run.Close();
        run.Open();
        Assert.Single(run.Assets.Popups);
        Assert.True(run.IsCompleted);
    }

    /// <summary>
    /// Making a3 earns two orders, and the one for a2 is claimed by hand. Its 50 coins wait behind
    /// the first CLAIM while the event ends; the 50 for a3 follow behind a second one. Ending once
    /// more must offer nothing.
    /// </summary>
    [Fact]
    public void What_was_earned_while_a_claim_waited_is_paid_after_it()
    {
        using var run = Begin();
        Make(run, "a3");
        Claim(run, "a2");
        var coins = Player.Coin;
        run.Close();
        _game.RunUntil(() => _game.CanPress("CLAIM"));
        run.End();
        _game.Press("CLAIM");
        _game.Run(2);
        Assert.Equal(coins + 50, Player.Coin);
        _game.PressWhenReady("CLAIM");
        _game.Run(3);
        Assert.Equal(coins + 100, Player.Coin);
        run.End();
        _game.Run(2);
        Assert.False(_game.CanPress("CLAIM"));
    }

    [Fact]
    public void A_board_goes_on_as_it_was_and_a_broken_definition_changes_nothing()
    {
        var data = SampleEvent.Create(_game);
        using (var run = new MergeEventRun(_game, data))
        {
            run.Open();
            Make(run, "a3");
            run.TapProducer();
            _game.Run(1);
        }

        data.IsFirstActivation = false;
        using var again = new MergeEventRun(_game, data);
        // Four taps for a3 and one for a1 leave 50 - 5 = 45 energy.
        Assert.Equal((1, 1, 45), (again.Find("a3").Count, again.Find("a1").Count, again.CurrencyAmount));

        // The error is announced before the refresh that logs it. The refused definition must
        // leave the old board of seven rows in use, and it is then played on to a4.
        _game.ExpectError("Data is not valid. Error: missing board");
        Assert.False(again.Refresh(SampleEvent.Create(_game, change: config => config["board"] = null)));
        Assert.Equal(7, again.View.Config.Board.Count);
        again.Open();
        Make(again, "a4");
        Assert.Equal(["a2", "a3", "a4"], again.View.OrdersController.CompletedOrders);
    }

    /// <summary>
    /// Energy goes to the balance at once, while coins wait for the closing. The bag gives 50 + 7 =
    /// 57, two taps for a2 leave 55, and the claimed order makes 62; claiming it again adds
    /// nothing. Closing pays 10 coins each for bag and order, and no energy a second time.
    /// </summary>
    [Fact]
    public void Energy_on_the_board_and_in_orders_is_granted_once_and_at_once()
    {
        var energy = $$"""[{ "type": "dynamic", "name": "{{SampleEvent.Energy}}", "amount": 7 }, { "type": "basic", "rewardType": 0, "subType": 4, "amount": 10 }]""";
        using var run = Begin(change: config =>
        {
            var items = (Newtonsoft.Json.Linq.JArray)config["items"]!;
            items.Add(SampleEvent.Item("bag", 2, $$""", "resourceCapability": { "enabled": true, "rewards": {{energy}} }"""));
            config["board"]![0]![0]!["itemId"] = "bag";
            config["orders"]!["orders"]![0]!["rewards"] = Newtonsoft.Json.Linq.JToken.Parse(energy);
        });
        run.Collect("bag");
        Assert.Equal(57, run.CurrencyAmount);
        Make(run, "a2");
        Claim(run, "a2");
        Claim(run, "a2");
        Assert.Equal(62, run.CurrencyAmount);

        var coins = Player.Coin;
        run.Close();
        _game.PressWhenReady("CLAIM");
        _game.Run(3);
        Assert.Equal((62, coins + 20), (run.CurrencyAmount, Player.Coin));
    }

    /// <summary>
    /// The grand prize is missing in two ways: its pop-up can't be shown, or the orders have no
    /// rewards at all. In both cases the flow must report its end exactly once, or the board would
    /// stay open.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_board_closes_by_itself_when_no_grand_prize_can_be_shown(bool hasRewards)
    {
        using var run = Begin(change: config =>
        {
            foreach (var order in config["orders"]!["orders"]!)
                order["rewards"] = hasRewards ? order["rewards"] : null;
        });
        if (!hasRewards)
            _game.ExpectError("Failed to get grad prize order.");
        run.Assets.CanShow = false;
        var ended = 0;
        // The subscription has to stand before a6 is made, because the end is signalled in the
        // course of that.
        SignalBus.Get<MergeEventCompletedFlowEndedSignal>().Subscribe(run.Id, () => ended++);
        Make(run, "a6");
        _game.Run(1);
        Assert.Equal(1, ended);
    }

    /// <summary>
    /// Takes away the best move again and again and checks which one is hinted at next: producer
    /// upgrade, feed, second producer, merge, main producer, and nothing once the energy is gone.
    /// </summary>
    [Fact]
    public void Hints_point_at_the_most_useful_move_that_is_left()
    {
        using var run = Begin(change: config =>
        {
            var row = config["board"]![0]!;
            (row[0]!["itemId"], row[1]!["itemId"], row[2]!["itemId"], row[3]!["itemId"], row[4]!["itemId"]) = ("up", "feed", "a3", "a3", "a4");
            (row[3]!["type"], row[4]!["type"], row[5]!["itemId"]) = ((int)CellType.Locked, (int)CellType.Box, "a4");
        });
        var engine = run.Controller;
        var tiers = new ProducerTierProvider(run.View.Config.MainProducerTiersData!);
        // The test has its own second producer on the actions of the run's engine. Collecting the
        // feed sets it going, and the test reports its two items by hand to use it up.
        var second = new SecondaryProducerController("hints", engine.MergeGameEngineActions, new RecordingLogger());
        second.Initialize(run.View.Config, null);
        var conditions = new MergeChainConditionsChecker(
            engine.Query, engine.MergeController, tiers, second, new PositionProvider(7, 7), (IMergeGameEngineCurrencyController)run.View.CurrencyController,
            run.View.MultiplierProvider, engine.EngineConfig, null, null);
        var hints = new BoardRevealHintController(conditions, () => true, () => false);
        // The first name is looked up on the board. A second one merely asks for the item at (0,
        // 3), the locked a3; its text isn't read.
        MergeChainHint Pointing(MergeChainHintKind kind, params string[] items) => new(
            kind, items.Length > 0 ? run.Find(items[0])[0].id.Id : null, items.Length > 1 ? engine.Query.GetItemEntityByPosition(new(0, 3))!.id.Id : null);

        Assert.Equal(Pointing(MergeChainHintKind.ProducerUpgrade, "up"), hints.SelectHint());
        run.Collect("up");
        Assert.Equal(Pointing(MergeChainHintKind.SecondaryProducerActivator, "feed"), hints.SelectHint());
        run.Collect("feed");
        Assert.Equal(Pointing(MergeChainHintKind.SecondaryProducer), hints.SelectHint());
        second.OnItemProduced();
        second.OnItemProduced();

        // What is chained can be merged with, what lies in a crate can not.
        Assert.Equal(Pointing(MergeChainHintKind.Merge, "a3", "chained"), hints.SelectHint());
        // Without the free a3 there is no merge left: one a4 is free, but the other lies in a box.
        run.Find("a3")[0].isDestroyed = true;
        Assert.Equal(Pointing(MergeChainHintKind.MainProducer), hints.SelectHint());
        Spend(run, leave: 0);
        Assert.Null(hints.SelectHint());
    }

    /// <summary>
    /// Single throws if the event has no order of that id, so a misspelt name can't pass as a claim
    /// without effect.
    /// </summary>
    private static void Claim(MergeEventRun run, string order) =>
        SignalBus.Get<MergeChainRewardClaimSignal>().Invoke(run.Id, run.View.OrdersController.Orders.Single(found => found.OrderId == order));

    /// <summary>
    /// Taps and merges until the item exists. The level is the one digit after the letter, and
    /// merging stops a level below it, so that two finished items aren't merged on. The energy must
    /// be enough: from nothing and without a multiplier, a3 takes 4 taps and a5 takes 16.
    /// </summary>
    private static void Make(MergeEventRun run, string itemId)
    {
        var level = itemId[1] - '0';
        while (run.Find(itemId).Count == 0)
        {
            run.TapProducer();
            MergeAll(run, level - 1);
        }
    }

    /// <summary>
    /// Going upwards lets one pass carry merges on: four of a1 become two of a2, and these an a3.
    /// At most one item is left on each level up to upTo.
    /// </summary>
    private static void MergeAll(MergeEventRun run, int upTo)
    {
        for (var level = 1; level <= upTo; level++)
        {
            while (run.Find($"a{level}").Count > 1)
                run.Merge($"a{level}");
        }
    }

    /// <summary>
    /// Leaves the given energy and clears the items away, so that what a test counts afterwards
    /// comes from its next taps. The balance has to be at least that high.
    /// </summary>
    private static void Spend(MergeEventRun run, int leave)
    {
        Assert.True(((IMergeGameEngineCurrencyController)run.View.CurrencyController).TryUseCurrency(run.CurrencyAmount - leave));
        foreach (var item in run.Controller.Query.GetAllItemsEntities(item => item.hasItemId))
            item.isDestroyed = true;
    }

    /// <summary>
    /// Returns an opened run that the caller has to dispose.
    /// </summary>
    private MergeEventRun Begin(Action<Newtonsoft.Json.Linq.JObject>? change = null)
    {
        var run = new MergeEventRun(_game, SampleEvent.Create(_game, change: change));
        run.Open();
        return run;
    }
}

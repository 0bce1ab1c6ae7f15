using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Harness.Merge;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>The shipped merge games, played with a finger on what can be seen.</summary>
public sealed class MergeGameJourneyTests
{
    [Theory]
    [InlineData(MergeGameVisit.Orchard)]
    [InlineData(MergeGameVisit.Workshop)]
    public void A_game_is_played_from_a_won_level_to_its_last_reward_and_a_second_round_follows(string name)
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, name, entry => HittingGame.Settings(entry)["initialCurrency"] = 300);
        visit.Start();
        game.WinLevel();
        game.GoHome();
        visit.Open();
        Assert.InRange(visit.Data.CurrencyController.CurrencyAmount, 305, 308);

        var (coins, collected, isTaken) = (Player.Coin, 0, false);
        var data = visit.Data;
        data.MergeGameEngineController.MergeGameEngineActions.ResourceEntityCollected += item => collected += CoinsOf(data.Config, item.itemId.Id!);
        for (var move = 0; !game.CanPress("Claim grand prize"); move++)
        {
            Assert.True(move < 1500, "It leads nowhere");
            if (!isTaken && data.OrdersController.UnclaimedOrdersAmount == 2)
            {
                TakeReward(game);
                isTaken = true;
                Assert.Single(data.OrdersController.ClaimedOrders!);
            }

            if (visit.MakeMove())
                game.Run(0.1);
            else if (data.CurrencyController.CurrencyAmount < 10)
                data.CurrencyController.AddCurrency(50);
            else
                game.Run(1);
        }

        // What still lies there is paid as well.
        collected += data.MergeGameEngineController.Query.GetUnclaimedResourcesEntities().Sum(item => CoinsOf(data.Config, item.itemId.Id!));
        collected += data.QueueController.GetState().Items!.Sum(item => CoinsOf(data.Config, item.ItemId));
        game.Press("Claim grand prize");
        game.PressWhenReady("CLAIM");
        game.RunUntil(() => game.Network.Sent.Any(frame => frame.Contains("endEvent") && frame.Contains(data.EventId)), limit: 60);
        Assert.Equal(coins + data.Config.OrdersData.Orders.Sum(order => CoinsIn(order.Rewards)) + collected, Player.Coin);

        // The badge is that of the next round.
        game.Run(3);
        visit.Open();
        Assert.Equal((0, "2"), (visit.Data.OrdersController.CompletedOrders.Count, game.Text("Round")));
    }

    [Fact]
    public void The_row_of_orders_opens_at_the_one_that_is_wanted_next()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Orchard);
        visit.Start();
        visit.Open();
        var orders = visit.Data.OrdersController;
        orders.CompletedOrders.AddRange(orders.Orders.SkipLast(1).Select(order => order.OrderId!));
        visit.Close();
        visit.Open();
        Assert.Equal(1, ((ScrollArea)game.Find("Orders")!).NormalizedPosition.X, 0.01);
    }

    [Theory]
    [InlineData("orchard-2", "Sprout: drop it on its match")]
    [InlineData("watering-can", "Watering can: drop it on its match")]
    public void The_line_below_the_board_names_the_selected_item_and_what_it_wants(string item, string text)
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Orchard);
        game.Backend.Edit("merge-games", games => games["orchard"]!["board"]![4] = $"# . . {item} . . #");
        visit.Start();
        visit.Open();
        game.PressAt(visit.PointOf(visit.Find(item)!.position.Position));
        game.Run(0.5);
        Assert.Equal(text, game.Text("Info line"));
    }

    [Theory]
    [InlineData(MergeGameVisit.Orchard, "It needs some honey")]
    [InlineData(MergeGameVisit.Workshop, "It needs some paint")]
    public void A_producer_without_a_charge_says_what_it_needs(string name, string words)
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, name);
        visit.Start();
        visit.Open();
        game.Press("Secondary producer");
        game.Run(0.2);
        Assert.Equal(words, game.Text("Need"));
        Assert.Equal(1, ((Element)game.Find("Need")!).Alpha);
    }

    [Fact]
    public void An_item_that_beckons_is_collected_with_two_taps()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Workshop);
        game.Backend.Edit("merge-games", games => games["workshop"]!["board"]![9] = "#coins-1 . . upgrade . . #paint");
        visit.Start();
        visit.Open();
        var spanner = visit.Find("upgrade")!;
        game.Run(3);
        game.PressAt(visit.PointOf(spanner.position.Position));
        game.PressAt(visit.PointOf(spanner.position.Position));
        Assert.True(spanner.isCollected);
    }

    [Fact]
    public void A_tap_on_the_line_below_the_board_costs_no_energy()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Orchard);
        visit.Start();
        visit.Open();
        var (line, energy) = (((Element)game.Find("Info line")!).WorldRect, visit.Data.CurrencyController.CurrencyAmount);
        game.PressAt(new Vector2(line.Center.X, line.Bottom + 20) + Display.Size / 2);
        game.Run(1);
        Assert.Equal(energy, visit.Data.CurrencyController.CurrencyAmount);
    }

    private static void TakeReward(TestGame game)
    {
        game.PressWhenReady("Reward map");
        game.Run(0.5);
        game.Press("Claim reward");
        game.Run(1);
        game.Press("Close rewards");
        game.Run(0.5);
    }

    private static int CoinsIn(GenericRewardsData? rewards) =>
        rewards?.Rewards.OfType<GenericRewardConfigData>().Where(reward => reward is { RewardType: 0, SubType: 4 }).Sum(reward => reward.Amount) ?? 0;

    private static int CoinsOf(MergeChainGameConfigData config, string itemId) =>
        config.Items.Find(item => item.ItemIdCapability?.Id == itemId)?.ResourceCapability?.Rewards is { } rewards ? rewards.Sum(reward => (int)reward["amount"]!) : 0;
}

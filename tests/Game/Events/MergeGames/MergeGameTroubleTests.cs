using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MiniGames;
using Oravine.Harness.Merge;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>What goes wrong in the middle of a merge game costs the player nothing.</summary>
public sealed class MergeGameTroubleTests
{
    [Fact]
    public void An_area_whose_key_was_in_the_air_when_the_game_died_is_open_afterwards()
    {
        using var game = new TestGame();
        var visit = Open(game, MergeGameVisit.Workshop);
        PlayUntil(game, visit, () => game.IsVisible("Flying key"));
        game.Kill();
        game.Restart();
        visit.Open();
        var areas = visit.Data.LockedAreaController!;
        Assert.Equal((false, true, 2), (areas.IsAreaLocked(1), areas.IsAreaLocked(2), areas.GetNextAreaIndexToReveal()));
        Assert.True(visit.MakeMove());
    }

    [Fact]
    public void What_was_earned_when_the_event_ended_is_paid_as_the_board_closes()
    {
        using var game = new TestGame();
        var visit = Open(game, MergeGameVisit.Orchard);
        PlayUntil(game, visit, () => visit.Data.OrdersController.UnclaimedOrdersAmount == 2);
        game.Run(2);
        var (before, rewards) = (Player.Coin, visit.Data.OrdersController.GetUnclaimedOrdersRewards().Values);
        var owed = rewards.Sum(reward => reward.GenericRewardsData!.Rewards.OfType<GenericRewardData>().Sum(item => item.Amount));
        game.Skip(TimeSpan.FromDays(5));
        game.PressWhenReady("Close");
        game.PressWhenReady("CLAIM");
        game.Run(3);
        Assert.True(Player.Coin >= before + owed, $"{owed} were owed, {Player.Coin - before} paid");
        Assert.Null(game.Find(visit.Icon));
    }

    [Theory]
    [InlineData("orchard-1", "orchard-2", "Main producer")]
    [InlineData("orchard-9", "orchard-10", "Claim grand prize")]
    public void An_item_counts_although_the_page_closed_before_it_was_seen(string item, string made, string next)
    {
        using var game = new TestGame();
        var visit = Open(game, MergeGameVisit.Orchard);
        var (orders, query) = (visit.Data.OrdersController, visit.Data.MergeGameEngineController.Query);
        orders.CompletedOrders.AddRange(orders.Orders.Select(order => order.OrderId!).TakeWhile(order => order != made).Except(orders.CompletedOrders));
        var places = query.GetAllCellEntities(cell => cell.@lock.Type == CellType.Free && query.IsEmptyCell(cell.position.Position)).Take(2).Select(cell => cell.position.Position).ToArray();
        foreach (var place in places)
        {
            SignalBus.Get<MergeGameEngineSignals.Cheats.CreateBoardElement>().Invoke(item, CellType.Free, place);
            game.Run(1);
        }

        SignalBus.Get<MergeGameEngineSignals.DragStart>().Invoke(visit.Data.EventId, new(places[0], null));
        SignalBus.Get<MergeGameEngineSignals.DragEnd>().Invoke(visit.Data.EventId, new(places[0], places[1]));
        Assert.NotEmpty(query.GetAllItemsEntities(created => created.itemId.Id == made));
        game.Press("Close");
        game.RunUntil(() => game.CanPress(visit.Icon));
        game.PressWhenReady(visit.Icon);
        game.RunUntil(() => game.CanPress(next));
        Assert.Contains(made, orders.CompletedOrders);
    }

    [Fact]
    public void Two_taps_on_the_cross_close_the_page_once()
    {
        using var game = new TestGame();
        var visit = Open(game, MergeGameVisit.Orchard);
        var closed = 0;
        SignalBus.Get<MiniGamePopupClosedSignal>().Subscribe(visit.Data.EventId, _ => closed++);
        game.Press("Close");
        game.Press("Close");
        game.Run(1);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void A_developer_can_open_the_next_area_at_once()
    {
        using var game = new TestGame();
        var visit = Open(game, MergeGameVisit.Workshop);
        SignalBus.Get<MergeGameEngineSignals.Cheats.RevealNextArea>().Invoke();
        game.RunUntil(() => !visit.Data.LockedAreaController!.IsAreaLocked(1));
    }

    [Fact]
    public void A_game_that_missed_the_answer_to_its_activation_begins_with_its_energy_all_the_same()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Orchard, entry => entry["needsActivation"] = false);
        var day = game.Date;
        game.Date = day.AddDays(-1);
        game.Start().Get<IDynamicCurrencyService>().RegisterCurrency("merge_energy", 1, new DateTimeOffset(day.AddDays(20)).ToUnixTimeMilliseconds());
        game.Close();
        game.Date = day;
        visit.Start();
        Assert.Equal(10, game.Get<IDynamicCurrencyService>().GetCurrencyAmount("merge_energy"));

        game.Get<IDynamicCurrencyService>().SetCurrencyAmount("merge_energy", 3);
        game.Restart();
        visit.Start();
        Assert.Equal(3, game.Get<IDynamicCurrencyService>().GetCurrencyAmount("merge_energy"));
    }

    [Fact]
    public void A_start_with_the_clock_past_the_end_pays_and_the_right_clock_brings_the_same_board_back()
    {
        using var game = new TestGame();
        var visit = Open(game, MergeGameVisit.Orchard);
        PlayUntil(game, visit, () => visit.Data.OrdersController.CompletedOrders.Count >= 2);
        var (day, done) = (game.Date, visit.Data.OrdersController.CompletedOrders.Count);
        game.Close();
        game.Date = day.AddDays(6);
        game.Start().PressWhenReady("CLAIM");
        game.RunUntil(() => game.Network.Sent.Any(message => message.Contains("endEvent")));
        var coins = Player.Coin;

        game.Close();
        game.Date = day.AddDays(1);
        game.Start();
        visit.Open();
        Assert.Equal((done, coins), (visit.Data.OrdersController.CompletedOrders.Count, Player.Coin));
        visit.Close();

        // At the real end nothing is owed that was paid already.
        game.Close();
        game.Date = day.AddDays(6);
        game.Start().Run(5);
        Assert.Equal((coins, false, false), (Player.Coin, game.CanPress("CLAIM"), game.IsVisible(visit.Icon)));
        game.Restart();
        game.Run(3);
        Assert.False(game.IsVisible(visit.Icon));
    }

    [Fact]
    public void A_lost_connection_changes_nothing_on_the_board()
    {
        using var game = new TestGame();
        var visit = Open(game, MergeGameVisit.Orchard);
        game.LoseConnection();
        PlayUntil(game, visit, () => visit.Data.OrdersController.CompletedOrders.Count >= 2);
        var (done, energy) = (visit.Data.OrdersController.CompletedOrders.Count, visit.Data.CurrencyController.CurrencyAmount);
        visit.Close();
        game.RegainConnection();
        game.Run(5);
        game.Restart();
        visit.Open();
        Assert.Equal((done, energy), (visit.Data.OrdersController.CompletedOrders.Count, visit.Data.CurrencyController.CurrencyAmount));
    }

    private static MergeGameVisit Open(TestGame game, string name)
    {
        var visit = new MergeGameVisit(game, name, entry => HittingGame.Settings(entry)["initialCurrency"] = 200);
        visit.Start();
        visit.Open();
        return visit;
    }

    private static void PlayUntil(TestGame game, MergeGameVisit visit, Func<bool> condition)
    {
        for (var move = 0; !condition(); move++)
        {
            Assert.True(move < 400, "It leads nowhere");
            visit.MakeMove();
            for (var frame = 0; frame < 12 && !condition(); frame++)
                game.Step();
        }
    }
}

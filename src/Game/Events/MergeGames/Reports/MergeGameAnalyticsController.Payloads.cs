/*
 * Builds the payload that the analytics signals carry: board figures from MergeBoardReport, joined
 * with orders, energy spent and multiplier. Describe adds one entity to the result of
 * DescribeBoard, and DescribeLastOrder picks that entity through the last order. Each call makes a
 * new payload from the current state; without engine figures it is blank, so callers need no check
 * of their own.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MiniGames;
using static Oravine.Game.Events.MergeGames.Reports.MergeBoardReport;

namespace Oravine.Game.Events.MergeGames.Reports;

/// <content>Adds the orders to what a report says of the board.</content>
public sealed partial class MergeGameAnalyticsController
{
    private IMergeGameEngineAnalyticsDataProvider? Figures => engineController.EngineAnalyticsDataProvider;

    /// <summary>The place of the order that is the next goal, from 1.</summary>
    private int CurrentLength => Math.Min(ordersController.CompletedOrders.Count + 1, ordersController.Orders.Count);

    private MiniGameEngineAnalyticsPayload DescribeBoard()
    {
        if (Figures is not { } figures)
            return new();
        // Queried once, for both the coin total and the list of rewards.
        var rewards = GetCollectedRewards(engineController, eventId, claimableClientRewardsService);
        return CreatePayload(figures) with
        {
            CoinsCollectedAmount = rewards.SelectMany(RewardsUtil.GetAggregatedGiftsFromGenericRewards).Where(gift => gift.giftType == GiftType.Coin).Sum(gift => gift.amount),
            CurrentLength = CurrentLength,
            NumberOfOrders = ordersController.Orders.Count,
            EnergySpent = _energySpent,
            RewardsOnBoard = GetRewardsOnBoard(figures),
            Source = MergeChainLiveOpConst.EventStart,
            Multiplier = multiplierProvider.SelectedMultiplier,
            Rewards = rewards,
        };
    }

    private MiniGameEngineAnalyticsPayload Describe(MergeGameEntity? entity)
    {
        var board = DescribeBoard();
        // The payload was made just above and is not shared yet, so it can be changed in place.
        // Without an entity or figures the element stays unset.
        if (entity != null && Figures is { } figures)
            board.ElementAnalyticsPayload = CreateElementPayload(figures, entity) with { IsMainChain = Flag(ordersController.IsOrder(IdOf(entity))) };
        return board;
    }

    /// <summary>
    /// The first item of the last order is the element described; with no orders an empty id is
    /// looked up.
    /// </summary>
    private MiniGameEngineAnalyticsPayload DescribeLastOrder() =>
        Describe(Figures?.GetItemEntityByItemId(ordersController.Orders.LastOrDefault()?.Items.FirstOrDefault() ?? ""));

    private string GetProducerName() => Figures?.GetMainProducer() is { hasName: true } producer ? producer.name.Name ?? "" : "";
}

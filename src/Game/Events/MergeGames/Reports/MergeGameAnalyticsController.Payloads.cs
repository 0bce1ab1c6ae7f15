using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Reports;

/// <content>What a report says of the board, and of one element on it.</content>
public sealed partial class MergeGameAnalyticsController
{
    private IMergeGameEngineAnalyticsDataProvider? Figures => engineController.EngineAnalyticsDataProvider;

    /// <summary>The place of the order that is the next goal, from 1.</summary>
    private int CurrentLength => Math.Min(ordersController.CompletedOrders.Count + 1, ordersController.Orders.Count);

    private static string IdOf(MergeGameEntity? entity) => entity is { hasItemId: true } ? entity.itemId.Id ?? "" : "";

    private static bool IsSpawner(MergeGameEntity entity) => entity is { hasSpawn: true, spawn.Type: SpawnerType.Spawner };

    private static int Flag(bool value) => value ? 1 : 0;

    private MiniGameEngineAnalyticsPayload DescribeBoard()
    {
        if (Figures is not { } figures)
            return new();
        var rewards = GetCollectedRewards();
        return new()
        {
            BoardSize = figures.GetBoardSize(),
            BoardTiles = figures.GetFreeBoardElements(),
            FreeCells = figures.GetNumberOfFreeCellsWithoutItems(),
            FreeElements = figures.GetNumberOfFreeElements(),
            LockedCells = figures.GetNumberOfCellsWithBox(),
            LockedElements = figures.GetNumberOfLockedElements(),
            SpawnersAmount = figures.GetNumberOfSpawners(),
            ProducerAmount = figures.GetNumberOfProducers(),
            CoinsCollectedAmount = rewards.SelectMany(RewardsUtil.GetAggregatedGiftsFromGenericRewards).Where(gift => gift.giftType == GiftType.Coin).Sum(gift => gift.amount),
            CurrentLength = CurrentLength,
            NumberOfOrders = ordersController.Orders.Count,
            EnergySpent = _energySpent,
            RewardsOnBoard = GetRewardsOnBoard(figures),
            ProducerId = GetProducerName(),
            Source = MergeChainLiveOpConst.EventStart,
            Multiplier = multiplierProvider.SelectedMultiplier,
            Rewards = rewards,
        };
    }

    private MiniGameEngineAnalyticsPayload Describe(MergeGameEntity? entity)
    {
        var board = DescribeBoard();
        if (entity == null || Figures is not { } figures)
            return board;

        var itemId = IdOf(entity);
        var source = entity.hasAnalytics ? figures.GetItemEntityByEntityId(entity.analytics.SourceEntityId) : null;
        board.ElementAnalyticsPayload = new()
        {
            ItemId = entity.hasId ? entity.id.Id : 0,
            ItemName = entity.hasName ? entity.name.Name : "",
            ChainId = figures.GetChainId(itemId),
            SourceChainName = figures.GetChainId(source is null or { hasProduce: true } ? itemId : IdOf(source)),
            ItemLevel = figures.GetItemLevel(itemId),
            SourceItemLevel = figures.GetItemLevel(IdOf(source)),
            IsMaxLevel = Flag(figures.IsMaxLevel(itemId)),
            IsRemovable = Flag(entity.isRemovable),
            IsClaimable = Flag(entity is { isResource: true, isCollectable: true }),
            IsProducer = Flag(entity.hasProduce),
            IsSpawner = Flag(IsSpawner(entity)),
            IsMainChain = Flag(ordersController.IsOrder(itemId)),
            IsResource = entity.isResource,
            SpawnerTotalInitialItems = entity.hasSpawn ? figures.GetSpawnerInitialItemsToCreate(itemId) : 0,
            SpawnerItemsToCreate = entity.hasSpawn ? figures.GetSpawnerItemsToCreate(itemId) : "",
            ItemRewards = entity.isResource && figures.GetResourceCapability(entity) is { } resource ? MergeGameEngineViewUtils.ToGenericRewardsData(resource) : null,
        };
        return board;
    }

    private MiniGameEngineAnalyticsPayload DescribeLastOrder() =>
        Describe(Figures?.GetItemEntityByItemId(ordersController.Orders.LastOrDefault()?.Items.FirstOrDefault() ?? ""));

    private string GetProducerName() => Figures?.GetMainProducer() is { hasName: true } producer ? producer.name.Name ?? "" : "";

    /// <summary>What the player has collected, and not yet been paid.</summary>
    private List<GenericRewardsData> GetCollectedRewards() =>
    [
        .. engineController.Query.GetCollectedResourcesEntities()
            .Where(entity => !claimableClientRewardsService.IsRewardAlreadyClaimed(MergeChainGameUtils.GetEntityRewardId(eventId, entity)))
            .Select(entity => engineController.ItemDataProvider.TryGetBoardItemData(IdOf(entity))?.ResourceCapability)
            .Select(resource => resource == null ? null : MergeGameEngineViewUtils.ToGenericRewardsData(resource))
            .OfType<GenericRewardsData>(),
    ];

    /// <summary>How often each first reward lies on the board, by its name and amount.</summary>
    private static string GetRewardsOnBoard(IMergeGameEngineAnalyticsDataProvider figures) => Json.Write(
        figures.GeEntitiesWithRewardsOnBoard()
            .Select(entity => MergeGameEngineViewUtils.ToGenericRewardsData(figures.GetResourceCapability(entity)!))
            .Where(rewards => !MiniGameUtils.IsEmpty(rewards))
            .CountBy(rewards => $"{rewards!.Rewards[0].Name}_{rewards.Rewards[0].Amount}")
            .ToDictionary(entry => entry.Key, entry => entry.Value.ToString(CultureInfo.InvariantCulture)));
}

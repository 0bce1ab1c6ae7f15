/*
 * Turns the figures of a merge board into the payloads and texts that analytics reports carry.
 * CreatePayload covers the board and CreateElementPayload one entity on it; the other methods
 * supply unpaid rewards, a tally of rewards on the board, and the conversions to ids and to flags
 * of 0 or 1. It keeps no state: each call reads the engine anew, so a payload is a snapshot.
 * MergeGameAnalyticsController adds orders, energy and multiplier to it.
 */
using System.Globalization;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Reports;

/// <summary>What the reports of all merge games say of a board, and of one element on it.</summary>
internal static class MergeBoardReport
{
    /// <summary>
    /// Rewards stays empty and the order figures unset, for the caller to fill in through a
    /// with-expression, as DescribeBoard does. An unnamed or absent main producer gives an empty
    /// ProducerId.
    /// </summary>
    public static MiniGameEngineAnalyticsPayload CreatePayload(IMergeGameEngineAnalyticsDataProvider figures) => new()
    {
        BoardSize = figures.GetBoardSize(),
        BoardTiles = figures.GetFreeBoardElements(),
        FreeCells = figures.GetNumberOfFreeCellsWithoutItems(),
        FreeElements = figures.GetNumberOfFreeElements(),
        LockedCells = figures.GetNumberOfCellsWithBox(),
        LockedElements = figures.GetNumberOfLockedElements(),
        SpawnersAmount = figures.GetNumberOfSpawners(),
        ProducerAmount = figures.GetNumberOfProducers(),
        ProducerId = figures.GetMainProducer() is { hasName: true } producer ? producer.name.Name ?? "" : "",
        Rewards = [],
    };

    public static MiniGameElementAnalyticsPayload CreateElementPayload(IMergeGameEngineAnalyticsDataProvider figures, MergeGameEntity entity)
    {
        var itemId = IdOf(entity);
        // Null when the entity has no analytics component to name its source.
        var source = entity.hasAnalytics ? figures.GetItemEntityByEntityId(entity.analytics.SourceEntityId) : null;
        // The source's chain is named just when a source is found that does not itself produce;
        // with a producer as source, or none, SourceChainName falls back to the item's own chain,
        // while SourceItemLevel still asks for the source's id. ItemRewards stays null for
        // anything but a resource with a known capability, and OnResourceCollected relies on that.
        return new()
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
            IsResource = entity.isResource,
            SpawnerTotalInitialItems = entity.hasSpawn ? figures.GetSpawnerInitialItemsToCreate(itemId) : 0,
            SpawnerItemsToCreate = entity.hasSpawn ? figures.GetSpawnerItemsToCreate(itemId) : "",
            ItemRewards = entity.isResource && figures.GetResourceCapability(entity) is { } resource ? MergeGameEngineViewUtils.ToGenericRewardsData(resource) : null,
        };
    }

    /// <summary>What the player has collected, and not yet been paid.</summary>
    public static List<GenericRewardsData> GetCollectedRewards(IMergeGameEngineController engine, string eventId, IClaimableClientRewardsService claims) =>
    [
        .. engine.Query.GetCollectedResourcesEntities()
            .Where(entity => !claims.IsRewardAlreadyClaimed(MergeChainGameUtils.GetEntityRewardId(eventId, entity)))
            .Select(entity => engine.ItemDataProvider.TryGetBoardItemData(IdOf(entity))?.ResourceCapability)
            .Select(resource => resource == null ? null : MergeGameEngineViewUtils.ToGenericRewardsData(resource))
            .OfType<GenericRewardsData>(),
    ];

    /// <summary>How often each first reward lies on the board, by its name and amount.</summary>
    public static string GetRewardsOnBoard(IMergeGameEngineAnalyticsDataProvider figures) => Json.Write(
        figures.GeEntitiesWithRewardsOnBoard()
            .Select(entity => MergeGameEngineViewUtils.ToGenericRewardsData(figures.GetResourceCapability(entity)!))
            .Where(rewards => !MiniGameUtils.IsEmpty(rewards))
            .CountBy(rewards => $"{rewards!.Rewards[0].Name}_{rewards.Rewards[0].Amount}")
            .ToDictionary(entry => entry.Key, entry => entry.Value.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// Gives an empty string for a missing entity, a missing item id component or a null id, so
    /// callers need no null checks.
    /// </summary>
    public static string IdOf(MergeGameEntity? entity) => entity is { hasItemId: true } ? entity.itemId.Id ?? "" : "";

    /// <summary>
    /// A spawn component is not enough, its type must be Spawner too; an element can therefore
    /// report items to create while its IsSpawner flag is 0.
    /// </summary>
    public static bool IsSpawner(MergeGameEntity entity) => entity is { hasSpawn: true, spawn.Type: SpawnerType.Spawner };

    public static int Flag(bool value) => value ? 1 : 0;
}

/*
 * Computes the figures that analytics reports about a board, on demand and without changing
 * anything. Counts come from the query, narrowed by IsInView or IsRevealedInView to what the
 * scrolling window shows; levels and chains come from the chain data, spawner contents from the
 * item definitions. Queue and secondary producer are optional and read as inactive or empty when
 * absent.
 */
using System.Globalization;
using Newtonsoft.Json;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <inheritdoc cref="IMergeGameEngineAnalyticsDataProvider"/>
public sealed class MergeGameEngineAnalyticsDataProvider(
    IChainDataProvider chains, IItemDataProvider items, IMergeGameQuery query, IReadOnlyList<List<BoardCellData>> board,
    IMergeGameQueueController? queue, ISecondaryProducerProvider? secondaryProducer, BoardWindow window) : IMergeGameEngineAnalyticsDataProvider
{
    /// <summary>
    /// A board taller than the window counts only its visible rows. The width is taken from the
    /// first row, and the check for an empty board keeps that access valid.
    /// </summary>
    public int GetBoardSize() => board.Count == 0 ? 0 : Math.Min(board.Count, BoardWindow.VisibleRows) * board[0].Count;

    public int GetNumberOfCellsWithBox() => query.GetAllCellEntities(cell => IsRevealedInView(cell) && cell.IsBox()).Count;

    /// <summary>
    /// Includes covered items, unlike the free and locked counts, so those two need not add up to
    /// this one.
    /// </summary>
    public int GetNumberOfOccupiedCells() => query.GetAllItemsEntities(IsInView).Count;

    public int GetNumberOfFreeElements() => query.GetAllItemsEntities(item => IsRevealedInView(item) && IsFree(item)).Count;

    public int GetNumberOfLockedElements() => query.GetLockedItemsEntities().Count(IsRevealedInView);

    /// <summary>
    /// Derived, not looked up: 20 free cells and 8 free items give 12. This holds as long as each
    /// counted free item stands on a counted free cell.
    /// </summary>
    public int GetNumberOfFreeCellsWithoutItems() => query.GetAllCellEntities(cell => IsRevealedInView(cell) && IsFree(cell)).Count - GetNumberOfFreeElements();

    public int GetNumberOfProducers() => query.GetProducerEntities(IsInView).Count;

    public int GetNumberOfSpawners() => query.GetSpawnersEntities(spawner => IsInView(spawner) && spawner.spawn.Type == SpawnerType.Spawner).Count;

    /// <summary>
    /// Levels start at 1: chain index 0 gives level 1, and 0 means that the item is in no chain.
    /// </summary>
    public int GetItemLevel(string? itemId) => chains.TryGetChainItemIndex(itemId, out var index) ? index + 1 : 0;

    public bool IsMaxLevel(string? itemId) => chains.IsMaxLevelItem(itemId);

    public ResourceCapability? GetResourceCapability(MergeGameEntity? entity) =>
        entity is { isResource: true, hasItemId: true } ? items.TryGetBoardItemData(entity.itemId.Id)?.ResourceCapability : null;

    public List<MergeGameEntity> GeEntitiesWithRewardsOnBoard() =>
        query.GetAllItemsEntities(item => IsInView(item) && item.isCollectable && GetResourceCapability(item) is { Enabled: true });

    /// <summary>
    /// Groups by id and level: two free items "x" at level 3 become the entry "x_3" with the text
    /// "2".
    /// </summary>
    public string GetFreeBoardElements() => Write(
        query.GetAllItemsEntities(item => IsInView(item) && IsFree(item) && item is { hasItemId: true, itemId.Id: not null })
            .CountBy(item => $"{item.itemId.Id}_{GetItemLevel(item.itemId.Id)}"));

    public string GetChainId(string? itemId) => chains.TryToGetChainId(itemId, out var chainId) ? chainId : "";

    public MergeGameEntity? GetMainProducer() => query.GetProducerEntities(IsInView).FirstOrDefault();

    public MergeGameEntity? GetItemEntityByItemId(string id) => query.GetItemEntityByItemId(id);

    public MergeGameEntity? GetItemEntityByEntityId(int id) => query.GetItemEntityByEntityId(id);

    public int GetSpawnerInitialItemsToCreate(string? spawnerItemId) => FindContents(spawnerItemId)?.Sum(content => content.NumItemsInCycles) ?? 0;

    /// <summary>
    /// Entries for the same item are added up, so 2 and 3 give "5". An item without enabled
    /// spawning gives an empty text, while a spawner with no contents gives an empty JSON object.
    /// </summary>
    public string GetSpawnerItemsToCreate(string? spawnerItemId) =>
        FindContents(spawnerItemId) is { } contents
            ? Write(contents.AggregateBy(content => content.ItemId ?? "", 0, (sum, content) => sum + content.NumItemsInCycles))
            : "";

    public bool GetIsQueueActivated() => queue is { IsActive: true };

    public int GetQueueCount() => queue?.Count ?? 0;

    public bool GetIsSecondaryProducerActivated() => secondaryProducer is { IsActive: true };

    /// <summary>
    /// Tier index 0 is reported as 1, which leaves 0 for a board whose main producer is missing or
    /// has no tier.
    /// </summary>
    public int GetProducerTier() => GetMainProducer() is { hasProducerTier: true } producer ? producer.producerTier.TierIndex + 1 : 0;

    public string GetChainsStatus()
    {
        // Every chain starts at 0 and so appears in the report even with no item on the board.
        // With items at levels 2 and 4, a chain reports 4. The levels are written as numbers, not
        // as texts.
        var levels = chains.GetChainIds().ToDictionary(chainId => chainId, _ => 0);
        foreach (var item in query.GetAllItemsEntities(item => IsInView(item) && item.hasItemId && MergeGameItemAvailability.IsAvailable(item)))
        {
            if (chains.TryToGetChainId(item.itemId.Id, out var chainId))
                levels[chainId] = Math.Max(levels[chainId], GetItemLevel(item.itemId.Id));
        }
        return JsonConvert.SerializeObject(levels);
    }

    private static bool IsFree(MergeGameEntity entity) => entity is { hasLock: true, @lock.Type: CellType.Free };

    // The reports carry these figures as texts.
    private static string Write(IEnumerable<KeyValuePair<string, int>> counts) =>
        JsonConvert.SerializeObject(counts.ToDictionary(count => count.Key, count => count.Value.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// Null means no such item or no enabled spawning; an enabled spawner without items gives an
    /// empty list. GetSpawnerItemsToCreate relies on that difference.
    /// </summary>
    private List<SpawnItemData>? FindContents(string? itemId) =>
        items.TryGetBoardItemData(itemId)?.SpawnCapability is { Enabled: true } spawn ? spawn.Items ?? [] : null;

    // What stands beside the board is always in view.
    private bool IsInView(MergeGameEntity entity) =>
        !entity.hasPosition || !window.IsOnBoard(entity.position.Position.Row) || window.Contains(entity.position.Position.Row);

    private bool IsRevealedInView(MergeGameEntity entity) => IsInView(entity) && !entity.isCovered;
}

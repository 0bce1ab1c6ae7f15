using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>The figures of a board for its game's reports. Rows outside the window don't count.</summary>
public interface IMergeGameEngineAnalyticsDataProvider
{
    int GetBoardSize();

    int GetNumberOfCellsWithBox();

    int GetNumberOfOccupiedCells();

    int GetNumberOfFreeElements();

    int GetNumberOfLockedElements();

    int GetNumberOfFreeCellsWithoutItems();

    int GetNumberOfProducers();

    int GetNumberOfSpawners();

    /// <summary>From 1; 0 for an item of no chain.</summary>
    int GetItemLevel(string? itemId);

    bool IsMaxLevel(string? itemId);

    ResourceCapability? GetResourceCapability(MergeGameEntity? entity);

    List<MergeGameEntity> GeEntitiesWithRewardsOnBoard();

    /// <summary>How many free items there are of each id and level, as JSON.</summary>
    string GetFreeBoardElements();

    string GetChainId(string? itemId);

    MergeGameEntity? GetMainProducer();

    MergeGameEntity? GetItemEntityByItemId(string id);

    MergeGameEntity? GetItemEntityByEntityId(int id);

    int GetSpawnerInitialItemsToCreate(string? spawnerItemId);

    /// <summary>How many of each item such a spawner holds at first, as JSON.</summary>
    string GetSpawnerItemsToCreate(string? spawnerItemId);

    bool GetIsQueueActivated();

    int GetQueueCount();

    bool GetIsSecondaryProducerActivated();

    /// <summary>From 1; 0 without tiers.</summary>
    int GetProducerTier();

    /// <summary>The highest level that is free in each chain, as JSON.</summary>
    string GetChainsStatus();
}

using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames;

/// <summary>A merge board at the moment of a report.</summary>
public sealed record MiniGameEngineAnalyticsPayload
{
    /// <summary>The number of cells.</summary>
    public int BoardSize { get; set; }

    public string? BoardTiles { get; set; }

    /// <summary>Without an item.</summary>
    public int FreeCells { get; set; }

    public int FreeElements { get; set; }

    /// <summary>Under a box.</summary>
    public int LockedCells { get; set; }

    public int LockedElements { get; set; }

    public int SpawnersAmount { get; set; }

    public int ProducerAmount { get; set; }

    /// <summary>While the board was open.</summary>
    public int CoinsCollectedAmount { get; set; }

    /// <summary>How far the player is in the event's chain of orders.</summary>
    public int CurrentLength { get; set; }

    public int NumberOfOrders { get; set; }

    public int EnergySpent { get; set; }

    /// <summary>As JSON.</summary>
    public string? RewardsOnBoard { get; set; }

    /// <summary>Of the main producer.</summary>
    public string? ProducerId { get; set; }

    public bool IsPartOfMainChain { get; set; }

    /// <summary>Why the report is made.</summary>
    public string? Reason { get; set; }

    /// <summary>Where it comes from, such as "event_start".</summary>
    public string? Source { get; set; }

    public int Multiplier { get; set; }

    /// <summary>What was collected while the board was open.</summary>
    public List<GenericRewardsData>? Rewards { get; set; }

    /// <summary>The element that the report is about.</summary>
    public MiniGameElementAnalyticsPayload? ElementAnalyticsPayload { get; set; }
}

/// <summary>One element of a merge board. A number that begins with "Is" is 0 or 1.</summary>
public sealed record MiniGameElementAnalyticsPayload
{
    public int ItemId { get; set; }

    public string? ItemName { get; set; }

    /// <summary>The chain of the item that it comes from.</summary>
    public string? SourceChainName { get; set; }

    public string? ChainId { get; set; }

    /// <summary>Within its chain.</summary>
    public int ItemLevel { get; set; }

    public int SourceItemLevel { get; set; }

    public int IsMaxLevel { get; set; }

    public int IsRemovable { get; set; }

    public int IsClaimable { get; set; }

    public int IsProducer { get; set; }

    public int IsSpawner { get; set; }

    public int IsMainChain { get; set; }

    public bool IsResource { get; set; }

    public int SpawnerTotalInitialItems { get; set; }

    public string? SpawnerItemsToCreate { get; set; }

    public GenericRewardsData? ItemRewards { get; set; }
}

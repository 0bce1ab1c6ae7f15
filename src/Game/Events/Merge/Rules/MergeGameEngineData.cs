using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>All that a game hands over to have its board played.</summary>
public sealed class MergeGameEngineData
{
    /// <summary>Keys the signals of this board.</summary>
    public string Id { get; set; } = "";

    /// <summary>The board as it was saved; without a text it begins as defined.</summary>
    public string? EngineSnapshot { get; set; }

    public List<BoardItemData> Items { get; set; } = [];

    /// <summary>The rows from the top, all equally long.</summary>
    public List<List<BoardCellData>> Board { get; set; } = [];

    /// <summary>The members of each chain, lowest first.</summary>
    public IReadOnlyDictionary<string, List<ChainItemData>> Chains { get; set; } = new Dictionary<string, List<ChainItemData>>();

    public IReadOnlyDictionary<string, ProducerConsumptionTarget>? ProducersByOutputItemId { get; set; }

    /// <summary>What a fresh board has besides, such as a producer beside it.</summary>
    public List<CreateEntityParams>? ExtraEntities { get; set; }

    /// <summary>Without a queue, a tap needs room for all its items, and a tall board never scrolls. Restore it before the board begins.</summary>
    public IMergeGameQueueController? QueueController { get; set; }

    public ISecondaryProducerProvider? SecondaryProducerProvider { get; set; }

    public IProducerTierProvider? ProducerTierProvider { get; set; }

    public int RevealedAreaCount { get; set; }

    public int AppliedBoardScrollRows { get; set; }

    /// <summary>How many rows each opened area moves the board.</summary>
    public List<int> BoardScrollRowsPerArea { get; set; } = [];

    public PositionProviderStrategyType ProduceStrategy { get; set; } = PositionProviderStrategyType.Radial;
}

/// <summary>An item to make. One that is not on the board stands beside it.</summary>
public readonly record struct CreateEntityParams(
    CellType Type, BoardElementPosition Position, BoardItemData ItemData, bool IsOnBoard, int SourceEntityId);

public static class MergeGameEngineConst
{
    /// <summary>Tags what the rules and the view of a board log.</summary>
    public const string Tag = "merge_game_engine";

    public const string NotSet = "Not set";
    public const string SelectorSortingLayer = "PopupsContainer";

    /// <summary>Keys the signals of a board that has not begun yet.</summary>
    public const string UnknownEngineId = "UnknownEngineId";
}

public static class MergeGameEngineExtensions
{
    public static bool HasItem(this BoardCellData? cell) => !string.IsNullOrEmpty(cell?.ItemId);
}

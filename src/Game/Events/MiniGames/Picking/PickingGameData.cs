using Newtonsoft.Json;

namespace Oravine.Game.Events.MiniGames.Picking;

/// <summary>The boards of an event, and the kinds of things that are buried in them.</summary>
/// <param name="BaseMoveCost">The hammers for one tile.</param>
/// <param name="RevealAllEnabled">Only carried.</param>
/// <param name="Stages">In their order.</param>
public sealed record PickingGameConfigData(int BaseMoveCost, bool RevealAllEnabled, List<PickingGameItemData>? Items, List<PickingGameStageData>? Stages);

/// <param name="Id">Also the name of its <see cref="PickingGameItemAsset"/>.</param>
/// <param name="Width">In tiles, as the height.</param>
public sealed record PickingGameItemData(string Id, int Width, int Height);

/// <param name="Index">For reports.</param>
/// <param name="Width">In tiles, as the height.</param>
/// <param name="Seed">Names the board in reports.</param>
public sealed record PickingGameStageData(
    int Index, [property: JsonProperty("boardWidth")] int Width, [property: JsonProperty("boardHeight")] int Height,
    [property: JsonProperty("itemsLocation")] List<PickingGameStageItemData>? StageItemDataList, string? Seed);

/// <summary>Something buried, by its upper left tile.</summary>
public sealed record PickingGameStageItemData(int X, int Y, string Id)
{
    [JsonIgnore]
    public string UniqueId { get; } = $"{Id}_{X}_{Y}";
}

public sealed record PickingGameStateData
{
    /// <summary>Of the current board, in the order in which they broke.</summary>
    public List<PickingGameRevealedTileData> BrokenTiles { get; set; } = [];
}

public sealed record PickingGameRevealedTileData(int X, int Y);

/// <summary>What the icon and the pop-up show.</summary>
public sealed record PickingGameViewData : MiniGameBaseViewData
{
    /// <summary>Of the current board.</summary>
    public required List<string> RevealedItemsId { get; init; }

    public required List<PickingGameStageData> BoardsConfig { get; init; }

    /// <summary>The state's own list.</summary>
    public required List<PickingGameRevealedTileData> BrokenTiles { get; init; }

    /// <summary>The hammers are enough for all that is still buried.</summary>
    public required bool CanFinishCurrentStage { get; init; }

    public required int UnclaimedRewards { get; init; }

    public required List<PickingGameItemData> ItemsConfig { get; init; }
}

using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <param name="BaseMoveCost">The bombs for one tile.</param>
/// <param name="Stages">In their order. One without a board follows them: the cave is done.</param>
public sealed record CaveConfigData([property: JsonProperty("base_move_cost")] int BaseMoveCost, [property: JsonProperty("stages")] List<CaveStageConfig>? Stages);

/// <param name="BoardDimensions">The tiles along one side.</param>
/// <param name="RewardsPool">What its tiles can hide: one grand prize, and at least one entry with a weight for each other tile.</param>
public sealed record CaveStageConfig(
    [property: JsonProperty("stage_index")] int StageIndex, [property: JsonProperty("board_dimensions")] int BoardDimensions,
    [property: JsonProperty("rewards_pool")] List<CaveRewardEntry>? RewardsPool);

/// <summary>What a tile can hide.</summary>
/// <param name="StageIndex">Only carried.</param>
/// <param name="PrizeType">See <see cref="CaveConst"/>.</param>
/// <param name="Weight">Its chance in the draw; without one it is never drawn.</param>
public sealed record CaveRewardEntry(
    [property: JsonProperty("stage_index")] int StageIndex, [property: JsonProperty("prize_type")] string? PrizeType, [property: JsonProperty("weight")] int Weight,
    [property: JsonProperty("reward_data")] GenericRewardsData? RewardData);

public sealed record CaveStateData
{
    /// <summary>Of the current board, in the order in which they opened.</summary>
    [JsonProperty("revealed_tiles")]
    public List<CaveRevealedTile> RevealedTiles { get; init; } = [];

    [JsonProperty("grand_prize_found")]
    public bool GrandPrizeFound { get; set; }

    /// <summary>Decides how the board's tiles look; 0 before it is drawn.</summary>
    [JsonProperty("tile_seed")]
    public int TileSeed { get; set; }

    [JsonProperty("has_seen_popup")]
    public bool HasSeenPopup { get; set; }

    /// <summary>The tiles that were opened, on all boards.</summary>
    [JsonProperty("total_bombs_used")]
    public int TotalBombsUsed { get; set; }
}

/// <param name="PoolIndex">Which entry of the stage's pool it has hidden.</param>
public sealed record CaveRevealedTile([property: JsonProperty("x")] int X, [property: JsonProperty("y")] int Y, [property: JsonProperty("pool_index")] int PoolIndex);

/// <summary>What the icon and the pop-up show.</summary>
public sealed record CaveViewData : MiniGameBaseViewData
{
    public int BaseMoveCost { get; init; }

    public int TileSeed { get; set; }

    /// <summary>The state's own list.</summary>
    public required List<CaveRevealedTile> RevealedTiles { get; set; }

    public bool GrandPrizeFound { get; init; }

    public bool IsEventCompleted { get; init; }

    /// <summary>With the last one, which has no board.</summary>
    public required List<CaveStageConfig> Stages { get; init; }

    public string? CaveCurencyName { get; init; }

    public required IMiniGameCurrencyController CurrencyController { get; init; }

    /// <summary>The page that explains the cave has still to be shown.</summary>
    public bool ShouldShowInfoPopupFtue { get; init; }

    public bool HasSeenPopup { get; set; }
}

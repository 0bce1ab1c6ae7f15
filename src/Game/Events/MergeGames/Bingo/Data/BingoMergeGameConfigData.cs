using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Bingo.Data;

/// <summary>A bingo merge event as the backend defines it. Use it only once <see cref="Rules.BingoMergeGameConfigValidation"/> has passed it.</summary>
public sealed class BingoMergeGameConfigData
{
    [JsonProperty("costPerTap")] public int CostPerTap { get; set; }

    /// <summary>With so much energy the badge says that there is something to play.</summary>
    [JsonProperty("minEnergyAmountForBadge")] public int MinEnergyAmountForBadge { get; set; }

    [JsonProperty("items")] public List<BoardItemData> Items { get; set; } = [];

    /// <summary>The rows from the top.</summary>
    [JsonProperty("board")] public List<List<BoardCellData>> Board { get; set; } = [];

    /// <summary>The members of each chain, lowest first.</summary>
    [JsonProperty("chains")] public Dictionary<string, List<ChainItemData>> Chains { get; set; } = [];

    [JsonProperty("powerBoost")] public PowerBoostConfig PowerBoostConfig { get; set; } = new();

    /// <summary>The cards in the order in which they are played.</summary>
    [JsonProperty("levels")] public List<BingoBoardLevelConfigData> Levels { get; set; } = [];
}

/// <summary>A bingo card. Whoever asks which card is shown compares the objects, so there is never a copy of one.</summary>
public sealed class BingoBoardLevelConfigData
{
    [JsonProperty("levelId")] public string LevelId { get; set; } = "";

    /// <summary>The number of rows, and of columns.</summary>
    [JsonProperty("size")] public int Size { get; set; }

    [JsonProperty("cells")] public List<BingoCellConfigData> Cells { get; set; } = [];

    /// <summary>For each row and each column.</summary>
    [JsonProperty("rowColumnRewards")] public GenericRewardsData? RowColumnRewards { get; set; }

    [JsonProperty("diagonalRewards")] public GenericRewardsData? DiagonalRewards { get; set; }

    /// <summary>For the full card.</summary>
    [JsonProperty("boardRewards")] public GenericRewardsData? BoardRewards { get; set; }
}

/// <summary>A cell of a card, which one item fills.</summary>
public sealed class BingoCellConfigData
{
    [JsonProperty("cellId")] public string CellId { get; set; } = "";

    /// <summary>Its place, row by row from the top left, from 1.</summary>
    [JsonProperty("index")] public int Index { get; set; }

    [JsonProperty("itemId")] public string ItemId { get; set; } = "";

    [JsonProperty("rewards")] public GenericRewardsData? Rewards { get; set; }
}

using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>A merge chain or board-reveal event as the backend defines it.</summary>
/// <remarks>Lists that a game can't do without are there once <see cref="MergeChainGameUtils.Validate"/> has passed.</remarks>
public sealed class MergeChainGameConfigData
{
    /// <summary>As the backend states it. The engine charges the multiplier instead.</summary>
    [JsonProperty("costPerTap")] public int CostPerTap { get; set; }

    /// <summary>With so much energy the badge says that there is something to play.</summary>
    [JsonProperty("minEnergyAmountForBadge")] public int MinEnergyAmountForBadge { get; set; }

    [JsonProperty("isOrderAutoClaimed")] public bool IsOrderAutoClaimed { get; set; }
    [JsonProperty("isItemRemovedWhenOrderCompleted")] public bool IsItemRemovedWhenOrderCompleted { get; set; }
    [JsonProperty("items")] public List<BoardItemData> Items { get; set; } = [];

    /// <summary>The rows from the top.</summary>
    [JsonProperty("board")] public List<List<BoardCellData>> Board { get; set; } = [];

    /// <summary>The members of each chain, lowest first.</summary>
    [JsonProperty("chains")] public Dictionary<string, List<ChainItemData>> Chains { get; set; } = [];

    [JsonProperty("orders")] public OrdersData OrdersData { get; set; } = new();
    [JsonProperty("powerBoost")] public PowerBoostConfig PowerBoostConfig { get; set; } = new();

    /// <summary>Collecting this item raises the main producer's tier.</summary>
    [JsonProperty("upgradeProducerItemId")] public string? UpgradeProducerItemId { get; set; }

    [JsonProperty("mainProducerTiersData")] public List<MainProducerTierData>? MainProducerTiersData { get; set; }

    [JsonProperty("secondaryProducer", NullValueHandling = NullValueHandling.Ignore)]
    public SecondaryProducerConfig SecondaryProducerConfig { get; set; } = new();

    /// <summary>Where produced items land.</summary>
    [JsonProperty("produceStrategy")] public PositionProviderStrategyType ProduceStrategy { get; set; } = PositionProviderStrategyType.Radial;

    /// <summary>One for each hidden area, in the order in which they open.</summary>
    [JsonProperty("areaTriggers")] public List<TriggerItemData>? AreaTriggers { get; set; }
}

/// <summary>What the player is asked to make.</summary>
public sealed class OrdersData
{
    [JsonProperty("orders")] public List<OrderData> Orders { get; set; } = [];
    [JsonProperty("next")] public List<string>? Next { get; set; }
}

/// <summary>An item to make for a reward. It must carry exactly one item id.</summary>
public sealed class OrderData
{
    [JsonProperty("orderId")] public string? OrderId { get; set; }
    [JsonProperty("type")] public string? Type { get; set; }

    /// <summary>The orders that must be completed first.</summary>
    [JsonProperty("blockedBy")] public List<string>? BlockedBy { get; set; }

    [JsonProperty("items")] public List<string> Items { get; set; } = [];

    [JsonProperty("rewards"), JsonConverter(typeof(GenericRewardsJsonConverter))]
    public GenericRewardsData? Rewards { get; set; }
}

/// <summary>Opens a hidden area when the order with this id is completed.</summary>
public sealed class TriggerItemData
{
    [JsonProperty("itemId")] public string? ItemId { get; set; }
    [JsonProperty("boardScrollRows")] public int BoardScrollRows { get; set; }
}

using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>How far the player has come in a merge event. It is stored whole, with every change.</summary>
public class MergeChainGameStateData
{
    /// <summary>The board, in the engine's own words. The key has always been written so.</summary>
    [JsonProperty("shapshot")] public string? Shapshot { get; set; }

    [JsonProperty("queue_state")] public QueueStateData? QueueState { get; set; }

    /// <summary>The items that the player has made once: reported, and known to the item's page.</summary>
    [JsonProperty("analytics_reported_for_items")] public List<string> AnalyticsReportedForItems { get; set; } = [];

    [JsonProperty("orders_balance")] public OrdersBalanceData OrdersBalance { get; set; } = new();
    [JsonProperty("multiplier_balance")] public MultiplierBalanceData MultiplierBalance { get; set; } = new();
    [JsonProperty("main_producer_cycle_state")] public ProducerCycleState MainProducerCycleState { get; set; } = new();
    [JsonProperty("secondary_producer_state")] public SecondaryProducerState SecondaryProducerState { get; set; } = new();
    [JsonProperty("applied_board_scroll_rows")] public int AppliedBoardScrollRows { get; set; }
}

/// <summary>Order ids, in the order in which they were completed and claimed.</summary>
public sealed class OrdersBalanceData
{
    [JsonProperty("completed_orders")] public List<string> CompletedOrders { get; set; } = [];
    [JsonProperty("claimed_orders")] public List<string>? ClaimedOrders { get; set; } = [];

    /// <summary>What was paid for each claimed order, at the same place. Older states have fewer.</summary>
    [JsonProperty("claimed_rewards", NullValueHandling = NullValueHandling.Ignore), JsonConverter(typeof(GenericRewardsJsonConverter))]
    public List<GenericRewardsData?>? ClaimedRewards { get; set; } = [];
}

public sealed class MultiplierBalanceData
{
    [JsonProperty("selected_multiplier")] public int SelectedMultiplier { get; set; } = MergeChainLiveOpConst.Multiplier.DefaultMultiplier;
    [JsonProperty("unlocked_multiplier")] public int UnlockedMultiplier { get; set; } = MergeChainLiveOpConst.Multiplier.DefaultMultiplier;
}

/// <summary>The main producer's cards, and its taps since the last bonus.</summary>
public sealed class ProducerCycleState
{
    [JsonProperty("deck")] public List<string> Deck { get; set; } = [];
    [JsonProperty("deckIndex")] public int DeckIndex { get; set; }
    [JsonProperty("tapsCount")] public int TapsCount { get; set; }
    [JsonProperty("lastUsedMultiplier")] public int? LastUsedMultiplier { get; set; }
    [JsonProperty("tierIndex")] public int TierIndex { get; set; }
}

public sealed class SecondaryProducerState
{
    [JsonProperty("isActive")] public bool IsActive { get; set; }
    [JsonProperty("deck")] public List<string> Deck { get; set; } = [];
    [JsonProperty("deckIndex")] public int DeckIndex { get; set; }
    [JsonProperty("isFirstTapPending")] public bool IsFirstTapPending { get; set; }
}

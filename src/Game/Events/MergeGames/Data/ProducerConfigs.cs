using Newtonsoft.Json;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>What the main producer gives once it has been upgraded so often.</summary>
public sealed class MainProducerTierData
{
    [JsonProperty("tierIndex")] public int TierIndex { get; set; }

    /// <summary>Dealt like cards: within a cycle each comes as often as it counts.</summary>
    [JsonProperty("mainItems")] public List<ProducerCycleItemData>? MainItems { get; set; }

    /// <summary>What comes besides, now and then.</summary>
    [JsonProperty("bonusItems")] public List<ProducerBonusItemData>? BonusItems { get; set; }

    [JsonIgnore] public int ItemsPerTap => TierIndex + 1;
}

public sealed class ProducerCycleItemData
{
    [JsonProperty("itemId")] public string? ItemId { get; set; }
    [JsonProperty("count")] public int Count { get; set; }
}

/// <summary>An item that comes with the given tap at the latest.</summary>
public sealed class ProducerBonusItemData
{
    [JsonProperty("itemId")] public string? ItemId { get; set; }
    [JsonProperty("numOfTaps")] public int NumOfTaps { get; set; }
}

/// <summary>A producer that an item charges, and whose taps are free.</summary>
public sealed class SecondaryProducerConfig
{
    [JsonProperty("feedItemId")] public string? FeedItemId { get; set; }

    /// <summary>One charge.</summary>
    [JsonProperty("rewardItems", NullValueHandling = NullValueHandling.Ignore)]
    public List<ProducerCycleItemData> RewardItems { get; set; } = [];
}

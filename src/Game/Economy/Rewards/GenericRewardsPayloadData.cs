using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>A reward that the backend has granted and the player has still to collect.</summary>
public sealed class GenericRewardsPayloadData
{
    [JsonProperty("id")]
    public string RewardId { get; set; } = "";

    [JsonProperty("gifts")]
    public List<ICollectedGenericRewardData> GenericRewardsData { get; set; } = [];

    [JsonProperty("source")]
    public BaseRewardData RewardData { get; set; } = new();

    /// <summary>The payload with the chest that holds these items; null for a reward of its own.</summary>
    public string? ParentRewardId { get; set; }

    /// <summary>The reason under which it is granted, with what the backend wants reported.</summary>
    public InventoryUpdatePayload CreateInventoryUpdate()
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.AccumulatedRewards);
        payload.AddExtraInfoStreaming("reward_id", RewardId);
        foreach (var (key, value) in RewardData.AnalyticsData ?? [])
            payload.AddExtraInfoStreaming(key, value);
        return payload;
    }
}

/// <summary>Where a reward of the backend comes from.</summary>
public sealed record BaseRewardData
{
    [JsonProperty("analytics")]
    public Dictionary<string, string>? AnalyticsData { get; init; }

    /// <summary>Such as "mass-comp", a compensation for many players.</summary>
    [JsonProperty("type")]
    public string? RewardsSource { get; init; }

    [JsonProperty("data")]
    public JObject? MetaData { get; init; }
}

/// <summary>A reward of the backend that holds plain gifts only.</summary>
public sealed record RewardsPayloadData
{
    [JsonProperty("id")]
    public string RewardId { get; init; } = "";

    [JsonProperty("gifts")]
    public List<GiftData> GiftsData { get; init; } = [];

    [JsonProperty("source")]
    public BaseRewardData RewardData { get; init; } = new();
}

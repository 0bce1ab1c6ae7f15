using Newtonsoft.Json;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.SeasonPass.Purchases;

/// <summary>A begun purchase of a pass. It is stored until the store confirms it, for the game may end in between.</summary>
public sealed class QiroPassOfferData(string id, string sku, long purchaseTime, QiroPassInAppAnalyticsData analyticsData, Sprite? sprite)
{
    /// <summary>The pass's event id.</summary>
    [JsonProperty("id")]
    public string Id { get; } = id;

    [JsonProperty("sku")]
    public string Sku { get; } = sku;

    /// <summary>In milliseconds of the server's clock.</summary>
    [JsonProperty("purchaseTime")]
    public long PurchaseTime { get; } = purchaseTime;

    [JsonProperty("analyticsData")]
    public QiroPassInAppAnalyticsData AnalyticsData { get; } = analyticsData;

    /// <summary>What else reports should know.</summary>
    [JsonProperty("iapEnrichment")]
    public Dictionary<string, object?> IapEnrichment { get; set; } = [];

    /// <summary>What the paid side still held when the pass ended before its receipt was checked.</summary>
    [JsonProperty("owed")]
    public GenericRewardsData? Owed { get; set; }

    /// <summary>Thanks the player for the purchase.</summary>
    [JsonIgnore]
    public Sprite? Sprite { get; } = sprite;
}

/// <summary>What reports tell of a purchase.</summary>
/// <param name="LastMissionInd">1 when the player is in the vault's part.</param>
/// <param name="Rewards">What the purchase brings at once.</param>
/// <param name="OfferIndex">The offer's place where it was shown.</param>
public sealed record QiroPassInAppAnalyticsData(
    [property: JsonProperty("id")] string? Id,
    [property: JsonProperty("type")] string? Type,
    [property: JsonProperty("subType")] string? SubType,
    [property: JsonProperty("sku")] string? Sku,
    [property: JsonProperty("themeId")] string? ThemeId,
    [property: JsonProperty("configName")] string? ConfigName,
    [property: JsonProperty("source")] string? Source,
    [property: JsonProperty("impressionSource")] string? ImpressionSource,
    [property: JsonProperty("currentMissionIndex")] int CurrentMissionIndex,
    [property: JsonProperty("last_mission_ind")] int LastMissionInd,
    [property: JsonIgnore] GenericRewardsData? Rewards,
    int? OfferIndex,
    string? ItemsList)
{
    [JsonIgnore]
    public IReadOnlyDictionary<string, object?>? SaleParams { get; set; }
}

using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.LiveOps;

namespace Oravine.Game.Economy.Promotions;

/// <summary>The promotions that the backend delivers at once, in its order.</summary>
public sealed record PromotionsResponse(List<PromotionResponse>? Promotions);

/// <summary>One promotion as the backend defines it.</summary>
/// <param name="EventTimeStamp">The version of the definition; only its order matters.</param>
public sealed record PromotionResponse(string Id, string Type, PromotionLiveOpConfig Config, long EventTimeStamp)
    : LiveOpData<PromotionLiveOpConfig>(Id, Type, Config)
{
    /// <summary>The stored list holds the configuration once, under the backend's name for it.</summary>
    public bool ShouldSerializeData() => false;
}

/// <summary>A promotion's configuration, kept as it came so that the offline copy loses nothing.</summary>
public sealed class PromotionLiveOpConfig : ILiveOpData
{
    [JsonExtensionData]
    public Dictionary<string, JToken> Members { get; } = [];

    [JsonIgnore]
    public string? Type => (string?)Members.GetValueOrDefault("type");

    /// <summary>In the order in which they are shown.</summary>
    [JsonIgnore]
    public IReadOnlyList<PromotionLiveOpOffersData> Offers => Members.GetValueOrDefault("offers")?.ToObject<List<PromotionLiveOpOffersData>>() ?? [];
}

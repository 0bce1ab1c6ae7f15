using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Promotions;

/// <summary>The promotions that the backend delivers at once, in its order.</summary>
public sealed record PromotionsResponse([property: JsonConverter(typeof(PromotionListConverter))] List<PromotionResponse>? Promotions);

/// <summary>One promotion as the backend defines it.</summary>
/// <param name="EventTimeStamp">The version of the definition; only its order matters.</param>
public sealed record PromotionResponse(string Id, string Type, PromotionLiveOpConfig Config, long EventTimeStamp)
    : LiveOpData<PromotionLiveOpConfig>(Id, Type, Config)
{
    /// <summary>The stored list holds the configuration once, under the backend's name for it.</summary>
    public bool ShouldSerializeData() => false;
}

/// <summary>Orders promotions by their start, then by their end.</summary>
public sealed class PromotionsPriorityComparer : IComparer<PromotionResponse>
{
    public int Compare(PromotionResponse? promotionA, PromotionResponse? promotionB)
    {
        ArgumentNullException.ThrowIfNull(promotionA);
        ArgumentNullException.ThrowIfNull(promotionB);
        return (promotionA.Data.StartDate, promotionA.Data.EndDate).CompareTo((promotionB.Data.StartDate, promotionB.Data.EndDate));
    }
}

/// <summary>Reads promotions one by one, so that a broken one costs neither the others nor the events that came with it.</summary>
public sealed class PromotionListConverter : JsonConverter<List<PromotionResponse>>
{
    public override bool CanWrite => false;

    public override List<PromotionResponse>? ReadJson(
        JsonReader reader, Type objectType, List<PromotionResponse>? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        JToken.Load(reader) is JArray entries ? [.. entries.Select(entry => Read(entry, serializer)).OfType<PromotionResponse>()] : null;

    public override void WriteJson(JsonWriter writer, List<PromotionResponse>? value, JsonSerializer serializer) => throw new NotSupportedException();

    private static PromotionResponse? Read(JToken entry, JsonSerializer serializer)
    {
        try
        {
            return entry.ToObject<PromotionResponse>(serializer) is { Id: not null, Config: { } config } promotion
                && config.Offers.TrueForAll(offer => offer != null) && config.DisplayTriggers.TrueForAll(trigger => trigger != null)
                ? promotion
                : throw new InvalidDataException("It lacks its id or its config, or lists an empty offer or trigger");
        }
        catch (Exception e)
        {
            var id = (entry as JObject)?.GetValue("id", StringComparison.OrdinalIgnoreCase);
            CoreLogger.LogError($"A promotion can't be read.\nEventId: {id}\nException: {e}", LiveOpsUtility.LogTag);
            return null;
        }
    }
}

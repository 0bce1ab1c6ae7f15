using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Reads the list of rewards that the backend holds. One bad entry fails the whole list.</summary>
public sealed class CollectedGenericRewardsJsonConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(List<GenericRewardsPayloadData>);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var handler = new CollectedGenericRewardsDataHandler();
        foreach (var payload in JArray.Load(reader).Select(ReadPayload))
        {
            var contentIds = payload.GenericRewardsData.OfType<CollectedGenericRewardChestData>().Select(chest => chest.ContentRewardId!);
            handler.AddCollectedRewardsPayloads(payload, contentIds);
        }

        return handler.GenericRewards;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotImplementedException("Only the backend writes the rewards that it holds.");

    private static GenericRewardsPayloadData ReadPayload(JToken entry)
    {
        var (id, gifts, source) = (entry.Required("id"), entry.Required("gifts"), entry.Required("source"));
        return new()
        {
            RewardId = (string)id!,
            RewardData = source.ToObject<BaseRewardData>()
                ?? throw new InvalidOperationException($"can't deserialize 'source' into {nameof(BaseRewardData)} from {source}"),
            GenericRewardsData = [.. ((JArray)gifts).Select(ReadItem)],
        };
    }

    private static ICollectedGenericRewardData ReadItem(JToken item) => (string)item.Required("type")! switch
    {
        RewardTypes.Chest => Read<CollectedGenericRewardChestData>(item, "name", "contentRewardId"),
        RewardTypes.Pack => new GenericRewardPackData(RewardTypes.Pack, (string?)item["name"], (int?)item["amount"] ?? 1),
        _ => Read<GenericRewardData>(item, "rewardType", "subType", "amount"),
    };

    private static T Read<T>(JToken item, params string[] required)
    {
        foreach (var member in required)
            item.Required(member);
        return item.ToObject<T>()!;
    }
}

/// <summary>Links each payload to the payload whose chest holds it, whichever of the two comes first.</summary>
public sealed class CollectedGenericRewardsDataHandler
{
    private readonly OrderedDictionary<string, GenericRewardsPayloadData> _genericRewards = [];

    // The parents of payloads that have not come yet.
    private readonly Dictionary<string, string> _contentsIdsMapping = [];

    public List<GenericRewardsPayloadData> GenericRewards => [.. _genericRewards.Values];

    public void AddCollectedRewardsPayloads(GenericRewardsPayloadData payload, IEnumerable<string> contentIds)
    {
        if (_contentsIdsMapping.Remove(payload.RewardId, out var parent))
            payload.ParentRewardId = parent;

        _genericRewards[payload.RewardId] = payload;
        foreach (var id in contentIds)
        {
            if (_genericRewards.TryGetValue(id, out var contents))
                contents.ParentRewardId = payload.RewardId;
            else
                _contentsIdsMapping[id] = payload.RewardId;
        }
    }
}

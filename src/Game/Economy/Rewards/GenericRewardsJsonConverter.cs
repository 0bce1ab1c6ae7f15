using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>The JSON form of a reward bundle (an array of items, or null) and of a list of bundles.</summary>
public sealed class GenericRewardsJsonConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(GenericRewardsData) || IsListOfBundles(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (JToken.Load(reader) is not JArray { Count: > 0 } array)
            return null;

        List<GenericRewardsData> bundles = [];
        List<IGenericRewardData> items = [];
        foreach (var element in array)
        {
            // In a list of bundles an empty one is written as null.
            if (element is JArray || (element.Type == JTokenType.Null && IsListOfBundles(objectType)))
                bundles.Add(new(items = ReadItems(element)));
            else
                items.Add(DeserializeGenericReward(element));
        }

        return bundles.Count > 0 ? bundles : new GenericRewardsData(items);
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is not List<GenericRewardsData> bundles)
        {
            WriteInnerJson(writer, (GenericRewardsData?)value);
            return;
        }

        writer.WriteStartArray();
        foreach (var bundle in bundles)
            WriteInnerJson(writer, bundle);
        writer.WriteEndArray();
    }

    public static IGenericRewardData DeserializeGenericReward(JToken token)
    {
        if (token is not JObject item)
            throw new InvalidOperationException("can't deserialize token into reward config");

        var (type, name) = ((string?)item["type"], (string?)item["name"]);
        if (string.Equals(type, RewardTypes.DynamicCurrency, StringComparison.OrdinalIgnoreCase))
            return new GenericDynamicCurrencyReward(name, (int?)item["amount"] ?? 0);
        if (type == RewardTypes.Pack)
            return new GenericRewardPackData(type, (string?)item.Required("name"), (int)item.Required("amount"));
        if (item.TryGetValue("giftItems", out var contents))
            return new GenericRewardChestData(type, name, ReadItems(contents)) { Amount = (int?)item["amount"] ?? 0 };
        if (!item.ContainsKey("giftType"))
            return item.ToObject<GenericRewardConfigData>()!;

        var gift = RewardsUtil.CreateGenericRewardFromGiftData(item.ToObject<GiftData>()!);
        return new GenericRewardConfigData(gift.Type, null, gift.RewardType, gift.SubType, gift.Amount, gift.Amount, gift.Amount);
    }

    /// <summary>Only chests, packs, named currencies and configured items have a written form.</summary>
    public static void WriteInnerJson(JsonWriter writer, GenericRewardsData? bundle)
    {
        if (!WriteNullIfRewardIsNullOrEmpty(writer, bundle))
            ToJson(bundle!.Rewards).WriteTo(writer);
    }

    public static bool WriteNullIfRewardIsNullOrEmpty(JsonWriter writer, GenericRewardsData? bundle)
    {
        if (bundle?.Rewards is { Count: > 0 })
            return false;

        writer.WriteNull();
        return true;
    }

    private static bool IsListOfBundles(Type type) => typeof(List<GenericRewardsData>).IsAssignableFrom(type);

    private static List<IGenericRewardData> ReadItems(JToken items) => [.. items.Children().Select(DeserializeGenericReward)];

    private static JToken ToJson(List<IGenericRewardData>? items) => items is { Count: > 0 } ? new JArray(items.Select(ToJson)) : JValue.CreateNull();

    private static JObject ToJson(IGenericRewardData item)
    {
        var json = new JObject { ["type"] = item.Type, ["name"] = item.Name };
        switch (item)
        {
            case GenericRewardChestData { Type: RewardTypes.Chest } chest:
                json["amount"] = chest.Amount;
                json["giftItems"] = ToJson(chest.RewardItems);
                return json;
            case GenericRewardPackData or GenericDynamicCurrencyReward:
                json["amount"] = item.Amount;
                return json;
            case GenericRewardConfigData { Type: not RewardTypes.Chest } configured:
                json["rewardType"] = configured.RewardType;
                json["subType"] = configured.SubType;
                json["min"] = configured.Min;
                json["max"] = configured.Max;
                json["amount"] = configured.Amount;
                return json;
            default:
                throw new JsonSerializationException($"A {item.GetType().Name} of type '{item.Type}' can't be written as a reward.");
        }
    }
}

internal static class RewardJson
{
    public static JToken Required(this JToken owner, string member) => owner[member] is { Type: not JTokenType.Null } value
        ? value
        : throw new InvalidOperationException($"The '{member}' field is missing or null");
}

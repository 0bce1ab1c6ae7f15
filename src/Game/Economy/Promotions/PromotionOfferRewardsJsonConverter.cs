using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Legacy;

namespace Oravine.Game.Economy.Promotions;

/// <summary>The older form of an offer's rewards: a list of single gifts and chests.</summary>
public sealed class PromotionOfferRewardsJsonConverter : JsonConverter<GenericRewardsData>
{
    public override GenericRewardsData? ReadJson(
        JsonReader reader, Type objectType, GenericRewardsData? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        JToken.Load(reader) is { Type: not JTokenType.Null } entries ? new([.. ((JArray)entries).Select(Read)]) : null;

    public override void WriteJson(JsonWriter writer, GenericRewardsData? value, JsonSerializer serializer)
    {
        if (value == null)
            writer.WriteNull();
        else
            new JArray(value.Rewards.Select(Write).OfType<JObject>()).WriteTo(writer);
    }

    private static IGenericRewardData Read(JToken entry)
    {
        var (items, isChest, chestName) = (entry.Required("giftItems"), (bool)entry.Required("isChest"), (string?)entry.Required("chestType"));
        var gifts = (items as JArray)?.ToObject<List<GiftData>>() ?? throw new InvalidOperationException($"can't deserialize 'giftItems' into List from {items}");
        if (!isChest)
            return RewardsUtil.CreateGenericRewardFromGiftData(gifts[0]);

        return Enum.TryParse<Rewards.Legacy.ChestType>(chestName, ignoreCase: true, out var chest)
            ? new LegacyChestRewardData(RewardsUtil.CreateGenericRewardsListFromGiftsList(gifts), chest)
            : throw new InvalidOperationException($"The 'chestType' can't be found in the project {chestName}");
    }

    private static JObject? Write(IGenericRewardData? reward) => reward switch
    {
        LegacyChestRewardData chest => Entry(chest.Items, isChest: true, $"{chest.ChestType}"),
        GenericRewardData item => Entry([item], isChest: false, ""),
        _ => null,
    };

    private static JObject Entry(List<GenericRewardData> items, bool isChest, string chestType) => new()
    {
        ["giftItems"] = JArray.FromObject(RewardsUtil.CreateGiftDataListFromGenericRewardsList(items)),
        ["isChest"] = isChest,
        ["chestType"] = chestType,
    };
}

using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards.Legacy;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Promotions;

/// <summary>One offer of a promotion.</summary>
public sealed class PromotionLiveOpOffersData
{
    [JsonProperty("rewardsV2")]
    public GenericRewardsData? Rewards { get; init; }

    /// <summary>The older form, for an offer without <see cref="Rewards"/>.</summary>
    [JsonProperty("gifts"), JsonConverter(typeof(PromotionOfferRewardsJsonConverter))]
    public GenericRewardsData? LegacyRewards { get; init; }

    public PromotionLiveOpPaymentData Payment { get; init; } = new(0);

    /// <summary>The gift that the offer is about; none for an offer without any.</summary>
    public GiftData? FirstGift() =>
        (Rewards ?? LegacyRewards) is { } rewards && RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards) is [var first, ..] ? first : null;
}

/// <summary>What an offer costs.</summary>
/// <param name="Price">In coins.</param>
public sealed record PromotionLiveOpPaymentData(int Price);

/// <summary>Reads the older form of an offer's rewards: a list of single gifts and chests.</summary>
public sealed class PromotionOfferRewardsJsonConverter : JsonConverter<GenericRewardsData>
{
    public override bool CanWrite => false;

    public override GenericRewardsData? ReadJson(
        JsonReader reader, Type objectType, GenericRewardsData? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        JToken.Load(reader).ToObject<List<Entry>>(serializer) is { } entries ? new([.. entries.Select(Read)]) : null;

    public override void WriteJson(JsonWriter writer, GenericRewardsData? value, JsonSerializer serializer) => throw new NotSupportedException();

    private static IGenericRewardData Read(Entry entry) => entry switch
    {
        { IsChest: true, GiftItems: { } gifts } when Enum.TryParse<Rewards.Legacy.ChestType>(entry.ChestType, ignoreCase: true, out var chest) =>
            new LegacyChestRewardData(RewardsUtil.CreateGenericRewardsListFromGiftsList(gifts), chest),
        { IsChest: false, GiftItems: [var gift, ..] } => RewardsUtil.CreateGenericRewardFromGiftData(gift),
        _ => throw new JsonSerializationException("A reward of an offer is neither a gift nor a known chest"),
    };

    private sealed record Entry(List<GiftData>? GiftItems, bool IsChest, string? ChestType);
}

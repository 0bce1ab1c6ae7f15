/*
 * Maps gifts to generic rewards and back field by field, and opens bundles of mixed rewards into
 * flat gift lists. GiftsOf is the common step: the four methods that list a bundle's gifts send
 * items through it and differ in whether they reorder, add packs or merge. Chests go on to
 * GetGiftsFromChest, which merges the contents before converting them. The class keeps no state,
 * but GetGiftsFromChest can append to a list that the caller owns.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Legacy;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Turns rewards into gifts and back, merges and picks them, and describes them to analytics.</summary>
public static partial class RewardsUtil
{
    /// <summary>
    /// RewardType takes the gift's type and SubType its giftType: a coin gift of type 0 and amount
    /// 50 becomes a Basic reward with RewardType 0, SubType (int)GiftType.Coin and Amount 50. A
    /// gift marked DynamicCurrency must really be a DynamicCurrencyGiftData, or the cast throws.
    /// </summary>
    public static GenericRewardData CreateGenericRewardFromGiftData(GiftData gift) => gift.giftType == GiftType.DynamicCurrency
        ? new(RewardTypes.Dynamic, ((DynamicCurrencyGiftData)gift).currencyName, gift.type, (int)gift.giftType, gift.amount)
        : new(RewardTypes.Basic, gift.type, (int)gift.giftType, gift.amount);

    /// <summary>
    /// One reward for each gift, in the same order; nothing is merged.
    /// </summary>
    public static List<GenericRewardData> CreateGenericRewardsListFromGiftsList(IEnumerable<GiftData> gifts) =>
        [.. gifts.Select(CreateGenericRewardFromGiftData)];

    /// <summary>
    /// Undoes the mapping above. A dynamic currency needs its Name, as that alone tells the
    /// currency; for other rewards the name is lost. SubType is cast without a check, so a number
    /// outside GiftType passes through unchanged.
    /// </summary>
    public static GiftData CreateGiftDataFromGenericReward(GenericRewardData item) => IsDynamicCurrencyReward(item)
        ? new DynamicCurrencyGiftData(item.Amount, item.RewardType, GiftType.DynamicCurrency, item.Name!)
        : new GiftData(item.Amount, item.RewardType, (GiftType)item.SubType);

    public static List<GiftData> CreateGiftDataListFromGenericRewardsList(IEnumerable<GenericRewardData> items) =>
        [.. items.Select(CreateGiftDataFromGenericReward)];

    /// <summary>
    /// Keeps the pack's amount, unlike CreateGiftsFromPacks: a pack of amount 3 gives a gift of 3
    /// here and a gift of 1 there.
    /// </summary>
    public static GiftData GetGiftFromPack(GenericRewardPackData pack) => new(pack.Amount, 0, GiftType.Pack);

    /// <summary>One gift of amount 1 for each pack entry, whatever its own amount.</summary>
    public static List<GiftData> CreateGiftsFromPacks(IEnumerable<IGenericRewardData> items) =>
        [.. items.OfType<GenericRewardPackData>().Select(_ => new GiftData(1, 0, GiftType.Pack))];

    /// <summary>
    /// The gift's type is set to 0, whereas CreateGiftDataFromGenericReward carries the RewardType
    /// over.
    /// </summary>
    public static DynamicCurrencyGiftData GetDynamicGiftData(GenericDynamicCurrencyReward currency) =>
        new(currency.Amount, 0, GiftType.DynamicCurrency, currency.Name!);

    /// <summary>Appends what the chest holds, inner chests included.</summary>
    public static List<GiftData> GetGiftsFromChest(GenericRewardChestData chest, List<GiftData>? gifts = null)
    {
        // The contents are converted in full before the caller's list is touched, so an item that
        // throws leaves that list as it was.
        List<GiftData> contents = [.. GetAggregateRewards(chest.RewardItems).Select(item => item switch
        {
            GenericRewardCardData card => new GiftData(card.Amount, 0, GiftType.Card),
            GenericRewardPackData pack => GetGiftFromPack(pack),
            GenericRewardData plain => CreateGiftDataFromGenericReward(plain),
            _ => throw new InvalidOperationException($"The chest '{chest.Name}' holds an item of type '{item?.Type}', which is no gift."),
        })];
        // With a list passed in, the result is that same list, with whatever it held before;
        // without one it is a new list.
        gifts?.AddRange(contents);
        return gifts ?? contents;
    }

    /// <summary>Merged, in the order: legacy chests, plain items, chests, packs.</summary>
    public static List<GiftData> GetAggregatedGiftsFromGenericRewards(GenericRewardsData bundle) =>
        AggregateRewards([.. GetNonAggregatedGiftsFromGenericRewards(bundle), .. CreateGiftsFromPacks(bundle.Rewards)]);

    /// <summary>In the order: legacy chests, plain items, chests. Packs outside a chest are left out.</summary>
    public static List<GiftData> GetNonAggregatedGiftsFromGenericRewards(GenericRewardsData bundle) =>
        [.. bundle.Rewards.OrderBy(item => item switch { LegacyChestRewardData => 0, GenericRewardData => 1, _ => 2 }).SelectMany(GiftsOf)];

    /// <summary>
    /// Keeps the bundle's own order by turning each pack into its gift in place, where the
    /// unordered variant puts packs last.
    /// </summary>
    public static List<GiftData> GetOrderedAggregatedGiftsFromGenericRewards(GenericRewardsData bundle) =>
        AggregateRewards(bundle.Rewards.SelectMany(item => item is GenericRewardPackData ? CreateGiftsFromPacks([item]) : GiftsOf(item)));

    /// <summary>Packs outside a chest are left out.</summary>
    public static List<GiftData> GetOrderedNonAggregatedGiftsFromGenericRewards(GenericRewardsData bundle) => [.. bundle.Rewards.SelectMany(GiftsOf)];

    /// <summary>
    /// Coins inside chests count too. Find reads only the first coin gift, so the result relies on
    /// the merge before it. A null bundle, an empty one or one without coins gives 0.
    /// </summary>
    public static int GetCoinsAmount(GenericRewardsData? bundle) => bundle?.Rewards is { Count: > 0 }
        ? GetAggregatedGiftsFromGenericRewards(bundle).Find(gift => gift.giftType == GiftType.Coin)?.amount ?? 0
        : 0;

    /// <summary>Unlike an item's own copy, this keeps a range, drops a plain item's name and shares a chest's contents.</summary>
    public static GenericRewardsData DeepCopy(GenericRewardsData bundle) => new([.. bundle.Rewards.Select(item => item switch
    {
        GenericRewardConfigData configured => CopyWithRange(configured),
        GenericRewardData plain => new GenericRewardData(plain.Type, plain.RewardType, plain.SubType, plain.Amount),
        GenericRewardChestData chest => new GenericRewardChestData(chest.Type, chest.Name, chest.RewardItems),
        GenericRewardPackData pack => pack.DeepCopy(),
        LegacyChestRewardData chest => new LegacyChestRewardData(chest.Items, chest.ChestType),
        _ => throw new InvalidOperationException("Unsupported reward tried to Deep copy!"),
    })]);

    /// <summary>
    /// A legacy chest's items are converted one by one, while a newer chest's contents come merged.
    /// Types not listed, packs among them, yield nothing instead of throwing, so a caller that
    /// wants packs must add them itself.
    /// </summary>
    private static List<GiftData> GiftsOf(IGenericRewardData item) => item switch
    {
        LegacyChestRewardData chest => CreateGiftDataListFromGenericRewardsList(chest.Items),
        GenericRewardData plain => [CreateGiftDataFromGenericReward(plain)],
        GenericRewardChestData chest => GetGiftsFromChest(chest),
        _ => [],
    };

    /// <summary>
    /// Accepts plain items as well: with no Min and Max to carry over, they go through their own
    /// copy. DeepCopy sends only configured items here.
    /// </summary>
    private static GenericRewardData CopyWithRange(GenericRewardData item) => item is GenericRewardConfigData configured
        ? new GenericRewardConfigData(item.Type, item.Name, item.RewardType, item.SubType, item.Amount, configured.Min, configured.Max)
        : (GenericRewardData)item.DeepCopy();
}

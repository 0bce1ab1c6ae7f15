using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

// Merging and picking. Amounts are only ever added to copies.
public static partial class RewardsUtil
{
    /// <summary>Like items become one; chests stay as they are.</summary>
    public static List<IGenericRewardData> AggregateRewards(IEnumerable<IGenericRewardData> items)
    {
        List<IGenericRewardData> merged = [];
        foreach (var item in items)
        {
            if (item.Type == RewardTypes.Chest)
                merged.Add(item);
            else
                MergeInto(merged, item);
        }

        return merged;
    }

    /// <summary>Items with the same two numbers become one, whatever their names.</summary>
    public static List<GenericRewardData> AggregateRewards(List<GenericRewardData> items) =>
    [
        .. items.GroupBy(item => (item.RewardType, item.SubType)).Select(alike =>
        {
            var merged = CopyWithRange(alike.First());
            merged.Amount = alike.Sum(item => item.Amount);
            return merged;
        }),
    ];

    /// <summary>Gifts of one sort become one; event currencies are told apart by name.</summary>
    public static List<GiftData> AggregateRewards(IEnumerable<GiftData> gifts) =>
    [
        .. gifts
            .GroupBy(gift => (gift.type, gift.giftType, Currency: gift.giftType == GiftType.DynamicCurrency ? ((DynamicCurrencyGiftData)gift).currencyName : null))
            .Select(alike =>
            {
                var merged = new GiftData(alike.Sum(gift => gift.amount), alike.Key.type, alike.Key.giftType);
                return merged.giftType == GiftType.DynamicCurrency ? new DynamicCurrencyGiftData(merged, alike.Key.Currency!) : merged;
            }),
    ];

    /// <summary>Empties the chests, then merges like items.</summary>
    public static List<IGenericRewardData> GetCollectablesAggregatedRewards(IEnumerable<IGenericRewardData> items)
    {
        List<IGenericRewardData> merged = [];
        foreach (var item in GetAggregateRewards(items))
            MergeInto(merged, item);
        return merged;
    }

    /// <summary>Packs of one name become one, where the first of them stood; all else stays in place.</summary>
    public static List<IGenericRewardData> AggregateByType(IReadOnlyCollection<IGenericRewardData> items)
    {
        var packs = AggregateRewards(GetRewardsToAggregate(items));
        List<IGenericRewardData> result = [];
        foreach (var item in items)
        {
            if (item is not GenericRewardPackData)
            {
                result.Add(item);
            }
            else if (packs.Find(pack => pack.Compare(item)) is { } merged)
            {
                packs.Remove(merged);
                result.Add(merged);
            }
        }

        return result;
    }

    public static List<IGenericRewardData> GetRewardsToAggregate(IEnumerable<IGenericRewardData> items) => [.. GetPackRewards(items)];

    public static List<GenericRewardPackData> AggregatePacks(IEnumerable<IGenericRewardData>? packs) =>
    [
        .. (packs ?? []).GroupBy(pack => (pack.Name, pack.Type))
            .Select(alike => new GenericRewardPackData(alike.Key.Type, alike.Key.Name, alike.Sum(pack => pack.Amount))),
    ];

    /// <summary>Puts its contents in the place of each chest. Nothing is merged or copied.</summary>
    public static List<IGenericRewardData> GetAggregateRewards(IEnumerable<IGenericRewardData> items) =>
        [.. items.SelectMany(item => item is GenericRewardChestData chest ? GetAggregateRewards(chest.RewardItems) : [item])];

    /// <summary>The packs; with <paramref name="aggregate"/> also those inside chests.</summary>
    public static List<IGenericRewardData> GetImmediatePlayableRewards(IEnumerable<IGenericRewardData> items, bool aggregate) =>
        GetRewardsToAggregate(aggregate ? GetAggregateRewards(items) : items);

    public static List<GenericRewardPackData> GetPackRewards(IEnumerable<IGenericRewardData> items) => [.. items.OfType<GenericRewardPackData>()];

    public static List<GenericDynamicCurrencyReward> GetDynamicCurrencyRewards(IEnumerable<IGenericRewardData> items) =>
        [.. items.OfType<GenericDynamicCurrencyReward>()];

    public static List<GenericRewardChestData> GetChestsRewards(IEnumerable<IGenericRewardData> items) => [.. items.OfType<GenericRewardChestData>()];

    public static List<IGenericRewardData> ExtractGenericRewardData(IEnumerable<GenericRewardsData?> bundles) =>
        [.. bundles.SelectMany(bundle => bundle?.Rewards ?? [])];

    /// <summary>Leaves out cards and named currencies.</summary>
    public static List<IGenericRewardData> GetGenericRewardsFromCollectedRewards(IEnumerable<ICollectedGenericRewardData> collected) =>
        [.. collected.Where(item => item is GenericRewardPackData or GenericRewardData or CollectedGenericRewardChestData).Cast<IGenericRewardData>()];

    public static bool IsDynamicCurrencyReward(IGenericRewardData item) => item.Type == RewardTypes.Dynamic;

    public static bool IsDynamicCurrencyReward(GenericRewardsData bundle) => bundle.Rewards.Exists(IsDynamicCurrencyReward);

    private static void MergeInto(List<IGenericRewardData> merged, IGenericRewardData item)
    {
        if (merged.Find(entry => entry.Compare(item)) is { } alike)
            alike.Amount += item.Amount;
        else
            merged.Add(item.DeepCopy());
    }
}

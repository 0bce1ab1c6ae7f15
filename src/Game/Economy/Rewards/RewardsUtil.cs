using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Turns rewards from one form into another.</summary>
public static class RewardsUtil
{
    public static GenericRewardData CreateGenericRewardFromGiftData(GiftData gift) => gift.giftType == GiftType.DynamicCurrency
        ? new("dynamic", ((DynamicCurrencyGiftData)gift).currencyName, gift.type, (int)gift.giftType, gift.amount)
        : new("basic", null, gift.type, (int)gift.giftType, gift.amount);

    public static IReadOnlyList<GenericRewardData> CreateGenericRewardsListFromGiftsList(IEnumerable<GiftData> gifts) =>
        gifts.Select(CreateGenericRewardFromGiftData).ToList();

    /// <summary>Tells a report how much of what the gifts bring.</summary>
    public static void AddAllRewardParams(Dictionary<string, object?> parameters, IReadOnlyCollection<GiftData> gifts)
    {
        parameters["reward_coins"] = Total(GiftType.Coin);
        parameters["reward_unlimited_life"] = Total(GiftType.LimitlessLife);
        parameters["reward_lotus"] = 0;
        parameters["reward_multiplier_2"] = Total(GiftType.MultiplierBy2);
        parameters["reward_life"] = Total(GiftType.Life);
        parameters["reward_vanity_token"] = Total(GiftType.VanityTokenCurrency);
        parameters["reward_hammer"] = Total(GiftType.Hammer);
        foreach (var currency in gifts.OfType<DynamicCurrencyGiftData>().GroupBy(gift => gift.currencyName))
            parameters["reward_" + currency.Key] = currency.Sum(gift => gift.amount);

        int Total(GiftType kind) => gifts.Where(gift => gift.giftType == kind).Sum(gift => gift.amount);
    }
}

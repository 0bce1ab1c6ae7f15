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
}

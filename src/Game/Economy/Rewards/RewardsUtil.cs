using System.Globalization;
using System.Security.Cryptography;
using System.Text;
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

    public static AllRewards GetCalculatedRewards(IReadOnlyCollection<GiftData>? gifts) => new(gifts ?? []);

    /// <summary>Tells a report how much of what the gifts bring.</summary>
    public static void AddAllRewardParams(IDictionary<string, object?> parameters, IReadOnlyCollection<GiftData> gifts)
    {
        var rewards = GetCalculatedRewards(gifts);
        parameters["reward_coins"] = rewards.Coins;
        parameters["reward_unlimited_life"] = rewards.UnlimitedLife;
        parameters["reward_lotus"] = rewards.Lotus;
        parameters["reward_multiplier_2"] = rewards.MultiplierByTwo;
        parameters["reward_life"] = rewards.Life;
        parameters["reward_vanity_token"] = rewards.VanityTokens;
        parameters["reward_hammer"] = rewards.Hammers;
        foreach (var (currency, total) in rewards.DynamicCurrencies ?? [])
            parameters["reward_" + currency] = total;
    }

    /// <summary>Replaces the coins, as text.</summary>
    public static void SetCoinsRewardParam(IDictionary<string, object?> parameters, int coins) =>
        parameters["reward_coins"] = coins.ToString(CultureInfo.InvariantCulture);

    /// <summary>A short name that is the same for the same rewards. It protects nothing.</summary>
    public static string GetRewardId(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}

using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

// What reports say about a reward.
public static partial class RewardsUtil
{
    public static AllRewards GetCalculatedRewards(IEnumerable<GiftData>? gifts) => new([.. gifts ?? []]);

    /// <summary>Tells a report how much of what the gifts bring.</summary>
    public static void AddAllRewardParams(IDictionary<string, object?> parameters, IEnumerable<GiftData>? gifts) =>
        AddAllRewardParams(parameters, GetCalculatedRewards(gifts));

    public static void AddAllRewardParams(IDictionary<string, object?> parameters, AllRewards rewards)
    {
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

    /// <summary>Adds the first chest's name, the totals, and "reward_items": the totals again with <paramref name="allRewards"/>, else the items.</summary>
    public static void AddRewardsAnalytics(IDictionary<string, object?>? parameters, GenericRewardsData? bundle, bool allRewards)
    {
        if (parameters == null || bundle?.Rewards is not { Count: > 0 } || GetAggregatedGiftsFromGenericRewards(bundle) is not { Count: > 0 } gifts)
            return;

        if (GetChestsRewards(bundle.Rewards) is [var chest, ..])
            parameters.TryAdd("reward_chest", chest.Name);

        var totals = GetCalculatedRewards(gifts);
        AddAllRewardParams(parameters, totals);
        parameters["reward_items"] = allRewards ? Json.Write(totals) : Json.Write(new { bundle.Rewards });
    }

    public static int ConvertMinuteBasedRewardsToSeconds(int minutes) => minutes * 60;

    /// <summary>A short name that is the same for the same rewards. It protects nothing.</summary>
    public static string GetRewardId(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}

/*
 * Reads the rewards of a resource capability from their JSON, and turns a reward into a short
 * amount text. The kind of reward chooses the path: a configured reward may show a range, a pack
 * shows one amount, and the rest, null included, give an empty text. SetFormatter settles the
 * number format and the prefix together, and the amount methods join the two.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View;

/// <summary>What the items of a board are worth, as rewards and as text.</summary>
public static class MergeGameEngineViewUtils
{
    /// <summary>None for an item that pays nothing.</summary>
    public static GenericRewardsData? ToGenericRewardsData(ResourceCapability resourceCapability) =>
        JsonConvert.DeserializeObject<GenericRewardsData>(resourceCapability.Rewards?.ToString(Formatting.None) ?? "null", new GenericRewardsJsonConverter());

    /// <summary>The amount of one reward, such as "x3", "2-5" or "1h"; empty for rewards that have none to show.</summary>
    public static string GetText(IGenericRewardData? rewardData, string? prefix) => GetLocalizedAmount(rewardData, prefix);

    public static string GetLocalizedAmount(IGenericRewardData? rewardData, string? prefix)
    {
        switch (rewardData)
        {
            case GenericRewardConfigData configured:
                // The formatter comes first because the same call decides the prefix, which is
                // empty for durations and coins even if the caller has passed one.
                var formatter = SetFormatter((GiftType)configured.SubType, prefix, out var formattedPrefix);
                // The returned flag isn't needed here: when there is nothing to show, the amount
                // is already the empty text.
                TryGenerateRangedAmountText(configured, formatter, formattedPrefix, out var amount);
                return amount;
            case GenericRewardPackData pack:
                return GenerateNonRangedAmountText(pack, SetFormatter(GiftType.Pack, prefix, out var packPrefix), packPrefix);
            default:
                return "";
        }
    }

    /// <summary>Durations and coins stand without a prefix.</summary>
    public static IFormatter<int> SetFormatter(GiftType giftType, string? prefix, out string formattedPrefix)
    {
        // Stands for each case but the last, which alone puts a prefix here.
        formattedPrefix = "";
        switch (giftType)
        {
            case GiftType.LimitlessLife or GiftType.MultiplierBy2:
                return new DurationFormatter(Localization);
            case GiftType.PreBoosterTime or GiftType.LimitedBooster or GiftType.NewLimitedPrebooster:
                return new DurationFormatterFromMinute(Localization);
            case GiftType.Coin:
                return new CoinFormatter();
            default:
                // Null and empty prefixes both become "x", so an amount of 3 reads "x3"; a
                // caller's "+" would make it "+3".
                formattedPrefix = string.IsNullOrEmpty(prefix) ? "x" : prefix;
                return new StringFormatter();
        }
    }

    /// <summary>A range without a prefix, or else the amount; false when there is neither.</summary>
    public static bool TryGenerateRangedAmountText(GenericRewardConfigData rewardConfigData, IFormatter<int> amountFormatter, string prefix, out string amount)
    {
        // The range is tried first: Min 2 and Max 5 give "2-5", whatever Amount says. With Min 5
        // and Max 5, or with Max 0, the first arm doesn't match and Amount is shown with its
        // prefix, unless it is 0.
        amount = rewardConfigData switch
        {
            { Max: > 0 } reward when reward.Min < reward.Max => $"{amountFormatter.Format(reward.Min)}-{amountFormatter.Format(reward.Max)}",
            { Amount: not 0 } => GenerateNonRangedAmountText(rewardConfigData, amountFormatter, prefix),
            _ => "",
        };
        return amount != "";
    }

    public static string GenerateNonRangedAmountText(IGenericRewardData rewardData, IFormatter<int> amountFormatter, string prefix) =>
        prefix + amountFormatter.Format(rewardData.Amount);

    /// <summary>
    /// Resolved anew at each read, which happens only for the two duration formatters; coins and
    /// plain counts need no localization.
    /// </summary>
    private static ILocalizationService Localization => QiroApplication.RootContainer.Resolve<ILocalizationService>();
}

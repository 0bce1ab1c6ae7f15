/*
 * Gives a gift its names for reports and its worth in coins. Both methods switch on giftType,
 * which also decides the enumeration that the bare number in type is cast to.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

/// <summary>What a gift is called in reports, and what it is worth.</summary>
public static class GiftUtil
{
    private static IPriceService Prices => QiroApplication.RootContainer.Resolve<IPriceService>();

    public static string ConvertGiftDataToAnalyticsTypeString(GiftData giftData, out string groupType)
    {
        groupType = $"{giftData.giftType}";
        return giftData.giftType switch
        {
            GiftType.Booster => $"{(BoosterType)giftData.type}",
            GiftType.LimitlessLife => "UnlimitedLife",
            GiftType.LimitedBooster => $"{(LimitedBoosterType)giftData.type}",
            GiftType.NewPrebooster => $"{(PreBoosterKind)giftData.type}",
            GiftType.NewLimitedPrebooster => $"LimitedTime{(PreBoosterKind)giftData.type}",
            _ => groupType,
        };
    }

    /// <summary>
    /// The switch binds tighter than the multiplication, so it yields the price of one unit. With a
    /// refill price of 900 and at most 7 lives, one life counts 128 and three count 384.
    /// </summary>
    public static int GetValueOfGiftInCoin(GiftData giftData) => giftData.amount * giftData.giftType switch
    {
        GiftType.Booster when Enum.IsDefined((BoosterType)giftData.type) => Prices.GetBoosterPrice((BoosterType)giftData.type),
        GiftType.Life when LifeSystemData.MaxLifeCount > 0 => Prices.GetRefillPrice() / LifeSystemData.MaxLifeCount,
        GiftType.Coin => 1,
        _ => 0,
    };
}

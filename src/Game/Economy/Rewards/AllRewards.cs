using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>Gifts summed up by kind, under the names that reports know them by. Free use of a helper is counted in seconds.</summary>
public sealed class AllRewards(IReadOnlyCollection<GiftData> gifts)
{
    public int SuperUndo => Total(GiftType.Booster, 0);

    public int Undo => Total(GiftType.Booster, 2);

    public int Coins => Total(GiftType.Coin);

    public int Shuffle => Total(GiftType.Booster, 1);

    public int Magnet => Total(GiftType.Booster, 4);

    public int UnlimitedLife => Total(GiftType.LimitlessLife);

    public int Life => Total(GiftType.Life);

    public int MultiplierByTwo => Total(GiftType.MultiplierBy2);

    /// <summary>No gift holds any.</summary>
    public int Lotus { get; }

    public int LimitedSuperUndo => Seconds(GiftType.LimitedBooster, 0);

    public int LimitedShuffle => Seconds(GiftType.LimitedBooster, 1);

    public int LimitedUndo => Seconds(GiftType.LimitedBooster, 2);

    public int LimitedMagnet => Seconds(GiftType.LimitedBooster, 4);

    public int PlanePrebooster => Total(GiftType.NewPrebooster, 1);

    public int SpringPrebooster => Total(GiftType.NewPrebooster, 2);

    public int ExtraSlotPrebooster => Total(GiftType.NewPrebooster, 3);

    public int LimitedPlanePrebooster => Seconds(GiftType.NewLimitedPrebooster, 1);

    public int LimitedSpringPrebooster => Seconds(GiftType.NewLimitedPrebooster, 2);

    public int LimitedExtraSlotPrebooster => Seconds(GiftType.NewLimitedPrebooster, 3);

    public int VanityTokens => Total(GiftType.VanityTokenCurrency);

    public int Hammers => Total(GiftType.Hammer);

    public int Card => Total(GiftType.Card);

    public int Pack => Total(GiftType.Pack);

    /// <summary>By name; null when there is none.</summary>
    public Dictionary<string, int>? DynamicCurrencies => gifts.OfType<DynamicCurrencyGiftData>()
        .Where(gift => gift.currencyName != null)
        .GroupBy(gift => gift.currencyName)
        .ToDictionary(currency => currency.Key, currency => currency.Sum(gift => gift.amount)) is { Count: > 0 } totals ? totals : null;

    private int Total(GiftType kind, int? type = null) =>
        gifts.Where(gift => gift.giftType == kind && (type == null || gift.type == type)).Sum(gift => gift.amount);

    private int Seconds(GiftType kind, int type) => RewardsUtil.ConvertMinuteBasedRewardsToSeconds(Total(kind, type));
}

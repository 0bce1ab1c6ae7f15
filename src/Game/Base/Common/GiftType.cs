namespace Oravine.Game.Base.Common;

/// <summary>What a gift grants. <see cref="GiftUnits"/> says what its amount counts.</summary>
public enum GiftType
{
    /// <summary>Boosters of the gift's <see cref="BoosterType"/>.</summary>
    Booster = 0,
    TileType = 1,

    /// <summary>Unlimited lives.</summary>
    LimitlessLife = 2,
    Life = 3,
    Coin = 4,
    Theme = 6,
    GiftBox = 7,
    PreBooster = 8,
    PreBoosterTime = 9,

    /// <summary>Double rewards.</summary>
    MultiplierBy2 = 10,

    /// <summary>Unlimited use of the gift's <see cref="BoosterType"/>.</summary>
    LimitedBooster = 11,

    /// <summary>Pre-boosters of the gift's <see cref="PreBoosterKind"/>.</summary>
    NewPrebooster = 12,

    /// <summary>Unlimited use of the gift's <see cref="PreBoosterKind"/>.</summary>
    NewLimitedPrebooster = 13,
    VanityTokenCurrency = 14,
    Ticket = 15,
    Card = 16,
    Pack = 17,
    Hammer = 18,

    /// <summary>Units of the event currency that a <see cref="DynamicCurrencyGiftData"/> names.</summary>
    DynamicCurrency = 19,
}

/// <summary>What a gift's amount counts.</summary>
public enum GiftUnit { Pieces, Coins, Seconds, Minutes }

public static class GiftUnits
{
    public static GiftUnit Unit(this GiftType giftType) => giftType switch
    {
        GiftType.Coin => GiftUnit.Coins,
        GiftType.LimitlessLife or GiftType.PreBoosterTime or GiftType.MultiplierBy2 => GiftUnit.Seconds,
        GiftType.LimitedBooster or GiftType.NewLimitedPrebooster => GiftUnit.Minutes,
        _ => GiftUnit.Pieces,
    };

    public static bool IsTime(this GiftType giftType) => giftType.Unit() is GiftUnit.Seconds or GiftUnit.Minutes;
}

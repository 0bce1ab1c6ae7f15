namespace Oravine.Game.Base.Common;

/// <summary>What a gift grants; the comments say what its amount counts.</summary>
public enum GiftType
{
    /// <summary>Boosters of the gift's <see cref="BoosterType"/>.</summary>
    Booster = 0,
    TileType = 1,

    /// <summary>Seconds of unlimited lives.</summary>
    LimitlessLife = 2,
    Life = 3,
    Coin = 4,
    Theme = 6,
    GiftBox = 7,
    PreBooster = 8,
    PreBoosterTime = 9,

    /// <summary>Seconds of double rewards.</summary>
    MultiplierBy2 = 10,

    /// <summary>Minutes of unlimited use of the gift's <see cref="BoosterType"/>.</summary>
    LimitedBooster = 11,

    /// <summary>Pre-boosters of the gift's <see cref="PreBoosterKind"/>.</summary>
    NewPrebooster = 12,

    /// <summary>Minutes of unlimited use of the gift's <see cref="PreBoosterKind"/>.</summary>
    NewLimitedPrebooster = 13,
    VanityTokenCurrency = 14,
    Ticket = 15,
    Card = 16,
    Pack = 17,
    Hammer = 18,

    /// <summary>Units of the event currency that a <see cref="DynamicCurrencyGiftData"/> names.</summary>
    DynamicCurrency = 19,
}

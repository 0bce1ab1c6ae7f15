using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Economy.Rewards;

/// <summary>How gifts are pictured and counted wherever the player gets some.</summary>
public static class GiftLook
{
    private static readonly SecondsToWatchFormatHandler Durations = new();

    public static string IconOf(GiftData gift) => gift switch
    {
        { giftType: GiftType.Coin } => "icons/coin",
        { giftType: GiftType.Life } => "icons/heart",
        { giftType: GiftType.LimitlessLife } => "icons/life-infinite",
        { giftType: GiftType.Ticket } => "icons/ticket",
        { giftType: GiftType.MultiplierBy2 } => "icons/double",
        { giftType: GiftType.Pack or GiftType.Card } => "icons/card-pack",
        { giftType: GiftType.Booster or GiftType.LimitedBooster } => (BoosterType)gift.type switch
        {
            BoosterType.Merger => "icons/magnet",
            BoosterType.Claw => "icons/claw",
            BoosterType.Propeller => "icons/propeller",
            _ => "icons/add-slot",
        },
        { giftType: GiftType.NewPrebooster or GiftType.NewLimitedPrebooster } => (PreBoosterKind)gift.type switch
        {
            PreBoosterKind.Bomb => "icons/firework",
            PreBoosterKind.Joker => "icons/joker",
            _ => "icons/skateboard",
        },
        _ => "icons/gift",
    };

    /// <summary>A number, or the time for which the gift lasts.</summary>
    public static string AmountOf(GiftData gift) => gift.giftType switch
    {
        GiftType.LimitlessLife or GiftType.MultiplierBy2 => Durations.Format(gift.amount),
        GiftType.LimitedBooster or GiftType.NewLimitedPrebooster or GiftType.PreBoosterTime => Durations.Format(gift.amount * 60),
        _ => $"+{Localisation.Number(gift.amount)}",
    };
}

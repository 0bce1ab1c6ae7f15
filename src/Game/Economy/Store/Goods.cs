using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Economy.Store;

/// <summary>Shows what is in a product: its goods side by side, each with its number below.</summary>
internal static class Goods
{
    private const int SecondsInDay = 86400;

    public static Row Show(IEnumerable<GiftData> goods, float size, float textSize) => new(8, "Goods") { Content = [.. goods.Select(gift => Show(gift, size, textSize))] };

    private static Column Show(GiftData gift, float size, float textSize) => new()
    {
        Content =
        [
            new Picture(GiftLook.IconOf(gift)) { Size = new(size), Shadow = 4 },
            new Label(AmountOf(gift)) { Size = new(size + 4, textSize * 1.2f), Style = Lettering.OneLine(textSize, FontWeight.Black), Color = Palette.Plum },
        ],
    };

    private static string AmountOf(GiftData gift) => gift switch
    {
        { giftType: GiftType.Booster } => $"x{gift.amount}",
        { giftType: GiftType.LimitlessLife } when gift.amount % SecondsInDay == 0 => $"{gift.amount / SecondsInDay}{Text.Of("DAY_SHORT")}",
        { giftType: GiftType.LimitlessLife } => GiftLook.Seconds(gift.amount),
        { giftType: GiftType.Coin } => Localisation.Number(gift.amount),
        _ => GiftLook.AmountOf(gift),
    };
}

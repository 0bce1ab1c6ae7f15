using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Economy.Rewards;

/// <summary>One gain, as it is reported.</summary>
/// <param name="GroupType">The name of the gift's kind.</param>
/// <param name="GiftTypeString">What exactly it is, such as the booster's name.</param>
public sealed record InventoryUpdateRequest(
    GiftData? GiftData, string GroupType, string GiftTypeString, int Amount, InventoryUpdatePayload Payload, int ValueInCoins)
{
    public static InventoryUpdateRequest Create(GiftData gift, InventoryUpdatePayload payload, IPriceService prices) =>
        new(gift, $"{gift.giftType}", NameOf(gift), gift.amount, payload, CoinsForOne(gift, prices) * gift.amount);

    private static string NameOf(GiftData gift) => gift.giftType switch
    {
        GiftType.Booster => $"{(BoosterType)gift.type}",
        GiftType.LimitlessLife => "UnlimitedLife",
        GiftType.LimitedBooster => $"{(LimitedBoosterType)gift.type}",
        GiftType.NewPrebooster => $"{(PreBoosterKind)gift.type}",
        GiftType.NewLimitedPrebooster => $"LimitedTime{(PreBoosterKind)gift.type}",
        _ => $"{gift.giftType}",
    };

    private static int CoinsForOne(GiftData gift, IPriceService prices) => gift.giftType switch
    {
        GiftType.Booster when Enum.IsDefined((BoosterType)gift.type) => prices.GetBoosterPrice((BoosterType)gift.type),
        GiftType.Life => prices.GetRefillPrice() / Math.Max(1, LifeSystemData.MaxLifeCount),
        GiftType.Coin => 1,
        _ => 0,
    };
}

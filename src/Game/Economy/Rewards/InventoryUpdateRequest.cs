using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>One gain, as it is reported.</summary>
/// <param name="GroupType">The name of the gift's kind.</param>
/// <param name="GiftTypeString">What exactly it is, such as the booster's name.</param>
public sealed record InventoryUpdateRequest(
    GiftData? GiftData, string GroupType, string GiftTypeString, int Amount, InventoryUpdatePayload Payload, int ValueInCoins)
{
    public static InventoryUpdateRequest Create(GiftData giftData, InventoryUpdatePayload payload)
    {
        var name = GiftUtil.ConvertGiftDataToAnalyticsTypeString(giftData, out var groupType);
        return new(giftData, groupType, name, giftData.amount, payload, GiftUtil.GetValueOfGiftInCoin(giftData));
    }

    public static InventoryUpdateRequest Create(
        GiftData? giftData, string groupType, string giftType, int amount, InventoryUpdatePayload payload, int valueInCoins) =>
        new(giftData, groupType, giftType, amount, payload, valueInCoins);
}

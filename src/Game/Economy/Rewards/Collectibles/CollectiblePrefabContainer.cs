using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>Makes what flies for each gift type.</summary>
public static class CollectiblePrefabContainer
{
    /// <summary>Null for gifts that reach no inventory by the way of a flight.</summary>
    public static Func<CollectibleController>? GetCollectiblePrefabByGiftType(GiftType giftType) => giftType switch
    {
        GiftType.Coin => () => new CoinCollectibleController(),
        GiftType.LimitlessLife => () => new LimitlessLifeCollectibleController(),
        GiftType.DynamicCurrency => () => new DynamicCurrencyCollectibleController(),
        GiftType.Booster or GiftType.LimitedBooster or GiftType.NewPrebooster or GiftType.NewLimitedPrebooster or GiftType.MultiplierBy2
            or GiftType.Life or GiftType.GiftBox or GiftType.TileType or GiftType.Hammer or GiftType.VanityTokenCurrency => () => new CollectibleController(),
        _ => null,
    };

    public static Func<AmountAnimation> GetAmountPrefab() => () => new AmountAnimation();
}

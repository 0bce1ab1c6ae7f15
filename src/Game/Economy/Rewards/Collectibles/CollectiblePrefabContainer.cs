using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>Makes what flies for each gift type.</summary>
public sealed class CollectiblePrefabContainer : PrefabContainer
{
    /// <summary>Null for gifts that reach no inventory by the way of a flight.</summary>
    public Func<CollectibleController>? GetCollectiblePrefabByGiftType(GiftType giftType) => giftType switch
    {
        GiftType.Coin => () => new CoinCollectibleController(),
        GiftType.LimitlessLife => () => new LimitlessLifeCollectibleController(),
        GiftType.DynamicCurrency => () => new DynamicCurrencyCollectibleController(),
        GiftType.Booster or GiftType.LimitedBooster or GiftType.NewPrebooster or GiftType.NewLimitedPrebooster or GiftType.MultiplierBy2
            or GiftType.Life or GiftType.GiftBox or GiftType.TileType or GiftType.Hammer or GiftType.VanityTokenCurrency => () => new CollectibleController(),
        _ => null,
    };

    /// <summary>The amount that rises from where something landed.</summary>
    public Func<AmountAnimation> AmountPrefab { get; } = () => new AmountAnimation();
}

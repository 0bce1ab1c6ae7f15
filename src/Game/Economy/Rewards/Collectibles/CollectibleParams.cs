using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>One flight: what it carries, from where and to where. It has its own copy of the gift.</summary>
public class CollectibleParams(GiftData giftData, bool showAmountText, bool useLocalSize)
{
    public readonly GiftData giftData = new(giftData);

    // In the world.
    public Vector3 screenPositionStart;
    public Vector3 screenPositionEnd;
    public float targetZPosition;

    /// <summary>The collectible is scaled to this width, unless it is to <see cref="useLocalSize"/>.</summary>
    public Vector2 targetWorldSize;

    /// <summary>The caller has set the positions and the size, so the manager leaves them alone.</summary>
    public bool positionsInitialized;

    /// <summary>Its place among the pieces of one gift, which start one after another.</summary>
    public int order;

    public bool showAmountText = showAmountText;
    public bool useLocalSize = useLocalSize;

    public CollectibleParams(CollectibleParams other) : this(other.giftData, other.showAmountText, other.useLocalSize)
    {
        (screenPositionStart, screenPositionEnd, targetZPosition) = (other.screenPositionStart, other.screenPositionEnd, other.targetZPosition);
        (targetWorldSize, positionsInitialized, order) = (other.targetWorldSize, other.positionsInitialized, other.order);
    }
}

/// <summary>The flight of an event's own currency.</summary>
public sealed class DynamicCurrencyCollectibleParams : CollectibleParams
{
    public readonly string currencyName;

    public DynamicCurrencyCollectibleParams(string currencyName, GiftData giftData, bool showAmountText, bool useLocalSize)
        : base(giftData, showAmountText, useLocalSize) => this.currencyName = currencyName;

    public DynamicCurrencyCollectibleParams(string currencyName, CollectibleParams other) : base(other) => this.currencyName = currencyName;
}

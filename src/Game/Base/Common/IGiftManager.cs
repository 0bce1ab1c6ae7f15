namespace Oravine.Game.Base.Common;

/// <summary>Grants gifts. A queued gift is the player's already, but shows only when it is claimed.</summary>
public interface IGiftManager
{
    void ClaimGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null);

    void QueueGiftData(GiftData giftData, InventoryUpdatePayload payload, string? productID = null, bool addToCollectibles = true);

    /// <summary>Reports the gift as earned without granting it.</summary>
    void ProcessInventoryUpdatePayload(GiftData giftData, InventoryUpdatePayload payload, string? currencyName = null);

    /// <summary>Lets all queued gifts fly to their places; ends when they have arrived.</summary>
    Task ClaimPendingGifts();

    /// <summary>Adds these gifts to those that fly.</summary>
    Task ClaimPendingGifts(IEnumerable<GiftData> gifts);

    /// <summary>Settles queued gifts without showing them.</summary>
    void ClaimPendingGiftsSilently(IEnumerable<GiftData> gifts);

    void ClaimLifeGift(int amount, InventoryUpdatePayload payload);
}

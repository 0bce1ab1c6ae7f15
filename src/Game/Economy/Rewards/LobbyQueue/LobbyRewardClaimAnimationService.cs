/*
 * Grants a won level's gifts through the gift manager and decides which animation shows them.
 * ClaimReward handles loose gifts, and ClaimChest sends a chest's gifts the same way when grouping
 * is on.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.Collectibles;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>Grants the gifts of a won level. With grouping on, their coins fly together with the level's own.</summary>
public sealed class LobbyRewardClaimAnimationService(IConfigDefaultsService configDefaultsService, IGiftManager giftManager, LobbyRewardQueue lobbyRewardQueue)
{
    private bool IsGrouping => configDefaultsService.GetToggle("level_success_reward_grouping", false);

    public void ClaimReward(IEnumerable<GiftData> giftDataList, InventoryUpdatePayload payload)
    {
        foreach (var gift in giftDataList)
        {
            var joinsQueue = IsGrouping && gift.giftType == GiftType.Coin;
            // This queues the animation alone; the grant is left to QueueGiftData below. There
            // addToCollectibles is false for the same coins, so they aren't handed to both
            // animations.
            if (joinsQueue)
                lobbyRewardQueue.AddToQueueOnlyAnimation(new CoinReward(gift.amount));
            giftManager.QueueGiftData(gift, payload, addToCollectibles: !joinsQueue);
        }
    }

    /// <summary>The chest opens when the lobby plays its chests.</summary>
    public void ClaimChest(List<GiftData> giftDataList, ChestType chestType, InventoryUpdatePayload payload)
    {
        if (!IsGrouping)
        {
            GiftManager.QueueChest(giftDataList, chestType, payload);
            return;
        }

        // Grants the gifts now, so the chest queued next is there to be opened and shown, not to
        // pay them again.
        ClaimReward(giftDataList, payload);
        CollectibleAnimationManager.Instance.collectibleChestManager.AddToChestQueue(giftDataList, chestType, shouldCollectableAnimPlay: false);
    }
}

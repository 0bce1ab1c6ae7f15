using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>How card packs become the player's.</summary>
public static class PackGrants
{
    /// <summary>Hands the packs to the album's queue, which keeps them until they are opened, and reports each.</summary>
    public static void QueuePacks(this IGiftManager giftManager, IReadOnlyList<GenericRewardPackData> packs, InventoryUpdatePayload payload)
    {
        if (packs.Count == 0)
            return;

        SignalBus.Get<AddPackToQueueSignal>().Invoke(packs, payload);
        foreach (var pack in packs)
        {
            payload.AddExtraInfo("pack_id", pack.Name);
            giftManager.QueueGiftData(RewardsUtil.GetGiftFromPack(pack), payload, addToCollectibles: false);
        }
    }
}

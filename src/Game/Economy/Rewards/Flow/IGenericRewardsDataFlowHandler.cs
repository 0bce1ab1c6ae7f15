using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>The one road for the rewards of features: they are granted at once, and presented when their turn comes.</summary>
public interface IGenericRewardsDataFlowHandler
{
    /// <summary>
    /// Chests or packs are being opened, or will be once the gifts before them have arrived, or what follows the gifts opens a window. No
    /// level should begin under them.
    /// </summary>
    bool IsOpening { get; }

    /// <summary>Grants them, chests' contents included; the counters move only with the presentation.</summary>
    /// <param name="clientRewardId">Nothing is granted when this id is recorded as claimed. The caller records it.</param>
    void QueueRewards(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload, string? clientRewardId = null);

    /// <summary>Presents what was queued, after the presentations that wait already. Ends when it is over, and never fails.</summary>
    Task PlayRewardsClaim(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload = null, bool claimChestSilently = false);

    /// <summary>Grants a reward that the backend holds before it returns, and ends with its presentation. The caller acknowledges it.</summary>
    Task ClaimAccumulatedRewards(GenericRewardsPayloadData rewardsPayload, InventoryUpdatePayload? inventoryUpdatePayload = null);

    /// <summary>Lets queued gifts fly now, without opening any chest or pack.</summary>
    Task ClaimQueuedRewardsImmediately(IEnumerable<IGenericRewardData> rewards);

    /// <summary>Grants them without any presentation.</summary>
    void ProcessClaimImmediateRewards(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload inventoryUpdatePayload);

    /// <summary>Announces rewards that the backend has credited already.</summary>
    void DispatchPreClaimedRewardsCollectionSignals(IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload);

    /// <summary>Cards and legacy chests are left out.</summary>
    (List<GiftData> Gifts, List<GenericRewardChestData> Chests, List<GenericRewardPackData> Packs) GetSeparatedRewardsByCategories(
        IEnumerable<IGenericRewardData> rewards);
}

/// <summary>For post-claim tasks, which would wait for themselves in the claim queue.</summary>
public interface IPostRewardsClaimDataFlowHandler
{
    /// <summary>Presents queued rewards now, past the queue.</summary>
    Task PlayRewardsClaimImmediately(
        IEnumerable<IGenericRewardData> rewards, InventoryUpdatePayload? inventoryUpdatePayload = null, bool claimChestSilently = false);
}

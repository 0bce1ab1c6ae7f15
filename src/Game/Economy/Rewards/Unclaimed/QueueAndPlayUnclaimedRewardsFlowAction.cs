using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>Grants unclaimed rewards together with the record of their id, and presents them.</summary>
public sealed class QueueAndPlayUnclaimedRewardsFlowAction(
    IReadOnlyList<UnclaimedRewardsDataModel> unclaimedRewardsData, string rewardId, long rewardTtl, UnclaimedRewardsEventData eventData,
    InventoryUpdatePayload? inventoryUpdatePayload, Action? onRewardsQueuedAction, bool claimSilently, bool rewardsPreClaimed) : GameAction(priority: 0)
{
    private readonly InventoryUpdatePayload _payload = inventoryUpdatePayload ?? InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.AccumulatedRewards);
    private IGenericRewardsDataFlowHandler _rewardsDataFlowHandler = null!;
    private IClaimableClientRewardsService _claimableClientRewardsService = null!;

    /// <summary>Those whose rewards were shown in the same pop-up. They are taken with this one, and opened together.</summary>
    public IReadOnlyList<QueueAndPlayUnclaimedRewardsFlowAction> Companions { get; set; } = [];

    [Inject]
    public void Construct(IGenericRewardsDataFlowHandler rewardsDataFlowHandler, IClaimableClientRewardsService claimableClientRewardsService) =>
        (_rewardsDataFlowHandler, _claimableClientRewardsService) = (rewardsDataFlowHandler, claimableClientRewardsService);

    // It never counts as running, so a cancel takes it out of its queue at once; the presentation goes on.
    public override void Run() => ClaimSafely().Forget(GenericRewardsDataFlowHandler.LogTag);

    private async Task ClaimSafely()
    {
        List<IGenericRewardData> taken = [];
        foreach (var claim in (IEnumerable<QueueAndPlayUnclaimedRewardsFlowAction>)[this, .. Companions.Where(companion => !companion.IsOver)])
            taken.AddRange(claim.Take());
        if (taken.Count > 0)
            await _rewardsDataFlowHandler.PlayRewardsClaim(taken, _payload);
        Complete();
    }

    /// <returns>What is to be shown.</returns>
    private IEnumerable<IGenericRewardData> Take()
    {
        try
        {
            // The same id may have been asked for twice before the first claim ran.
            return _claimableClientRewardsService.IsRewardAlreadyClaimed(rewardId) ? [] : Claim();
        }
        catch (Exception e)
        {
            Logger?.Error($"Error occurred while executing {nameof(QueueAndPlayUnclaimedRewardsFlowAction)}: {e}", GenericRewardsDataFlowHandler.LogTag);
            return [];
        }
    }

    private IEnumerable<IGenericRewardData> Claim()
    {
        _payload.AddExtraInfoStreaming(GenericRewardsDataFlowHandler.RewardIdKey, rewardId);
        var rewards = eventData.Filtered(RewardsUtil.ExtractGenericRewardData(unclaimedRewardsData.Select(model => model.GenericRewardsData)));
        if (rewardsPreClaimed)
            _rewardsDataFlowHandler.DispatchPreClaimedRewardsCollectionSignals(rewards, _payload);
        else
            Grant();

        Call(onRewardsQueuedAction, "telling of the rewards of");
        _claimableClientRewardsService.AddClaimedReward(rewardId, rewardTtl, "unclaimed_rewards");
        return claimSilently ? [] : rewards;
    }

    private void Grant()
    {
        foreach (var model in unclaimedRewardsData)
        {
            _payload.ExtraInfoStreaming.Merge(model.AnalyticsPayload);
            var rewards = eventData.Filtered(model.GenericRewardsData?.Rewards ?? []);
            if (claimSilently)
                _rewardsDataFlowHandler.ProcessClaimImmediateRewards(rewards, _payload);
            else
                _rewardsDataFlowHandler.QueueRewards(rewards, _payload, rewardId);
        }
    }
}

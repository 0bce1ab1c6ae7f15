/*
 * Claims a set of rewards under one id. Run starts ClaimSafely without waiting; unless the id is
 * claimed already, Claim grants the rewards or announces pre-claimed ones, tells the caller,
 * records the id and finally plays the presentation. Both services must be injected before Run.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>Grants unclaimed rewards together with the record of their id, and presents them.</summary>
public sealed class QueueAndPlayUnclaimedRewardsFlowAction(
    IReadOnlyList<UnclaimedRewardsDataModel> unclaimedRewardsData, string rewardId, long rewardTtl, UnclaimedRewardsEventData eventData,
    InventoryUpdatePayload? inventoryUpdatePayload, Action? onRewardsQueuedAction, bool claimSilently, bool rewardsPreClaimed) : GameAction(priority: 0)
{
    /// <summary>
    /// A payload passed in is changed by the claim: it gains the reward id and, when Grant runs,
    /// the analytics of the models.
    /// </summary>
    private readonly InventoryUpdatePayload _payload = inventoryUpdatePayload ?? InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.AccumulatedRewards);
    private IGenericRewardsDataFlowHandler _rewardsDataFlowHandler = null!;
    private IClaimableClientRewardsService _claimableClientRewardsService = null!;

    [Inject]
    public void Construct(IGenericRewardsDataFlowHandler rewardsDataFlowHandler, IClaimableClientRewardsService claimableClientRewardsService) =>
        (_rewardsDataFlowHandler, _claimableClientRewardsService) = (rewardsDataFlowHandler, claimableClientRewardsService);

    // It never counts as running, so a cancel takes it out of its queue at once; the presentation goes on.
    public override void Run() => ClaimSafely().Forget(GenericRewardsDataFlowHandler.LogTag);

    private async Task ClaimSafely()
    {
        try
        {
            // The same id may have been asked for twice before the first claim ran.
            if (!_claimableClientRewardsService.IsRewardAlreadyClaimed(rewardId))
                await Claim();
        }
        catch (Exception e)
        {
            Logger?.Error($"Error occurred while executing {nameof(QueueAndPlayUnclaimedRewardsFlowAction)}: {e}", GenericRewardsDataFlowHandler.LogTag);
        }

        // Reached after a claim, a skipped id and a caught failure alike, so the action does not
        // stay open.
        Complete();
    }

    private async Task Claim()
    {
        _payload.AddExtraInfoStreaming(GenericRewardsDataFlowHandler.RewardIdKey, rewardId);
        // This joint list serves the signals and the presentation. Grant filters model by model
        // instead, because each model brings its own analytics.
        var rewards = eventData.Filtered(RewardsUtil.ExtractGenericRewardData(unclaimedRewardsData.Select(model => model.GenericRewardsData)));
        if (rewardsPreClaimed)
            _rewardsDataFlowHandler.DispatchPreClaimedRewardsCollectionSignals(rewards, _payload);
        else
            Grant();

        Call(onRewardsQueuedAction, "telling of the rewards of");
        // Recorded after the grant, so a grant that throws leaves the id unclaimed, and before the
        // presentation, so a failure there cannot lead to a second payment.
        _claimableClientRewardsService.AddClaimedReward(rewardId, rewardTtl, "unclaimed_rewards");
        if (!claimSilently)
            await _rewardsDataFlowHandler.PlayRewardsClaim(rewards, _payload);
    }

    private void Grant()
    {
        foreach (var model in unclaimedRewardsData)
        {
            // Must come before the model's rewards are handed over, since they are sent with this
            // payload.
            _payload.ExtraInfoStreaming.Merge(model.AnalyticsPayload);
            var rewards = eventData.Filtered(model.GenericRewardsData?.Rewards ?? []);
            // A silent claim has no presentation after it, so its rewards are processed at once.
            // Otherwise they are queued here, and PlayRewardsClaim follows in Claim; both places
            // must test the same flag.
            if (claimSilently)
                _rewardsDataFlowHandler.ProcessClaimImmediateRewards(rewards, _payload);
            else
                _rewardsDataFlowHandler.QueueRewards(rewards, _payload, rewardId);
        }
    }
}

using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;

namespace Oravine.Game.Events.MiniGames.Rewards;

/// <summary>Pays what a game has collected for the player, each reward's id once.</summary>
/// <param name="claimStageRewards">Whether the event's end also pays the stages.</param>
public class MiniGameCollectibleRewardsController(
    MiniGameLiveOpData liveOpData, IMiniGameStrategy strategy, bool claimStageRewards, IClaimableClientRewardsService claimableClientRewardsService,
    IGenericRewardsDataFlowHandler rewardsDataFlowHandler, UnclaimedClaim claim) : IMiniGameRewardsController
{
    public virtual bool ShouldClaimStageRewards =>
        claimStageRewards && liveOpData.Config?.GeneralSettings?.Stages?.Exists(stage => !MiniGameUtils.IsEmpty(stage.Rewards)) == true;

    /// <summary>Under which the ids that the pop-up has paid are reported; what is granted at once stands under the event's id.</summary>
    protected virtual string PopupSource => liveOpData.EventId;

    public Task ClaimRewards() => Claim(() => liveOpData.EventId + Guid.NewGuid(), strategy.GetCollectableRewardsData);

    public Task ClaimUnclaimedRewards() =>
        Claim(() => MiniGameUtils.GetEndClaimId(liveOpData.EventId, claimableClientRewardsService), strategy.GeUnclaimedRewardsData);

    public void ClaimImmediateRewards(GenericRewardsData? rewards, string rewardsId)
    {
        if (rewards == null || MiniGameUtils.IsEmpty(rewards) || IsRewardClaimed(rewardsId))
            return;
        var payload = MiniGameUtils.GetInventoryUpdatePayload(liveOpData, rewards, rewardsId);
        AddAnalytics(payload.ExtraInfo);
        rewardsDataFlowHandler.ProcessClaimImmediateRewards(rewards.Rewards, payload);
        MarkRewardAsClaimed(rewardsId, liveOpData.EventId);
    }

    public virtual void Deinitialize() { }

    /// <summary>Lets a game tell more of where the rewards come from.</summary>
    protected virtual void AddSource(Dictionary<string, object?> analytics) { }

    /// <summary>Lets a game tell more of what the pop-up pays.</summary>
    protected virtual void AddPopupAnalytics(Dictionary<string, object?> analytics) { }

    private bool IsRewardClaimed(string rewardId) => claimableClientRewardsService.IsRewardAlreadyClaimed(rewardId);

    private void MarkRewardAsClaimed(string rewardId, string source) =>
        claimableClientRewardsService.AddClaimedReward(rewardId, liveOpData.RewardsExpiration, source);

    // A claim that was running has not paid what came later, so what is owed is asked for anew after it.
    private async Task Claim(Func<string> getClaimId, Func<IReadOnlyDictionary<string, UnclaimedRewardsDataModel>> getRewards)
    {
        while (GetOwed(getRewards()) is { Count: > 0 } owed)
        {
            var isClaimed = await claim.Run(whenClaimed =>
            {
                var request = MiniGameUtils.GetUnclaimedRewardsPayloadData(
                    liveOpData, owed.ConvertAll(reward => reward.Value), getClaimId(), stageIndex: 0, whenClaimed, () => owed.ForEach(reward => MarkRewardAsClaimed(reward.Key, PopupSource)))!;
                var analytics = (Dictionary<string, object?>)request.ExtraInfo!;
                AddAnalytics(analytics);
                AddPopupAnalytics(analytics);
                return request;
            });
            if (isClaimed)
                return;
        }
    }

    private List<KeyValuePair<string, UnclaimedRewardsDataModel>> GetOwed(IReadOnlyDictionary<string, UnclaimedRewardsDataModel> rewards) =>
        [.. rewards.Where(reward => !MiniGameUtils.IsEmpty(reward.Value.GenericRewardsData) && !IsRewardClaimed(reward.Key))];

    private void AddAnalytics(Dictionary<string, object?> fields)
    {
        strategy.AddMiniGameAnalytics(fields, MiniGameConst.EarnedEventName);
        MiniGameUtils.AddMergeLiveOpAnalytics(liveOpData, fields);
        AddSource(fields);
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Economy.Milestones;

/// <param name="RewardsExpirationDays">How long after the event's end a claim is remembered.</param>
public sealed record MilestoneBarRewardsControllerData(string? EventType, string? EventSubType, long EndDate, double RewardsExpirationDays);

/// <summary>Pays each milestone of one bar once.</summary>
/// <param name="milestoneRewards">One bundle for each milestone, in their order.</param>
/// <param name="addRewardAnalyticsData">Adds the owner's share to the report of a claim.</param>
public sealed class MilestoneBarRewardsController(
    string eventId,
    MilestoneBarRewardsControllerData eventConfig,
    List<GenericRewardsData> milestoneRewards,
    IClaimableClientRewardsService clientRewardsService,
    MilestoneProgressBarViewData viewData,
    Action<Dictionary<string, object?>>? addRewardAnalyticsData,
    IGenericRewardsDataFlowHandler genericRewardsDataFlowHandler)
{
    public long RewardsTtl => eventConfig.EndDate + (long)Math.Round(eventConfig.RewardsExpirationDays * TimeSpan.MillisecondsPerDay, MidpointRounding.AwayFromZero);

    public bool IsMilestoneRewardAlreadyClaimed(int milestoneIndex) => clientRewardsService.IsRewardAlreadyClaimed(RewardIdOf(milestoneIndex));

    public bool IsAllMilestonesClaimed() => Enumerable.Range(0, milestoneRewards.Count).All(IsMilestoneRewardAlreadyClaimed);

    public List<int> GetUnlockedMilestoneIndexes() =>
        [.. viewData.MilestoneGoals.Where(milestone => milestone.Target <= viewData.Progress.Value).Select(milestone => milestone.Index)];

    public List<int> GetClaimableUnclaimedMilestoneIndexes() => GetUnlockedMilestoneIndexes().FindAll(index => !IsMilestoneRewardAlreadyClaimed(index));

    public List<GenericRewardsData> GetClaimableUnclaimedRewards() =>
        [.. GetClaimableUnclaimedMilestoneIndexes().Select(index => milestoneRewards.ElementAtOrDefault(index)).OfType<GenericRewardsData>()];

    public void ClaimMilestoneRewards(int milestoneIndex)
    {
        if (IsMilestoneRewardAlreadyClaimed(milestoneIndex))
            return;

        SignalBus.Get<ClaimImmediateRewardsSignal>().Invoke(milestoneRewards[milestoneIndex].Rewards, DescribeClaim(milestoneIndex));
        clientRewardsService.AddClaimedReward(RewardIdOf(milestoneIndex), RewardsTtl, eventId);
    }

    /// <summary>Opens the card packs of a claim; the last prize of a bar that claims by itself is presented whole.</summary>
    public void OnCollectableAnimationEnded(List<IGenericRewardData> rewards, bool isLastMilestone, bool isAutoClaim)
    {
        if (rewards.Count > 0)
            genericRewardsDataFlowHandler.PlayRewardsClaim(isLastMilestone && isAutoClaim ? rewards : RewardsUtil.GetImmediatePlayableRewards(rewards, aggregate: true)).Forget();
    }

    private string RewardIdOf(int milestoneIndex) =>
        LiveOpsUtility.GetLiveOpsClientRewardsId(eventConfig.EventType, eventConfig.EventSubType, eventId, $"milestone_{milestoneIndex}");

    private InventoryUpdatePayload DescribeClaim(int milestoneIndex)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.IAPFree);
        var (fields, bundle) = (payload.ExtraInfoStreaming, milestoneRewards[milestoneIndex]);
        var totals = RewardsUtil.GetCalculatedRewards(RewardsUtil.GetAggregatedGiftsFromGenericRewards(bundle));
        fields["source"] = eventConfig.EventSubType;
        fields["event_id"] = eventId;
        fields["index"] = milestoneIndex;
        fields["is_milestone"] = true;
        fields["total_accumulated_points"] = viewData.Progress.Value;
        fields["reward_id"] = RewardIdOf(milestoneIndex);
        fields["reward_items"] = Json.Write(totals);
        RewardsUtil.AddAllRewardParams(fields, totals);
        if (RewardsUtil.GetChestsRewards(bundle.Rewards) is { Count: > 0 } chests)
            fields["reward_chest"] = Json.Write(chests.Select(chest => chest.Name));
        addRewardAnalyticsData?.Invoke(fields);
        return payload;
    }
}

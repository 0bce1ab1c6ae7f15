using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.LiveOps.Progress;

/// <inheritdoc cref="IGenericProgressRewardsService"/>
/// <remarks>It asks the list of held rewards each time, and keeps nothing itself.</remarks>
public sealed class GenericProgressRewardsService(IGenericProgressService progressService, ILogger logger, ILiveOpsRewardsService liveOpsRewardsService)
    : IGenericProgressRewardsService, IListener
{
    private const string MissionIndexKey = "missionIndex";

    public void Listen(Subscriptions signals) => signals.On<PendingRewardsReceivedSignal>(TellUnclaimedMissions);

    public void ClaimMissionRewards(string eventId, int missionIndex)
    {
        if (GetMissionRewards(eventId, missionIndex) is { } rewards)
            SignalBus.Get<GenericProgressClaimButtonClickedSignal>().Invoke(rewards);
        else
            LogNothingToClaim(eventId, missionIndex);
    }

    public IReadOnlyList<IGenericRewardData>? GetMissionRewardsData(string eventId, int missionIndex) =>
        liveOpsRewardsService.GetGenericRewardsOfPendingRewardsEvent(GetMissionRewards(eventId, missionIndex));

    public List<int> GetUnclaimedMissions(string eventId) => [.. liveOpsRewardsService.GetPendingRewardsOfEvent(eventId).Select(MissionOf)];

    public List<GenericRewardsPayloadData> GetMissionRewardsPayloadData(string eventId, int missionIndex) =>
        [.. liveOpsRewardsService.GetPendingRewardsOfEvent(eventId).Where(reward => MissionOf(reward) == missionIndex)];

    private static int MissionOf(GenericRewardsPayloadData reward) => (int?)reward.RewardData.MetaData?[MissionIndexKey] ?? 0;

    private List<GenericRewardsPayloadData>? GetMissionRewards(string eventId, int missionIndex)
    {
        if (GetMissionRewardsPayloadData(eventId, missionIndex) is { Count: > 0 } rewards)
            return rewards;
        LogNothingToClaim(eventId, missionIndex);
        return null;
    }

    private void LogNothingToClaim(string eventId, int missionIndex) =>
        logger.Error($"Unable to claim rewards, eventId: {eventId}, missionIndex: {missionIndex}", GenericProgressConst.GPE);

    private void TellUnclaimedMissions()
    {
        foreach (var id in progressService.States.Keys.ToList())
        {
            if (GetUnclaimedMissions(id) is { Count: > 0 } missions)
                SignalBus.Get<GenericProgressUnclaimedMissionsChangeSignal>().Invoke(id, missions);
        }
    }
}

/// <summary>Grants what the player claims on a track, and tells the backend.</summary>
public sealed class GenericProgressClaimRewardsFlowHandler(
    IAccumulatedRewardsService accumulatedRewardsService, ICollectedAccumulatedRewardsService collectedRewards, IGenericRewardsDataFlowHandler rewardsFlow, ILogger logger)
    : IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<GenericProgressClaimButtonClickedSignal>(), OnClaimButtonClicked);

    // A reward that fails must not keep the others from being acknowledged: the next tap would grant them again.
    private void OnClaimButtonClicked(List<GenericRewardsPayloadData>? rewards)
    {
        if (rewards?.Where(TryGrant).SelectMany(WithContents).ToList() is { Count: > 0 } granted)
            accumulatedRewardsService.AcknowledgeRewards(granted);
    }

    private bool TryGrant(GenericRewardsPayloadData reward)
    {
        try
        {
            var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GenericProgress, false);
            payload.AddExtraInfoStreaming("reward_id", reward.RewardId);
            foreach (var (key, value) in reward.RewardData.AnalyticsData ?? [])
                payload.AddExtraInfoStreaming(key, value);
            rewardsFlow.ProcessClaimImmediateRewards(RewardsUtil.AggregateRewards(collectedRewards.GetGenericRewardsByRewardId(reward.RewardId) ?? []), payload);
            return true;
        }
        catch (Exception e)
        {
            logger.Error($"The reward {reward.RewardId} could not be claimed: {e}", GenericProgressConst.GPE);
            return false;
        }
    }

    // A chest's contents are held as a reward of their own, and were granted with it.
    private IEnumerable<GenericRewardsPayloadData> WithContents(GenericRewardsPayloadData reward) =>
    [
        reward,
        .. reward.GenericRewardsData.OfType<CollectedGenericRewardChestData>()
            .Select(chest => accumulatedRewardsService.GetPendingRewardByRewardId(chest.ContentRewardId)).OfType<GenericRewardsPayloadData>(),
    ];
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Economy.Rewards.Unclaimed;

/// <summary>Answers <see cref="ShowUnclaimedRewardsSignal"/> by queueing the pop-up, and then the grant.</summary>
public sealed class UnclaimedRewardsService(
    IActionSequencerService actionSequencerService, IClaimableClientRewardsData claimedRewards, UnclaimedRewardsDataProvider dataProvider) : IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<ShowUnclaimedRewardsSignal>(), OnUnclaimedRewardsSignalFired);

    private void OnUnclaimedRewardsSignalFired(UnclaimedRewardsPayloadData request)
    {
        if (claimedRewards.IsRewardAlreadyClaimed(request.RewardId))
        {
            request.OnComplete?.Invoke();
            return;
        }

        var bundles = request.UnclaimedRewardsData.Select(model => model.GenericRewardsData);
        var rewards = request.EventData.Filtered(RewardsUtil.AggregateRewards(RewardsUtil.ExtractGenericRewardData(bundles)));
        if (rewards.Count == 0)
        {
            request.OnRewardsQueued?.Invoke();
            request.OnComplete?.Invoke();
            return;
        }

        var merged = new UnclaimedRewardsDataModel(new(rewards), MergeAnalyticsPayloads(request.UnclaimedRewardsData));
        var grant = new QueueAndPlayUnclaimedRewardsFlowAction(
            [merged], request.RewardId, request.EventData.RewardsTtl, request.EventData, CreateInventoryUpdatePayload(request), request.OnRewardsQueued,
            request.ClaimSilently, request.RewardsPreClaimed);
        var sequence = new ActionSequence();
        sequence.Completed += _ =>
        {
            if (!grant.IsCancelled)
                request.OnComplete?.Invoke();
        };
        sequence.AddAction(new PlayUnclaimedRewardsAction(dataProvider.unclaimedRewardsPopUpAsset, new(request.EventData, rewards)) { RewardId = request.RewardId });
        sequence.AddAction(grant);

        // A level that begins empties the lobby's queue. The rewards join it again, and wait there for the next visit.
        grant.Cancelled += _ => OnUnclaimedRewardsSignalFired(request);
        actionSequencerService.AddAction(request.SequenceKind, sequence);
    }

    private static Dictionary<string, object?> MergeAnalyticsPayloads(IEnumerable<UnclaimedRewardsDataModel> models) =>
        models.Aggregate(new Dictionary<string, object?>(), (merged, model) => merged.Merge(model.AnalyticsPayload));

    private static InventoryUpdatePayload CreateInventoryUpdatePayload(UnclaimedRewardsPayloadData request)
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(request.Reason);
        payload.AddExtraInfoStreaming("event_id", request.EventData.EventId);
        payload.AddExtraInfoStreaming("reason", request.Reason.ToString());
        if (request.ExtraInfo != null)
            payload.ExtraInfoStreaming.Merge(request.ExtraInfo);
        return payload;
    }
}

using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.DailyPuzzle.Months;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>Pays the milestones of a month, each once, and presents them when the player sees the bar.</summary>
public interface IDailyPuzzleRewardService
{
    /// <returns>False when the milestone was paid before.</returns>
    bool QueueMissionCompleted(DailyPuzzleLiveOpData data, Mission mission);

    /// <summary>Presents the milestone that was paid last, if nobody has seen it yet.</summary>
    Task PlayClaimAnimation();
}

public sealed class DailyPuzzleRewardService(IGenericRewardsDataFlowHandler dataFlow, IClaimableClientRewardsService claimedRewards) : IDailyPuzzleRewardService
{
    private Mission? _queuedMission;

    public bool QueueMissionCompleted(DailyPuzzleLiveOpData data, Mission mission)
    {
        var state = data.State!;
        var id = LiveOpsUtility.GetLiveOpsClientRewardsId(
            state.EventType, LiveOpConst.LiveOp, state.EventId, mission.MissionIndex.ToString(CultureInfo.InvariantCulture));
        if (claimedRewards.IsRewardAlreadyClaimed(id))
            return false;

        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.DailyQuestMissionComplete);
        payload.AddExtraInfoStreaming("game_state", nameof(GameState.DAILYQUEST));
        _queuedMission = mission;
        var milestone = mission.RewardsV2?.Rewards ?? [];
        dataFlow.QueueRewards(milestone, payload, id);
        CollectibleAnimationManager.Instance?.LeaveToFeature(RewardsUtil.GetAggregatedGiftsFromGenericRewards(new([.. milestone])));
        claimedRewards.AddClaimedReward(id, data.EndDate, state.EventType ?? DailyPuzzleLiveOpRegistry.TypeName);
        return true;
    }

    public async Task PlayClaimAnimation()
    {
        if (_queuedMission is not { } shown)
            return;
        CollectibleAnimationManager.Instance?.LeaveToFeature([]);
        await dataFlow.PlayRewardsClaim(shown.RewardsV2?.Rewards ?? [], claimChestSilently: true);

        // Another may have been reached meanwhile.
        if (_queuedMission == shown)
            _queuedMission = null;
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass.Ending;

/// <summary>Grants and opens one reward with chests or packs that the player has left on the path. Offline it cancels itself.</summary>
public sealed class QiroPassEndEventChestAction(
    string eventId, int priority, IQiroPassRewardsController rewards, IGenericRewardsDataFlowHandler rewardsFlow, QiroPassRewardData chest)
    : LiveOpGameAction(eventId, priority)
{
    private IOfflineService _offlineService = null!;

    public override bool RequiresOnlineConnection => false;

    [Inject]
    public void Inject(IOfflineService offlineService) => _offlineService = offlineService;

    public override void Run()
    {
        if (!IsOver && _offlineService.IsOffline)
        {
            Cancel();
            return;
        }

        base.Run();
        if (!IsOver)
            ClaimChestsWithAnimation().Forget(QiroPassLiveOpConst.Tag);
    }

    private async Task ClaimChestsWithAnimation()
    {
        try
        {
            if (chest.RewardsData?.Rewards is not { Count: > 0 } items)
                return;
            rewardsFlow.QueueRewards(items, rewards.GetInventorPayload(chest, autoClaimed: true), chest.Id);
            rewards.AddClaimedReward(chest.Id);
            await rewardsFlow.PlayRewardsClaim(items);
            SignalBus.Get<QiroPassRewardClaimedMetricSignal>().Invoke(new(chest.RewardClaimType, items.Count, isFinalClaim: true));
        }
        finally
        {
            Complete();
        }
    }
}

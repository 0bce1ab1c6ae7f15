using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>Presents, in its turn, rewards that a feature has queued.</summary>
public sealed class PlayClaimRewardsAnimationFlowAction(
    IEnumerable<IGenericRewardData> rewards, int priority, InventoryUpdatePayload? inventoryUpdatePayload = null) : GameAction(priority)
{
    private IGenericRewardsDataFlowHandler _rewardsDataFlowHandler = null!;

    [Inject]
    public void Construct(IGenericRewardsDataFlowHandler rewardsDataFlowHandler) => _rewardsDataFlowHandler = rewardsDataFlowHandler;

    // It never counts as running, so a cancel takes it out of its queue at once; the presentation goes on.
    public override void Run() => Play().Forget(GenericRewardsDataFlowHandler.LogTag);

    private async Task Play()
    {
        await _rewardsDataFlowHandler.PlayRewardsClaim(rewards, inventoryUpdatePayload);
        Complete();
    }
}

/*
 * Shows held rewards as one action of a sequence. Run starts Show without awaiting it, and Show
 * hands the view handler only the rewards that the accumulated rewards service still lists as
 * pending, joined or one after another. Construct must have run before Run, because both services
 * are null until then.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>Shows held rewards in its turn: all in one pop-up, or each in its own.</summary>
public sealed class AccumulatedRewardsViewGameAction(
    int priority, IReadOnlyList<GenericRewardsPayloadData>? rewardsPayloadsData, bool rewardsHasShouldUnion, string popupName) : GameAction(priority)
{
    private IAccumulatedRewardsViewHandler _accumulatedRewardsViewHandler = null!;
    private IAccumulatedRewardsService _accumulatedRewardsService = null!;

    // The same reward may have been queued twice, or claimed while this action waited.
    private IEnumerable<GenericRewardsPayloadData> Unclaimed =>
        (rewardsPayloadsData ?? []).Where(reward => reward == null || _accumulatedRewardsService.GetPendingRewardByRewardId(reward.RewardId) != null);

    [Inject]
    public void Construct(IAccumulatedRewardsViewHandler accumulatedRewardsViewHandler, IAccumulatedRewardsService accumulatedRewardsService) =>
        (_accumulatedRewardsViewHandler, _accumulatedRewardsService) = (accumulatedRewardsViewHandler, accumulatedRewardsService);

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget(GenericRewardsDataFlowHandler.LogTag);
    }

    private async Task Show()
    {
        try
        {
            if (!rewardsHasShouldUnion)
            {
                // The filter is lazy, so each reward is checked just before its own pop-up, after
                // the earlier ones have been closed and claimed. A null entry passes the filter,
                // and the handler logs it as an error.
                foreach (var reward in Unclaimed)
                    await _accumulatedRewardsViewHandler.StartAccumulatedRewardsPopupFlow(reward, popupName);
            }
            else if (Unclaimed.ToList() is { Count: > 0 } rewards)
            {
                await _accumulatedRewardsViewHandler.StartAccumulatedRewardsPopupFlow(rewards, popupName);
            }
        }
        finally
        {
            // Stands in the finally so that a flow that throws still completes the action.
            Complete();
        }
    }
}

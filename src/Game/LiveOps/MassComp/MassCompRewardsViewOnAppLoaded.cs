using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.LiveOps.MassComp;

/// <summary>Shows each compensation that the backend holds in a pop-up of its own.</summary>
public sealed class MassCompRewardsViewOnAppLoaded(IActionSequencerService actionSequencerService, IAccumulatedRewardsService accumulatedRewardsService)
    : HeldRewardsGreeting(actionSequencerService)
{
    private const int Priority = 1;

    protected override AccumulatedRewardsViewGameAction CreateAction() =>
        new(Priority, accumulatedRewardsService.GetPendingRewardsBySource("mass-comp"), rewardsHasShouldUnion: false, MassCompPopupView.PopupName);
}

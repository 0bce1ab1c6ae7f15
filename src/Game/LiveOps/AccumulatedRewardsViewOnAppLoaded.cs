using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.LiveOps;

/// <summary>Shows in one pop-up what the backend still holds for events that have ended.</summary>
public sealed class AccumulatedRewardsViewOnAppLoaded(IActionSequencerService actionSequencerService, ILiveOpsRewardsService liveOpsRewardsService)
    : HeldRewardsGreeting(actionSequencerService)
{
    private const int Priority = 2;

    protected override AccumulatedRewardsViewGameAction CreateAction() => new(
        Priority, [.. liveOpsRewardsService.GetPendingRewardsOfEndEvents().SelectMany(rewards => rewards)], rewardsHasShouldUnion: true,
        AccumulatedRewardsPopupView.Name);
}

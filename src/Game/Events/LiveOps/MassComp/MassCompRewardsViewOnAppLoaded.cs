using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Pending;

namespace Oravine.Game.Events.LiveOps.MassComp;

/// <summary>Once the lobby has loaded, shows each compensation that the backend holds in a pop-up of its own.</summary>
public sealed class MassCompRewardsViewOnAppLoaded(IActionSequencerService actionSequencerService, IAccumulatedRewardsService accumulatedRewardsService) : IService
{
    private const int Priority = 1;

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<AppLoadedSignal>(ProcessPendingRewardsViewOnAppLoaded);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void ProcessPendingRewardsViewOnAppLoaded() => actionSequencerService.AddAction(SequenceKind.Lobby, new AccumulatedRewardsViewGameAction(
        Priority, accumulatedRewardsService.GetPendingRewardsBySource("mass-comp"), rewardsHasShouldUnion: false, MassCompPopupView.PopupName));
}

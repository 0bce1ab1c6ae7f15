/*
 * Waits for AppLoadedSignal and then queues a single lobby action with the pending rewards of
 * ended events. The rewards are fetched when the signal arrives, not at initialisation, and
 * DeinitializeAsync ends the listening.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Rewards.Flow;

namespace Oravine.Game.Events.LiveOps;

/// <summary>Once the lobby has loaded, shows in one pop-up what the backend still holds for events that have ended.</summary>
public sealed class AccumulatedRewardsViewOnAppLoaded(IActionSequencerService actionSequencerService, ILiveOpsRewardsService liveOpsRewardsService) : IService
{
    private const int Priority = 2;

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

    /// <summary>
    /// The rewards come as a collection of lists and are flattened: lists of 2 and 3 hand the
    /// action 5 entries. The action is queued for an empty result too.
    /// </summary>
    private void ProcessPendingRewardsViewOnAppLoaded() => actionSequencerService.AddAction(SequenceKind.Lobby, new AccumulatedRewardsViewGameAction(
        Priority, [.. liveOpsRewardsService.GetPendingRewardsOfEndEvents().SelectMany(rewards => rewards)], rewardsHasShouldUnion: true,
        AccumulatedRewardsPopupView.Name));
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Interactions;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.Expedition.States;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Leads the player out of an event that is over.</summary>
public sealed class ExpeditionEventEnd(
    IExpeditionEndEventPopupController endEventPopup, ExpeditionStateModel stateModel, IExpeditionService expeditionService,
    IActionSequencerService actionSequencer, IExpeditionRewardsCollectionManager rewardsCollection, IGameShutdownCancellationTokenProvider shutdownTokenProvider)
{
    /// <summary>The event that has set up what all of them share. An earlier one that ends late leaves it alone.</summary>
    public ExpeditionLiveOp? Owner { get; set; }

    /// <summary>Pays what was kept for the end of the run; a run that is open does so by itself.</summary>
    public Task PayPendingRewards() => stateModel.InGame ? Task.CompletedTask : rewardsCollection.CollectPendingInteractionRewards();

    public Task PayParkedRewards() => rewardsCollection.CollectPendingInteractionRewards();

    /// <summary>Ends when the player has closed the pop-up that tells of the end, or with the game.</summary>
    public async Task Tell(IExpeditionPlayerDataModel playerDataModel, int priority)
    {
        var isClosed = new TaskCompletionSource();
        var kinds = SequenceKind.Lobby | SequenceKind.Expedition;
        if (stateModel.InGame && actionSequencer.ActiveSequenceKind == SequenceKind.MiniGame)
            kinds |= SequenceKind.MiniGame;
        QueueEndEventAction(isClosed, kinds, playerDataModel, priority);
        await UntilShutdown(isClosed.Task);
    }

    public async Task ExitExpeditionAsync()
    {
        // With the game's end its screens have gone, and nothing is left to lead out of.
        if (!expeditionService.IsRunOpen || !UIContainer.Instance.Exists())
            return;

        var isClosed = new TaskCompletionSource();
        using var subscriptions = new Subscriptions().On<ExpeditionClosedSignal>(() => isClosed.TrySetResult());
        // A run that closes already tells so, too.
        if (stateModel.CurrentState is not (ExpeditionState.CLOSE_GAME or ExpeditionState.END_EVENT_CLOSE_GAME or ExpeditionState.ABORTED))
            stateModel.ChangeState(ExpeditionState.END_EVENT_CLOSE_GAME);
        await UntilShutdown(isClosed.Task);
    }

    private void QueueEndEventAction(TaskCompletionSource isClosed, SequenceKind kinds, IExpeditionPlayerDataModel playerDataModel, int priority)
    {
        var action = new ExpeditionEndEventGameAction(endEventPopup, stateModel, ExitExpeditionAsync, playerDataModel, priority);
        action.Completed += _ => isClosed.TrySetResult();
        action.Cancelled += _ => QueueEndEventAction(isClosed, SequenceKind.Lobby, playerDataModel, priority);
        if (kinds.HasFlag(SequenceKind.Expedition))
            actionSequencer.CancelActionsInSequence(SequenceKind.Expedition);
        actionSequencer.AddAction(kinds, action);
    }

    private Task UntilShutdown(Task task) => task.WaitAsync(shutdownTokenProvider.Token)
        .ContinueWith(_ => { }, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.FromCurrentSynchronizationContext());
}

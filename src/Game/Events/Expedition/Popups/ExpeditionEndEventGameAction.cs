/*
 * Runs the end-of-event notice as one game action: wait for a quiet moment, show the pop-up, leave
 * the expedition, and wait for the player to dismiss it. Run starts this without awaiting it, and
 * the action ends when Complete is called. The shutdown token cuts short the waits that take it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Progress;
using Oravine.Game.Events.Expedition.States;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Tells the player once that the event is over, and leads the way out if the player is inside.</summary>
public sealed class ExpeditionEndEventGameAction(
    IExpeditionEndEventPopupController popupController, ExpeditionStateModel expeditionStateModel, Func<Task> exitExpeditionFunc,
    IExpeditionPlayerDataModel playerDataModel, int priority) : GameAction(priority)
{
    private CancellationToken _token;

    [Inject]
    public void Inject(IGameShutdownCancellationTokenProvider cancellationTokenProvider) => _token = cancellationTokenProvider.Token;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            RunAsync().Forget();
    }

    private async Task RunAsync()
    {
        try
        {
            if (!_token.IsCancellationRequested && !playerDataModel.IsEndEventPopupShown)
                await ShowUntilClosed();
        }
        catch (OperationCanceledException)
        {
        }
        finally
        {
            // Reached on each way out, including an already shown notice and a cancellation, so
            // that the action does not stay open.
            Complete();
        }
    }

    private async Task ShowUntilClosed()
    {
        // What the player has paid for is finished first.
        if (IsBusy())
            await Wait.Until(() => !IsBusy(), _token);
        // Marked before showing, so a show that is cut short is not repeated.
        playerDataModel.IsEndEventPopupShown = true;
        await popupController.ShowEndEventPopup(_token);
        // The buttons are still asleep here, so the player cannot dismiss the notice before the
        // exit is done.
        if (expeditionStateModel.InGame)
            await exitExpeditionFunc();
        popupController.EnableCloseButton();
        await popupController.WaitForClose(_token);
    }

    private bool IsBusy() => expeditionStateModel.CurrentState is ExpeditionState.COMPLETED or ExpeditionState.INTERACTION;
}

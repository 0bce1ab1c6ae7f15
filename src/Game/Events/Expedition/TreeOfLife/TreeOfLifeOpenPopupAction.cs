/*
 * Makes the pop-up one blocking step in a flow of actions. Run takes the input lock if asked,
 * listens for the closing signal and then starts to open the pop-up. The action ends through
 * OnPopupClosed after a normal showing, or through GiveUp when it is interrupted or nothing was
 * shown; both do nothing once the action is over.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.TreeOfLife.Popup;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Shows the tree's pop-up, and ends when the player has closed it or it could not be shown.</summary>
public sealed class TreeOfLifeOpenPopupAction(
    ITreeOfLifePopupController popupController, string eventId, TreeOfLifeGrantInfo? grantInfo, string impressionSource, int priority,
    IUIContainerService uiContainerService, bool shouldLockInput) : GameAction(priority)
{
    private readonly Subscriptions _subscriptions = new();
    private bool _inputLocked;

    public override bool ShouldBlockFlow => true;

    public override void Run()
    {
        base.Run();
        if (shouldLockInput)
        {
            // The pop-up itself frees it, under the same key, once the tree has grown.
            uiContainerService.BlockInputPriority(popupController);
            _inputLocked = true;
        }

        // Listening starts before opening, so that a close raised while the pop-up still opens is
        // not missed.
        _subscriptions.On(SignalBus.Get<TreeOfLifePopupClosedSignal>(), OnPopupClosed);
        Open().Forget(TreeOfLifeConst.ErrorTag);
    }

    protected override void OnInterrupted() => GiveUp();

    private async Task Open()
    {
        var isShown = false;
        try
        {
            isShown = await popupController.OpenPopupAsync(grantInfo, impressionSource);
        }
        finally
        {
            // This also runs when opening throws, so the flow does not wait for a close that will
            // not come.
            if (!isShown)
                GiveUp();
        }
    }

    private void OnPopupClosed(string? closedEventId)
    {
        // The signal is shared by all trees, so a close that carries another event's id must not
        // end this action.
        if (closedEventId != eventId || IsOver)
            return;
        _subscriptions.Clear();
        Complete();
    }

    private void GiveUp()
    {
        if (IsOver)
            return;
        _subscriptions.Clear();
        // Only a lock that this action took is released.
        if (_inputLocked)
            uiContainerService.DontBlockInputPriority(popupController);
        _inputLocked = false;
        Complete();
    }
}

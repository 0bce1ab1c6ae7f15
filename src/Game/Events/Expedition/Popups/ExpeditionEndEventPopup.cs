/*
 * Shows the end-of-event notice in steps that its caller controls. ShowEndEventPopup opens it with
 * sleeping buttons, EnableCloseButton wakes them, and WaitForClose returns once it is gone. They
 * belong in that order, because the waiting depends on the _closed task that a successful show
 * leaves behind.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Tells that the event is over. Its buttons sleep until the player is out of the expedition.</summary>
public sealed class ExpeditionEndEventPopup : PopupViewBase
{
    public required IReadOnlyList<Button> DismissButtons { get; set; }

    public override async Task ShowAsync()
    {
        // Done before the base showing, so that a tap during the opening has no effect.
        SetDismissable(false);
        await base.ShowAsync();
        SignalBus.Get<ExpeditionEndEventPopupImpressionSignal>().Invoke();
    }

    public void EnableCloseButton() => SetDismissable(true);

    public void OnCloseButtonClicked() => Dismiss("x");

    public void OnGotItButtonClicked() => Dismiss("got_it");

    private void Dismiss(string button)
    {
        SignalBus.Get<ExpeditionEndEventPopupClickedSignal>().Invoke(button);
        Close();
    }

    private void SetDismissable(bool isDismissable)
    {
        foreach (var button in DismissButtons)
            button.Interactable = isDismissable;
    }

    [Template(ExpeditionPopupLayout.Folder + "EndEvent")]
    private static SceneObject Build()
    {
        // The buttons need the view's handlers and the view needs the buttons, so it starts with
        // an empty list and gets the real one once the panel is built.
        var view = new ExpeditionEndEventPopup { DismissButtons = [] };
        var gotIt = ExpeditionPopupLayout.Go("EXPEDITION_GOT_IT", view.OnGotItButtonClicked);
        var popup = ExpeditionPopupLayout.Panel(
            view, "Expedition ended", "EXPEDITION_END_TITLE", view.OnCloseButtonClicked, "headers/expedition-end",
            ExpeditionPopupLayout.Words("EXPEDITION_END_TEXT"), gotIt);
        view.DismissButtons = [gotIt, popup.GetBelow<CloseButton>()!];
        return popup;
    }
}

public sealed class ExpeditionEndEventPopupController(
    IPopupService popupService, ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider)
    : ExpeditionPopupController<ExpeditionEndEventPopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionEndEventPopupController
{
    /// <summary>None when the last one could not be shown.</summary>
    private Task? _closed;

    protected override string BundleName => "end-event-popup";

    public async Task ShowEndEventPopup(CancellationToken cancellationToken)
    {
        // Cleared first, so that after a failed or cancelled show WaitForClose returns at once and
        // does not wait on an older pop-up.
        _closed = null;
        // Cancelling ends only this wait; the showing itself is not told to stop.
        var isShown = await ShowAsync().WaitAsync(cancellationToken);
        _closed = isShown ? UntilClosed() : null;
    }

    public void EnableCloseButton() => Popup?.EnableCloseButton();

    public async Task WaitForClose(CancellationToken cancellationToken)
    {
        if (_closed == null)
            return;
        // Cancellation ends the wait quietly: the caller sees a normal return, not an exception,
        // so returning does not prove that the pop-up has closed.
        await _closed.WaitAsync(cancellationToken).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
    }
}

/*
 * Listens for one event's CaveShowInfoSignal between Initialize and Deinitialize and opens the
 * info page for it. Each opening has its own cancellation token, and signals tell others when the
 * page is shown and closed.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.MiniGames.Cave;

/// <summary>Opens the page that explains the cave.</summary>
public sealed class CaveInfoPopupController(string eventId, IMiniGameLiveOpAssetController assetController)
{
    private readonly Subscriptions _subscriptions = new();
    private CancellationTokenSource _opening = new();

    public void Initialize() => _subscriptions.On(SignalBus.Get<CaveShowInfoSignal>(), eventId, OnShowInfo);

    public void Deinitialize()
    {
        _subscriptions.Clear();
        _opening.Cancel();
    }

    private void OnShowInfo()
    {
        // A new request, like Deinitialize, cancels the token of the one before, so a slow opening
        // can be given up.
        _opening.Cancel();
        _opening = new();
        Open(_opening.Token).Forget(CaveConst.LogTag);
    }

    private async Task Open(CancellationToken token)
    {
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(eventId, new(CaveConst.InfoPopup, "InfoClicked"));
        // Without a view there is nothing to close, so the closing signal is tied to the view's
        // own event.
        if (await assetController.ShowPopup(CaveConst.InfoAssetKey, eventId, token) is { } view)
            view.OnClosed += () => SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(eventId, new(CaveConst.InfoPopup, "", ""));
    }
}

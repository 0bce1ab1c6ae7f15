using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.MiniGames.Showing;

/// <summary>Opens an event's pop-up, and lets the queue of the mini-games run while it stands.</summary>
public sealed class MiniGamePopupGameAction(
    int priority, string? impressionSource, IMiniGameLiveOpController miniGameLiveOpController, IMiniGameLiveOpAssetController assetController) : GameAction(priority)
{
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private IActionSequencerService _actionSequencerService = null!;

    [Inject]
    public void Inject(IActionSequencerService actionSequencerService) => _actionSequencerService = actionSequencerService;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget(MiniGameUtils.LogTag);
    }

    protected override void OnInterrupted() => _cancellationTokenSource.Cancel();

    private async Task Show()
    {
        try
        {
            if (miniGameLiveOpController.IsEventEnded || assetController.IsPopupOpen(LiveOps.LiveOpConst.Popup) || miniGameLiveOpController.GetViewData() is not { } viewData)
                return;
            viewData.ImpressionSource = impressionSource;
            if (await assetController.ShowPopup(LiveOps.LiveOpConst.Popup, viewData, _cancellationTokenSource.Token) is { } view)
                FollowPopup(view, viewData);
        }
        catch (Exception e)
        {
            Logger?.Error($"Failed to show popup, error {e}", MiniGameUtils.LogTag);
        }
        finally
        {
            // The queue goes on while the pop-up stands.
            Complete();
        }
    }

    private void FollowPopup(IPopupView view, MiniGamePopupViewData viewData)
    {
        var formerKind = _actionSequencerService.ActiveSequenceKind;
        var hasSwitched = false;
        view.OnClosed += OnClosed;
        if (view.IsClosed)
        {
            OnClosed();
            return;
        }

        hasSwitched = true;
        _actionSequencerService.ChangeSequenceKind(SequenceKind.MiniGame);

        void OnClosed()
        {
            view.OnClosed -= OnClosed;

            // A player who was led home from under the pop-up has the lobby's queue already.
            if (hasSwitched && viewData.ShouldReturnToLobbyOnClose && _actionSequencerService.ActiveSequenceKind == SequenceKind.MiniGame)
                _actionSequencerService.ChangeSequenceKind(formerKind);
            miniGameLiveOpController.HandlePopupClose().Forget(MiniGameUtils.LogTag);
        }
    }
}

/// <summary>The same, as often as the event's trigger allows.</summary>
public sealed class MiniGamePopupFrequencyGameAction(string eventName, string id, IAction actionToExecute, int frequency, int firstRun, int capping, int priority)
    : FrequencyGameAction(id, actionToExecute, frequency, firstRun, capping, priority), IBadgeAndPopupActionHandler
{
    public HandlerKind HandlerKind => HandlerKind.Popup;

    public string EventName => eventName;

    public override bool RequiresOnlineConnection => true;

    public bool HasNewVisualUpdate() => true;
}

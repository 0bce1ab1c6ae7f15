using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Ftue.Actions;

/// <summary>Points to the expedition's badge until the player taps it. It is abandoned when the player leaves the lobby without.</summary>
/// <param name="badgeClickedTask">Ends with the tap; cancelled when the lessons go on without it.</param>
public sealed class HighlightExpeditionBadgeAction(IAsset? badgeHighlightAsset, int priority, Task badgeClickedTask) : GameAction(priority)
{
    private readonly Subscriptions _subscriptions = new();
    private readonly CancellationTokenSource _left = new();
    private IPopupService _popupService = null!;
    private IGameShutdownCancellationTokenProvider _cancellationTokenProvider = null!;
    private IMenuNavigationService _menuNavigationService = null!;
    private IFtueSequenceController _ftueSequenceController = null!;
    private IExpeditionViewController _expeditionViewController = null!;
    private IExpeditionActiveEvent _activeEvent = null!;

    public override bool ShouldBlockFlow => true;

    /// <summary>There was no badge to point to, or nothing to point with.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Whether the player stands before the badge. An open window would take the tap on it, and the lesson the one that closes the window.</summary>
    public static bool CanPointTo(IExpeditionViewController badge) =>
        badge.IsBadgeShown && UIContainer.Instance is { MenuManager.IsInMainScreen: true, IsWindowOpen: false };

    [Inject]
    public void Inject(
        IPopupService popupService, IGameShutdownCancellationTokenProvider cancellationTokenProvider, IMenuNavigationService menuNavigationService,
        IFtueSequenceController ftueSequenceController, IExpeditionViewController expeditionViewController, IExpeditionActiveEvent activeEvent)
    {
        (_popupService, _cancellationTokenProvider, _menuNavigationService) = (popupService, cancellationTokenProvider, menuNavigationService);
        (_ftueSequenceController, _expeditionViewController, _activeEvent) = (ftueSequenceController, expeditionViewController, activeEvent);
    }

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Highlight().Forget();
    }

    protected override void OnInterrupted() => _left.Cancel();

    private async Task Highlight()
    {
        _ftueSequenceController.IsFtueSequenceRunning = true;
        _subscriptions.On(SignalBus.Get<SequenceKindChangedSignal>(), OnSequenceKindChanged);
        var isOver = false;
        try
        {
            HasFailed = !await LeadToBadge();
            isOver = true;
        }
        catch (OperationCanceledException)
        {
            // The player has left, and the next visit tries again.
        }
        finally
        {
            _ftueSequenceController.IsFtueSequenceRunning = false;
            _subscriptions.Clear();
            _menuNavigationService.EnableMenuItems();
            _menuNavigationService.EnableSwipe();
            if (isOver)
                Complete();
            else
                Abandon();
        }
    }

    private async Task<bool> LeadToBadge()
    {
        if (!_activeEvent.IsActive)
            return false;
        // The player may have gone elsewhere, or on, while the lesson waited for its turn.
        if (badgeClickedTask.IsCompleted || !CanPointTo(_expeditionViewController))
            throw new OperationCanceledException();

        _menuNavigationService.DisableMenuItems();
        _menuNavigationService.DisableSwipe();
        if (await _popupService.ShowAsync(badgeHighlightAsset!, "", _cancellationTokenProvider.Token) is not { } popup)
            return false;

        try
        {
            await (await Task.WhenAny(badgeClickedTask, popup.WhenClosed(), Wait.Until(() => popup.IsClosed || IsOverWindow(), _left.Token)).WaitAsync(_left.Token));
        }
        finally
        {
            popup.Close();
        }

        if (badgeClickedTask.IsCompletedSuccessfully)
            return true;
        return IsOverWindow() ? throw new OperationCanceledException() : false;

        // A window for which the player had just asked has opened below the lesson, and could not be closed there.
        static bool IsOverWindow() => UIContainer.Instance?.ScreenManager.Peek() is PopUp;
    }

    private void OnSequenceKindChanged(SequenceKind kind)
    {
        if (kind != SequenceKind.Lobby)
            _left.Cancel();
    }
}

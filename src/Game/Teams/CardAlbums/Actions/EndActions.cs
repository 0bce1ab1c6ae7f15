/*
 * Winds up an album that is over. AlbumClosureAction closes the card pop-up, then the sets pop-up,
 * and then opens the lobby if the player is still on the album's page, with input blocked
 * throughout. CardsEndEventAction shows the end message while the shared IsEndDue mark is set, and
 * clears the mark once the pop-up is up.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Actions;

/// <summary>Closes the album's pop-ups one by one and leaves its page, while the player can't interfere.</summary>
public sealed class AlbumClosureAction(int priority, IPopupView? cardItemPopup, IPopupView? setsHolderPopup) : AlbumAction(priority)
{
    private IConfigDefaultsService _configDefaultsService = null!;
    private IMenuNavigationService _menuNavigationService = null!;
    private IUIContainerService _uiContainerService = null!;

    [Inject]
    public void Construct(IConfigDefaultsService configDefaultsService, IMenuNavigationService menuNavigationService, IUIContainerService uiContainerService) =>
        (_configDefaultsService, _menuNavigationService, _uiContainerService) = (configDefaultsService, menuNavigationService, uiContainerService);

    protected override async Task RunAsync()
    {
        _uiContainerService.BlockInput();
        try
        {
            await Close(cardItemPopup);
            await Close(setsHolderPopup);
            // A player who has already gone to another screen is left there.
            if (_menuNavigationService.IsInScreen(_configDefaultsService.AlbumPageIndex()))
                SignalBus.Get<OpenLobbyScreenSignal>().Invoke();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Cancellation passes this handler by and reaches the base class, which ends the
            // action without logging it.
            LogError($"Error while trying to close album screen on end event {e}");
        }
        finally
        {
            // Runs on success, error and cancellation; without it a failed close would leave the
            // player with blocked input.
            _uiContainerService.DontBlockInput();
        }
    }

    private async Task Close(IPopupView? popup)
    {
        // True for null as well as for a closed pop-up, so neither costs a close or a delay.
        if (popup is not { IsClosed: false })
            return;

        await popup.CloseAsync();
        // The setting is in milliseconds and the wait in seconds: the default 500 becomes 0.5.
        // Zero or less skips the wait.
        if (_configDefaultsService.GetClientDefault(CardsLiveOpConst.PopupsCloseDelay, 500) is > 0 and var milliseconds)
            await Wait.Seconds(milliseconds / 1000f);
    }
}

/// <summary>Tells the player that the season is over.</summary>
public sealed class CardsEndEventAction(IAsset? endEventPopupAsset, int priority) : AlbumPopupAction(priority)
{
    private IGameShutdownCancellationTokenProvider _shutdown = null!;
    private AlbumSeasonsDataModel _seasons = null!;

    public CancellationToken Token => _shutdown.Token;

    [Inject]
    public void Inject(IGameShutdownCancellationTokenProvider shutdown, AlbumSeasonsDataModel seasons) => (_shutdown, _seasons) = (shutdown, seasons);

    protected override async Task RunAsync()
    {
        // The old album and the new one may both have queued it.
        if (!_seasons.IsEndDue)
            return;
        if (await Show(endEventPopupAsset, new CardsSpecialEventPopupViewData(null, ""), Token) is not { } popup)
        {
            LogError("Error while trying to show cards end event popup");
            return;
        }

        // Cleared only after the pop-up was shown, so a failed show leaves the message due for a
        // later action. It is cleared before the wait, so that closing the game with the pop-up
        // open does not bring it back.
        _seasons.IsEndDue = false;
        await popup.WhenClosed();
    }
}

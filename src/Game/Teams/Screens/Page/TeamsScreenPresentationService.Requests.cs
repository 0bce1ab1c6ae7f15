using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    private NavigationRequest? _actionAfterLoad;
    private CancellationTokenSource? _requestCancellation;
    private int _requestVersion;
    private bool _busy;
    private bool _showMenuForRequest;
    private bool _saveButtonAvailability;

    /// <summary>Runs one request of the page. A newer one takes its place, and its end then changes nothing any more.</summary>
    /// <param name="showMenu">Keeps the lobby's bar in sight meanwhile.</param>
    private async Task RunRequest(Func<CancellationToken, Task> action, bool showMenu = false)
    {
        if (!_selected || !IsUnlocked)
            return;
        CancelRequest();
        if (!CanUseConnection())
        {
            SetBusy(false);
            return;
        }

        _showMenuForRequest = showMenu;
        _requestCancellation = CancellationTokenSource.CreateLinkedTokenSource(_pageCancellation!.Token);
        var token = _requestCancellation.Token;
        var version = _requestVersion;
        SetStatus(default);
        SetBusy(true);
        try
        {
            await action(token);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Exception(failure, "Teams");
            if (!token.IsCancellationRequested)
                SetError(new(TeamsFloatingTextId.LoadFailed));
        }

        if (version == _requestVersion)
            EndRequest(token, version);
    }

    private void EndRequest(CancellationToken token, int version)
    {
        _requestCancellation?.Dispose();
        _requestCancellation = null;
        var next = _actionAfterLoad;
        (_actionAfterLoad, _showMenuForRequest) = (null, false);
        SetBusy(false);
        if (version == _requestVersion && !token.IsCancellationRequested && _selected && _closeOverlay == null)
            next?.Continue(this);
    }

    /// <summary>Unless a new request follows, the caller must end the busy state as well.</summary>
    private void CancelRequest()
    {
        (_actionAfterLoad, _showMenuForRequest) = (null, false);
        _requestVersion++;
        _requestCancellation?.Cancel();
        _requestCancellation?.Dispose();
        _requestCancellation = null;
    }

    private void SetBusy(bool busy)
    {
        _busy = busy;
        UpdateMenuVisibility();
        if (!_selected)
            return;
        _discoveryRefreshPending |= busy && _discoveryRefreshing;
        UpdateInteractionState();
        if (!busy)
        {
            if (_page != Page.Form)
                RenderRows();
            TryRefreshDiscovery();
        }

        UpdateLoaders();
    }

    private void SetStatus(TeamsFloatingMessage message) => Warnings.WarnTeamsMessage(message);

    /// <summary>On the form the text stays until the next try.</summary>
    private void SetError(TeamsFloatingMessage message)
    {
        SetStatus(message);
        if (_page == Page.Form)
            _form.View?.FormError = Warnings.ResolveTeamsMessage(message);
    }

    private void UpdateInteractionState()
    {
        _saveButtonAvailability = !_busy && !offlineService.IsOffline;
        _form.View?.SaveButton.Interactable = _saveButtonAvailability;
    }

    private bool CanUseConnection()
    {
        if (!offlineService.IsOffline && teamsService.IsConnected)
            return true;
        teamsService.RecoverConnection();
        return false;
    }

    /// <summary>Whether an operation succeeded. If not, the player is told, or the team is gone.</summary>
    private bool UseResult<T>(TeamOperationResult<T>? result, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        if (result is { Success: true })
            return true;
        switch (result?.Error)
        {
            case TeamError.InsufficientLevel when _page == Page.Members && _displayedTeam != null && PlayerLevel < _displayedTeam.TeamMinimumScore:
                SetStatus(new(TeamsFloatingTextId.JoinRequiredLevel, _displayedTeam.TeamMinimumScore));
                break;
            case TeamError.ProfanityDetected or TeamError.TeamFull or TeamError.InsufficientLevel or TeamError.InsufficientCoins or TeamError.ProfanityUnavailable:
                SetStatus(_floatingMessages.Error(result.Error, result.ErrorMessage));
                break;
            case TeamError.Offline or TeamError.Timeout:
                teamsService.RecoverConnection();
                // Lists come with the connection; what was filled in has to be sent again.
                if (_page == Page.Form)
                    SetError(new(TeamsFloatingTextId.GenericFailure));
                break;
            case TeamError.TeamNotFound:
                HandleTeamUnavailable();
                break;
            default:
                SetError(_floatingMessages.Error(result?.Error ?? TeamError.Unknown, result?.ErrorMessage));
                break;
        }

        return false;
    }
}

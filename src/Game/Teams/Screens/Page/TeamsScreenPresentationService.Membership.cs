using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    private const double FirstRetryDelay = 5;
    private const double LongestRetryDelay = 30;

    public void MyTeam()
    {
        if (IsOwnTeam)
            Discover();
        else if (!_busy)
            RunRequest(LoadMyTeamAsync).Forget();
    }

    public void Refresh()
    {
        if (_busy)
            return;
        teamsService.RecoverConnection();
        if (!offlineService.IsOffline && !teamsService.IsConnected)
            SetStatus(new(TeamsFloatingTextId.Reconnecting));
        else if (HasDestination || !_membershipLoaded || IsOwnTeam)
            RunRequest(LoadMyTeamAsync).Forget();
        else if (_displayedTeam != null)
            OpenTeam(_displayedTeam.TeamId);
        else
            RunRequest(LoadDiscoveryAsync).Forget();
    }

    /// <summary>Tries until the backend has said whether the player has a team.</summary>
    private async Task<TeamOperationResult<TeamData>> LoadMembershipWithRetryAsync(CancellationToken token)
    {
        for (var delay = FirstRetryDelay; ; delay = Math.Min(delay * 2, LongestRetryDelay))
        {
            token.ThrowIfCancellationRequested();
            var result = await teamsService.GetMyTeamAsync(token);
            token.ThrowIfCancellationRequested();
            if (result.Success)
                return result;
            await Wait.RealSeconds(delay, token);
        }
    }

    /// <summary>Renews what the page showed last. What changes arrives by signals.</summary>
    private async Task RefreshLastStateAsync(CancellationToken token)
    {
        _listLoads++;
        UpdateLoaders();
        try
        {
            var result = await LoadMembershipWithRetryAsync(token);
            creationService.ReconcileMembership(result.Data);
            TrackScreenImpression();
            OnDiscoveryRefreshRequested();
        }
        catch (OperationCanceledException)
        {
        }
        finally
        {
            _listLoads--;
            UpdateLoaders();
        }
    }

    private async Task<bool> RefreshMembershipAsync(CancellationToken token)
    {
        var result = await LoadMembershipWithRetryAsync(token);
        if (!UseResult(result, token))
            return false;
        creationService.ReconcileMembership(result.Data);
        ApplyMembershipToView(result.Data);
        Render();
        TrackScreenImpression();
        return true;
    }

    private void ApplyMembershipToView(TeamData? team)
    {
        _membershipLoaded = true;
        if (_page == Page.Members && _displayedTeam != null)
        {
            if (_displayedTeam.TeamId == team?.TeamId)
                _displayedTeam = team;
            return;
        }

        _displayedTeam = team;
        _page = team != null ? Page.Chat : Page.Discover;
        ResetListPosition();
    }

    private async Task LoadMyTeamAsync(CancellationToken token)
    {
        var navigation = _pendingNavigation;
        _pendingNavigation = null;
        if (navigation is { DiscoverTeams: true })
        {
            if (!_membershipLoaded && !await RefreshMembershipAsync(token))
                return;
            (_displayedTeam, _page, _searchMode) = (null, Page.Discover, false);
            view.DiscoveryView.SearchInput.Text = "";
            ResetListPosition();
            Render();
            await LoadDiscoveryAsync(token);
            return;
        }

        if (navigation is not { TeamId: { Length: > 0 } target })
        {
            if (await RefreshMembershipAsync(token) && _displayedTeam == null)
                await LoadDiscoveryAsync(token);
            return;
        }

        if ((navigation.HasAction || !_membershipLoaded) && !await RefreshMembershipAsync(token))
            return;
        if (await LoadTeamAsync(target, token))
            _actionAfterLoad = navigation;
    }

    /// <summary>Shows the team of this id on its page. Whatever comes of it, the page waits no longer.</summary>
    private async Task<bool> LoadTeamAsync(string teamId, CancellationToken token)
    {
        try
        {
            var result = await teamsService.GetTeamInfoAsync(teamId, token);
            if (!UseResult(result, token))
                return false;
            if (result.Data?.TeamId != teamId)
            {
                HandleTeamUnavailable();
                return false;
            }

            (_displayedTeam, _loadingTeamDetails, _page) = (result.Data, false, Page.Members);
            Render();
            return true;
        }
        finally
        {
            if (!token.IsCancellationRequested && _loadingTeamDetails)
            {
                _loadingTeamDetails = false;
                UpdateLoaders();
            }
        }
    }

    private void OnTeamUpdated(TeamData? team)
    {
        if (!_selected)
            return;
        var hasChanged = _observedTeamId != team?.TeamId;
        _observedTeamId = team?.TeamId;
        _membershipLoaded = teamsService.HasLoadedMembership;
        if (!_membershipLoaded)
        {
            (_displayedTeam, _page, _discoveryLoaded) = (null, Page.Discover, false);
            _teams = [];
            _popups.CloseConfirmation();
            Render();
            return;
        }

        if (team != null)
        {
            if (hasChanged || _page == Page.Form && !_form.Editing)
                ShowOwnTeam(team);
            else if (_displayedTeam?.TeamId == team.TeamId)
                UpdateDisplayedTeam(team);
        }
        else if (_displayedTeamWasOwn)
        {
            (_page, _displayedTeam) = (Page.Discover, null);
            _popups.CloseConfirmation();
            SetStatus(new(TeamsFloatingTextId.MembershipChanged));
        }

        Render();
        TryRefreshDiscovery();
    }

    private void UpdateDisplayedTeam(TeamData team)
    {
        (_displayedTeam, _loadingTeamDetails) = (team, false);
        if (teamsService.IsLeader || _page != Page.Form)
            return;
        // A player who no longer leads the team can't go on editing it.
        _form.Close();
        _page = Page.Members;
        _popups.CloseConfirmation();
    }

    private void ShowOwnTeam(TeamData? team)
    {
        if (team != null && _closeOverlay != null)
        {
            if (_overlayTransferPending)
                return;
            _overlayTransferPending = true;
            CloseOverlayAndNavigateAsync(_closeOverlay, new(team.TeamId, team, _analyticsSource, null, discoverTeams: false)).Forget();
            return;
        }

        _form.Close();
        _membershipLoaded = true;
        _displayedTeam = team ?? teamsService.CurrentTeam;
        _page = _displayedTeam != null ? Page.Chat : Page.Discover;
        _popups.CloseConfirmation();
        ResetListPosition();
        Render();
    }

    private void OnOfflineModeChanged()
    {
        if (!_selected)
            return;
        if (offlineService.IsOffline)
        {
            var keepsChat = _page == Page.Chat && IsOwnTeam;
            if (!keepsChat)
                view.ChatView.SetVisible(false);
            CancelRequest();
            SetBusy(false);
            _popups.CloseConfirmation();
            if (!keepsChat)
                teamsService.RecoverConnection();
        }
        else
        {
            Refresh();
        }

        Render();
    }

    private void OnLocalAppearanceChanged()
    {
        if (_selected)
            Render();
    }

    private void HandleTeamUnavailable()
    {
        (_loadingTeamDetails, _displayedTeam, _page) = (false, null, Page.Discover);
        (_searchMode, _discoveryLoaded) = (false, false);
        _teams = [];
        view.DiscoveryView.SearchInput.Text = "";
        _discoveryRefreshPending = true;
        _popups.CloseConfirmation();
        ResetListPosition();
        Render();
        SetStatus(new(TeamsFloatingTextId.TeamUnavailable));
        TryRefreshDiscovery();
    }
}

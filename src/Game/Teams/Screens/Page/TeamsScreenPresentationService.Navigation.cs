using Oravine.Game.Interface.Screens;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Leaderboard;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    private const string ProfileSource = "profile";

    private static readonly Action<TeamsScreenPresentationService> JoinAction = static screen => screen.Join();

    private Func<Task>? _closeOverlay;
    private bool _overlayTransferPending;
    private bool _profileOpenedFromInfo;
    private bool _showMenuForProfileContinuation;

    /// <summary>Another feature sends the player somewhere, and the way there has not begun yet.</summary>
    private bool HasDestination => _pendingNavigation is { TeamId.Length: > 0 } or { DiscoverTeams: true };

    private bool ShouldHideMenuForInfo =>
        _initialized && _selected && _closeOverlay == null && IsUnlocked && _membershipLoaded
        && _page == Page.Members && _displayedTeam != null
        && !_showMenuForRequest && !_showMenuForProfileContinuation && !_popups.HasMenuVisiblePopup
        && (!profileDisplay.IsOpen || _profileOpenedFromInfo);

    /// <param name="teamId">None for the player's own team.</param>
    public static void OpenFromLeaderboard(string? teamId, bool join, string? source, TeamData? summary) =>
        NavigateToTeam(new(teamId, summary, source, join ? JoinAction : null, discoverTeams: false));

    public static void OpenFromLeaderboard(TeamLeaderboardEntry entry) =>
        NavigateToTeam(new(entry.TeamId, Summarize(entry), "teams_leaderboard", null, discoverTeams: false));

    public static void OpenDiscovery(string source) => NavigateToTeam(new(null, null, source, null, discoverTeams: true));

    /// <summary>What a leaderboard knows of a team.</summary>
    public static TeamData Summarize(TeamLeaderboardEntry entry) => new()
    {
        TeamId = entry.TeamId ?? "",
        TeamName = entry.Name,
        TeamBadge = entry.TeamBadge,
        MembersCount = entry.MembersCount,
        MaxMembers = entry.MaxMembers,
        TeamScore = (int)Math.Clamp(entry.Score, 0, int.MaxValue),
    };

    public void OpenTeam(string teamId)
    {
        if (!_selected || !IsUnlocked || _busy && _page != Page.Discover || !CanUseConnection())
            return;
        CancelRequest();
        if (_teams.Find(team => team.TeamId == teamId) is { } listed)
        {
            (_displayedTeam, _loadingTeamDetails, _page) = (Summarize(listed), true, Page.Members);
            ResetListPosition();
            Render();
        }

        RunRequest(async token =>
        {
            if (await LoadTeamAsync(teamId, token))
                ResetListPosition();
        }).Forget();
    }

    public void Back()
    {
        if (_closeOverlay != null)
        {
            _closeOverlay().Forget();
            return;
        }

        if (_loadingTeamDetails)
        {
            CancelRequest();
            _loadingTeamDetails = false;
            SetBusy(false);
        }

        if (_page == Page.Form)
        {
            CancelForm();
            return;
        }

        if (IsOwnTeam)
        {
            _page = Page.Chat;
        }
        else if (teamsService.CurrentTeam is { } own)
        {
            (_displayedTeam, _page) = (own, Page.Members);
            ResetListPosition();
        }
        else if (_searchMode)
        {
            (_displayedTeam, _page) = (null, Page.Discover);
        }
        else
        {
            Discover();
            return;
        }

        Render();
    }

    public void OpenOverlay(TeamData summary, Func<Task> close)
    {
        Initialize();
        EndSession();
        (_closeOverlay, _overlayTransferPending, _selected) = (close, false, true);
        _analyticsSource = "leaderboard_tooltip";
        _pageCancellation = new();
        _membershipLoaded = teamsService.HasLoadedMembership;
        _observedTeamId = teamsService.CurrentTeam?.TeamId;
        (_displayedTeam, _page, _loadingTeamDetails) = (summary, Page.Members, true);
        Render();
        RunRequest(async token =>
        {
            if (_membershipLoaded || await RefreshMembershipAsync(token))
                await LoadTeamAsync(summary.TeamId, token);
        }).Forget();
    }

    public void UpdateMenuVisibility()
    {
        if (ShouldHideMenuForInfo)
            _infoMenuVisibility.SetHidden(UIContainer.Instance?.MenuManager.MenuScreen?.CanvasGroup, hidden: true);
        else
            _infoMenuVisibility.Restore();
    }

    private static void NavigateToTeam(NavigationRequest navigation)
    {
        if (UIContainer.Instance?.MenuManager is not { } menu)
            return;
        var page = menu.GetPageNumberByName(TeamsScreen.Name);
        if (page < 0 || !menu.HasPage(page))
            return;
        _navigation = navigation;
        if (_active is { _selected: true })
            _active.OnPageSelected(navigation.Source);
        else
            menu.OpenPageSlowly(page);
    }

    private static async Task CloseOverlayAndNavigateAsync(Func<Task> close, NavigationRequest navigation)
    {
        try
        {
            await close();
            NavigateToTeam(navigation);
        }
        catch (OperationCanceledException)
        {
        }
    }

    private static TeamData Summarize(TeamListItemData listed) => new()
    {
        TeamId = listed.TeamId,
        TeamName = listed.TeamName,
        TeamBadge = listed.TeamBadge,
        TeamType = listed.TeamType,
        TeamMinimumScore = listed.TeamMinimumScore,
        MembersCount = listed.MembersCount,
        MaxMembers = listed.MaxMembers,
        TeamScore = listed.TeamScore,
        JoinRequestPending = listed.JoinRequestPending,
    };

    /// <summary>An overlay leaves actions to the page itself: it closes, and the page runs them. True when the caller must stop.</summary>
    private bool TransferOverlayAction(Action<TeamsScreenPresentationService> action)
    {
        if (_closeOverlay == null)
            return false;
        if (_overlayTransferPending || _busy || _loadingTeamDetails || _displayedTeam == null)
            return true;
        _overlayTransferPending = true;
        CloseOverlayAndNavigateAsync(_closeOverlay, new(_displayedTeam.TeamId, _displayedTeam, _analyticsSource, action, discoverTeams: false)).Forget();
        return true;
    }
}

using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    private const string HomeBadgeSource = "home_badge";

    private TeamsScreenState? _pageState;
    private string? _screenImpressionPage;
    private string? _detailsImpressionKey;

    private void Render()
    {
        ShowPageState();
        UpdateOwnProfile(teamsService.CurrentTeam);
        if (teamsService.CurrentTeam != _displayedTeam)
            UpdateOwnProfile(_displayedTeam);
        TrackDetailsImpression();
        if (!IsUnlocked)
        {
            view.LockedView.ShowUnlockLevel(configuration.UnlockLevel, tutorial.IsLevelUnlocked);
            view.ChatView.SetVisible(false);
        }
        else if (offlineService.IsOffline && !(_page == Page.Chat && IsOwnTeam))
        {
            UpdateInteractionState();
            view.ChatView.LivesView.SetCardsVisible(false);
            view.ChatView.SetVisible(false);
            RenderRows();
            UpdateMenuVisibility();
            return;
        }
        else
        {
            UpdateInteractionState();
            RenderUnlockedPage();
        }

        UpdateMenuVisibility();
        TrackScreenImpression();
    }

    // The form lies over the state before it.
    private void ShowPageState()
    {
        var state = !IsUnlocked ? TeamsScreenState.Locked
            : !_membershipLoaded && !offlineService.IsOffline ? TeamsScreenState.Loading
            : _page switch
            {
                Page.Members => TeamsScreenState.TeamInfo,
                Page.Chat => TeamsScreenState.MyTeam,
                Page.Discover => TeamsScreenState.TeamsList,
                _ => _pageState,
            };
        if (state == _pageState)
            return;
        view.MemberTooltip.Close();
        _pageState = state;
        if (state is { } shown)
            view.ShowState(shown);
    }

    private void RenderUnlockedPage()
    {
        var showsChat = _page == Page.Chat && IsOwnTeam;
        _displayedTeamWasOwn = IsOwnTeam;
        view.ChatView.SetVisible(showsChat && _selected);
        view.ChatView.LivesView.SetCardsVisible(showsChat && _selected);
        if (showsChat)
            view.ChatView.RenderJoinRequests();
        if (_displayedTeam != null)
            RenderTeam(_displayedTeam);
        if (_page != Page.Form)
            RenderRows();
    }

    private void UpdateLoaders()
    {
        var isOpen = _selected && IsUnlocked && !offlineService.IsOffline;
        view.DiscoveryView.ShowLoading(isOpen && _page == Page.Discover && !_discoveryLoaded && (_listLoads >= 1 || _busy));
        view.DetailsView.ShowLoading(isOpen && _page == Page.Members && _loadingTeamDetails && (_busy || _discoveryRefreshing));
    }

    private void TrackDetailsImpression()
    {
        var key = _page == Page.Members ? _displayedTeam?.TeamId : null;
        if (_selected && IsUnlocked && key != null && _membershipLoaded && key != _detailsImpressionKey)
        {
            TeamsAnalytics.Track(
                "teams_team_info_impression",
                ("team_id", key),
                ("source", _analyticsSource),
                ("is_own_team", IsOwnTeam),
                ("team_type", $"{_displayedTeam!.TeamType}"),
                ("members_count", _displayedTeam.MembersCount),
                ("max_members", _displayedTeam.MaxMembers));
        }

        _detailsImpressionKey = key;
    }

    private void TrackLockedPage()
    {
        TrackScreenImpression();
        if (tutorial.IsLevelUnlocked)
            return;
        TeamsAnalytics.Track(
            "teams_locked_page_impression",
            ("player_level", PlayerLevel),
            ("unlock_level", configuration.UnlockLevel),
            ("source", _analyticsSource),
            ("lock_reason", "below_level"));
    }

    /// <summary>Once for each part of the page in a session.</summary>
    private void TrackScreenImpression()
    {
        if (!_selected || !tutorial.IsEnabled || IsUnlocked && !_membershipLoaded)
            return;
        var name = !IsUnlocked ? "locked" : _page switch
        {
            Page.Chat => "my_team",
            Page.Form => _form.Editing ? "edit" : "create",
            Page.Members => "members",
            _ => _searchMode ? "search" : "discover",
        };

        // The state of the cards is still on its way. The service tells when it is there.
        if (name == _screenImpressionPage || name == "my_team" && cardsService is { IsEnabled: true, HasLoadedState: false })
            return;
        _screenImpressionPage = name;
        TeamsAnalytics.Track(
            "teams_screen_impression",
            ("access_state", tutorial.AccessState),
            ("source", _analyticsSource == "album_card_ask" ? "album_ask" : _analyticsSource),
            ("card_request_status", name == "my_team" ? CardRequestStatus() : null),
            ("team_id", teamsService.CurrentTeam?.TeamId),
            ("page", name));
    }

    private string CardRequestStatus() =>
        !cardsService.IsEnabled ? "disabled"
        : cardsService.CooldownSeconds >= 1 ? "cooldown"
        : cardTrading.GetRequestableCards().Count == 0 ? "all_collected"
        : "available";
}

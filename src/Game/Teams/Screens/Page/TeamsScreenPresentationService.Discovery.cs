using System.Diagnostics;
using System.Globalization;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Discovery;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    private const int RefreshedTeams = 50;

    // The last recommendations. They come back at once when a search is cleared.
    private List<TeamListItemData>? _recommendedTeams;
    private bool _discoveryLoaded;
    private bool _discoveryFailed;
    private bool _discoveryRefreshPending;
    private bool _discoveryRefreshing;
    private int _listLoads;

    private bool ShowsTeamOfOthers => _page == Page.Members && !IsOwnTeam;

    private void Discover()
    {
        if (!_selected || _busy)
            return;
        if (_searchMode)
        {
            _discoveryLoaded = false;
            _teams = [];
        }

        _searchMode = false;
        view.DiscoveryView.SearchInput.Text = "";
        _popups.CloseConfirmation();
        (_displayedTeam, _page) = (null, Page.Discover);
        Render();
        RunRequest(LoadListAsync).Forget();
    }

    private Task LoadListAsync(CancellationToken token) => _membershipLoaded ? LoadDiscoveryAsync(token) : LoadMyTeamAsync(token);

    private async Task LoadDiscoveryAsync(CancellationToken token)
    {
        var (query, searchMode) = (SearchQuery, _searchMode);
        if (query.Length is 1 or 2)
        {
            SetError(new(TeamsFloatingTextId.SearchTooShort));
            return;
        }

        var isSearch = query.Length > 0;
        var operationId = Guid.NewGuid().ToString();
        var limit = isSearch ? configuration.SearchMaxResults : configuration.MaxResults;
        var started = Stopwatch.GetTimestamp();
        var (outcome, error, found) = (TeamsAnalytics.Cancelled, TeamError.None, 0);
        if (isSearch)
        {
            TeamsAnalytics.Track(
                "teams_search_submitted",
                ("query_length", TeamsAnalytics.CharacterCount(query)),
                ("search_mode", "substring"),
                ("request_limit", limit),
                ("operation_id", operationId));
        }

        _listLoads++;
        ShowDiscoveryFailure(false);
        UpdateLoaders();
        try
        {
            var result = isSearch
                ? await teamsService.SearchTeamsAsync(query, limit, token)
                : await teamsService.GetRecommendedTeamsAsync(limit, token);
            token.ThrowIfCancellationRequested();
            error = result.Error;
            outcome = TeamsAnalytics.Result(error);

            // The player may look at something else by now.
            if (_page != Page.Discover || _searchMode != searchMode || query != SearchQuery)
                return;
            if (!UseResult(result, token))
            {
                ShowDiscoveryFailure(true);
                return;
            }

            _teams = result.Data ?? [];
            if (!isSearch)
                _recommendedTeams = [.. _teams];
            found = _teams.Count;
            _discoveryLoaded = true;
            ResetListPosition();
            Render();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            (outcome, error) = ("rejected", TeamError.Unknown);
            throw;
        }
        finally
        {
            _listLoads--;
            UpdateLoaders();
            TeamsAnalytics.Track(
                isSearch ? "teams_search_results" : "teams_discovery_results",
                ("operation_id", operationId),
                ("request_limit", limit),
                ("results_count", found),
                ("duration_ms", (long)Stopwatch.GetElapsedTime(started).TotalMilliseconds),
                ("result", outcome),
                ("error_code", TeamsAnalytics.ErrorCode(error)));
        }
    }

    private void OnDiscoveryRefreshRequested()
    {
        if (!_selected)
            return;
        if (HasDestination && !_busy)
        {
            // The visit began without a connection. Now it can go where it was to lead.
            RunRequest(LoadMyTeamAsync).Forget();
            return;
        }

        _discoveryRefreshPending = true;
        TryRefreshDiscovery();
    }

    private void TryRefreshDiscovery()
    {
        if (!_discoveryRefreshPending || _discoveryRefreshing || !_selected || _busy || !IsUnlocked
            || offlineService.IsOffline || _page != Page.Discover && !ShowsTeamOfOthers)
            return;
        _discoveryRefreshing = true;
        RefreshDiscoveryAsync(_pageCancellation!.Token).Forget();
    }

    /// <summary>Renews what the player sees without a word, also when it fails.</summary>
    private async Task RefreshDiscoveryAsync(CancellationToken token)
    {
        _listLoads++;
        UpdateLoaders();
        try
        {
            do
            {
                _discoveryRefreshPending = false;
                await (_page == Page.Members ? RefreshDisplayedTeamAsync(token) : RefreshListAsync(token));
            }
            while (_discoveryRefreshPending && !_busy && !offlineService.IsOffline && (_page == Page.Discover || ShowsTeamOfOthers));
        }
        catch (OperationCanceledException)
        {
        }
        finally
        {
            _discoveryRefreshing = false;
            _listLoads--;
            UpdateLoaders();
            if (_selected)
                TryRefreshDiscovery();
        }
    }

    private async Task RefreshDisplayedTeamAsync(CancellationToken token)
    {
        var teamId = _displayedTeam!.TeamId;
        var result = await teamsService.GetTeamInfoAsync(teamId, token);
        token.ThrowIfCancellationRequested();
        if (_busy || _page != Page.Members || _displayedTeam?.TeamId != teamId)
            return;
        if (result is { Success: true, Data: { } team })
            _displayedTeam = team;
        else if (!_loadingTeamDetails)
            return;
        _loadingTeamDetails = false;
        Render();
    }

    private async Task RefreshListAsync(CancellationToken token)
    {
        var (text, searchMode) = (view.DiscoveryView.SearchInput.Text, _searchMode);
        if (searchMode && text.Trim().Length < ShortestQuery)
            return;
        ShowDiscoveryFailure(false);
        var result = searchMode
            ? await teamsService.SearchTeamsAsync(text.Trim(), RefreshedTeams, token)
            : await teamsService.GetRecommendedTeamsAsync(RefreshedTeams, token);
        token.ThrowIfCancellationRequested();
        if (_busy || _page != Page.Discover || _searchMode != searchMode || view.DiscoveryView.SearchInput.Text != text)
            return;
        if (!result.Success)
        {
            ShowDiscoveryFailure(true);
            return;
        }

        _teams = result.Data ?? [];
        if (!searchMode)
            _recommendedTeams = [.. _teams];
        _discoveryLoaded = true;
        RenderRows();
    }

    /// <summary>A list that never came says so. One that is there stays.</summary>
    private void ShowDiscoveryFailure(bool failed)
    {
        failed &= !_discoveryLoaded;
        if (failed == _discoveryFailed)
            return;
        _discoveryFailed = failed;
        RenderRows();
    }

    private void RenderRows()
    {
        var scroll = view.DetailsView.ScrollOffset;
        UpdateLoaders();
        view.MemberTooltip.Close();
        if (offlineService.IsOffline)
        {
            ResizeRows(0);
            ShowWayOn();
            view.DiscoveryView.ShowState(_searchMode, shortQuery: false, loadedEmpty: false, unavailable: true);
            ShowEmptyText(LocalizationUtil.GetTranslationOrDefault("teams_offline_message", "No Internet Connection"));
            return;
        }

        if (!IsUnlocked)
        {
            ResizeRows(0);
            ShowEmptyText(LockedText());
            return;
        }

        RenderMembers(scroll);
        RenderTeams();
        ShowEmptyText(EmptyText());
    }

    private void RenderMembers(float scroll)
    {
        var details = view.DetailsView;
        if (_page != Page.Members || _displayedTeam == null)
        {
            details.ResizeRows(0);
            return;
        }

        _rankedMembers.Clear();
        _rankedMembers.AddRange(_displayedTeam.Members.Order(Comparer<TeamMemberData>.Create(TeamMemberData.CompareProgress)));
        details.ResizeRows(_rankedMembers.Count);
        foreach (var (i, member) in _rankedMembers.Index())
        {
            RenderMemberRow(details.Rows[i], member);
            details.Rows[i].ShowMemberRank(i + 1, teamsService.IsCurrentUser(member.UserId));
        }

        details.RestoreScrollOffset(scroll);
    }

    private void RenderTeams()
    {
        var discovery = view.DiscoveryView;
        discovery.ResizeRows(_page == Page.Discover ? _teams.Count : 0);
        if (_page != Page.Discover)
            return;
        foreach (var (i, team) in _teams.Index())
            RenderTeamRow(discovery.Rows[i], team);
        ShowWayOn();
        discovery.ShowState(_searchMode, IsQueryShort, loadedEmpty: _teams.Count == 0 && (_discoveryLoaded || _discoveryFailed), unavailable: false);
    }

    // Nothing while it isn't known whether the player has a team.
    private void ShowWayOn()
    {
        var isKnown = _closeOverlay == null && _membershipLoaded;
        view.DiscoveryView.ShowWayOn(canCreate: isKnown && !teamsService.IsInTeam, hasTeam: isKnown && teamsService.IsInTeam);
    }

    private void RenderTeamRow(TeamsListRowView row, TeamListItemData team)
    {
        row.Show(team.TeamName, "", TeamTypeLabel(team.TeamType), BadgeLabel(team.TeamBadge), "", Open, "", null, BadgeSprite(team.TeamBadge));
        row.ShowCapacity(team.MembersCount, team.MaxMembers, team.FriendCount > 0);
        row.ShowFriendAmount(team.FriendCount);
        row.ShowTeamState(team.JoinRequestPending, team.FriendCount > 0);

        void Open()
        {
            if (team.JoinRequestPending)
                ShowPendingRequest();
            else
                OpenTeam(team.TeamId);
        }
    }

    private void ShowEmptyText(string text)
    {
        view.DiscoveryView.EmptyText.Text = text;
        view.DetailsView.EmptyText.Text = _page == Page.Members && view.DetailsView.Rows.Count == 0 ? text : "";
    }

    private string LockedText() => string.Create(CultureInfo.InvariantCulture,
        $"{tutorial.LockedMessage}\n\n{Translated("teams_teaser_text", "When you join a team you will get:")}\n"
        + $"{Translated("teams_teaser_free_lives", "FREE lives")}  ·  {Translated("teams_teaser_free_coins", "FREE coins")}");

    private string EmptyText()
    {
        if (!_membershipLoaded)
            return TeamsText.Get("Connecting to your team…");
        if (_page == Page.Members)
            return _loadingTeamDetails ? TeamsText.Get("Loading members…") : "The roster is unavailable. Please try again.";
        if (_searchMode && IsQueryShort)
            return Translated("teams_search_min_chars_warning", "Type at least three characters");
        if (!_discoveryLoaded)
            return _discoveryFailed ? TeamsText.Get("Couldn't load teams. Please try again.") : "";
        return _searchMode
            ? Translated("teams_search_no_results", "There are no results for this name")
            : Translated("teams_browse_no_teams_to_show", "Sorry, no teams to show.\nPlease try later");
    }

    private static string Translated(string key, string fallback) => LocalizationUtil.GetTranslationOrDefault(key, fallback);

    private void ResetListPosition()
    {
        var list = _page == Page.Members ? view.DetailsView.ListScrollRect : view.DiscoveryView.ListScrollRect;
        list.StopMovement();
        list.NormalizedPosition = Vector2.One;
    }
}

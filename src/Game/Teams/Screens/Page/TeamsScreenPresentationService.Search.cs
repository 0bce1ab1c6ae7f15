using System.Globalization;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Teams.Screens.Page;

public sealed partial class TeamsScreenPresentationService
{
    private const int ShortestQuery = 3;

    private bool _searchMode;

    // The last search that was sent and not abandoned, and the one that still runs.
    private string? _lastSearchQuery;
    private string? _runningSearchQuery;
    private CancellationTokenSource? _searchCancellation;

    private string SearchQuery => view.DiscoveryView.SearchInput.Text.Trim();

    // As the player counts: a family of emoji is one character.
    private bool IsQueryShort => new StringInfo(SearchQuery).LengthInTextElements < ShortestQuery;

    private bool CanSearch => _selected && IsUnlocked && _page == Page.Discover;

    private void OnSearchSubmitted(string query) => Search();

    private void OnSearchFocused(string text)
    {
        if (!_searchMode)
            ShowSearch();
    }

    private void OnSearchChanged(string query)
    {
        if (!CanSearch)
            return;
        if (string.IsNullOrWhiteSpace(query))
            ClearSearch();
        else if (_searchMode)
            RenderRows();
        else
            ShowSearch();
    }

    private void ShowSearch()
    {
        if (!CanSearch)
            return;
        _searchMode = true;
        StartSearchPolling();
        ShowEmptyList();
    }

    private void Search()
    {
        if (!CanSearch)
            return;
        var query = SearchQuery;
        if (_searchMode && query.Length == 0)
        {
            ClearSearch();
            return;
        }

        if (IsQueryShort)
        {
            SetStatus(new(TeamsFloatingTextId.SearchTooShort));
            return;
        }

        // A search that failed, or never left for want of a connection, may be tried again.
        if (query == _runningSearchQuery || query == _lastSearchQuery && _discoveryLoaded)
            return;
        _searchMode = true;
        StartSearchPolling();
        ShowEmptyList();
        RunRequest(token => SearchAsync(query, token)).Forget();
    }

    private async Task SearchAsync(string query, CancellationToken token)
    {
        (_lastSearchQuery, _runningSearchQuery) = (query, query);
        try
        {
            await LoadListAsync(token);
        }
        finally
        {
            if (_runningSearchQuery == query)
                _runningSearchQuery = null;
            // An answer that came while the text was another one was not shown.
            if ((token.IsCancellationRequested || query != SearchQuery) && _lastSearchQuery == query)
                _lastSearchQuery = null;
        }
    }

    private void ShowEmptyList()
    {
        (_displayedTeam, _page, _discoveryLoaded, _discoveryFailed) = (null, Page.Discover, false, false);
        _teams = [];
        Render();
    }

    private void ClearSearch()
    {
        StopSearchPolling();
        CancelRequest();
        _searchMode = false;
        view.DiscoveryView.SearchInput.Text = "";
        (_displayedTeam, _page, _discoveryLoaded) = (null, Page.Discover, _recommendedTeams != null);
        _teams = [.. _recommendedTeams ?? []];
        SetBusy(false);
        ResetListPosition();
        Render();
        if (!_discoveryLoaded)
            RunRequest(LoadListAsync).Forget();
    }

    private void StartSearchPolling()
    {
        if (_searchCancellation != null)
            return;
        _searchCancellation = CancellationTokenSource.CreateLinkedTokenSource(_pageCancellation!.Token);
        PollSearchAsync(_searchCancellation.Token).Forget();
    }

    private void StopSearchPolling()
    {
        _searchCancellation?.Cancel();
        _searchCancellation?.Dispose();
        (_searchCancellation, _lastSearchQuery, _runningSearchQuery) = (null, null, null);
    }

    /// <summary>Searches by itself once the player has stopped typing.</summary>
    private async Task PollSearchAsync(CancellationToken token)
    {
        try
        {
            while (true)
            {
                await Wait.UnscaledSeconds(1, token);
                if (CanSearch && _searchMode && !IsQueryShort && SearchQuery != _lastSearchQuery && !offlineService.IsOffline && teamsService.IsConnected)
                    Search();
            }
        }
        catch (OperationCanceledException)
        {
        }
    }
}

/*
 * Finds teams to recommend and teams that match a typed query; both go through DiscoverAsync,
 * which builds the payload and lets ReadPagesAsync collect the pages. While connected, callers who
 * want the same number of recommendations share one running load, whose result is kept in
 * RecommendedTeams while the player has no team. Without a connection, recommendations are read
 * for the one caller and not kept.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Teams.Service.Friends;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service;

// Recommendations and the search.
public sealed partial class TeamsService
{
    /// <summary>
    /// Five pages of ten ask for at most 50 rows, so a higher limit can end with fewer teams than
    /// it allows.
    /// </summary>
    private const int PageSize = 10;
    private const int MostPages = 5;

    private bool _preloadRecommendations;
    private Task<TeamOperationResult<List<TeamListItemData>>>? _recommendationsRequest;
    private int _recommendationsLimit;

    public List<TeamListItemData>? RecommendedTeams { get; private set; }

    private bool IsLoadingRecommendations => _recommendationsRequest is { IsCompleted: false };

    public void PreloadRecommendations()
    {
        // Set before the check, so that a call made too early is not lost: RefreshMembershipAsync
        // calls this again once the team has been read.
        _preloadRecommendations = true;
        if (IsConnected && HasLoadedMembership && !IsInTeam && RecommendedTeams == null && !IsLoadingRecommendations)
            GetRecommendedTeamsAsync(configuration.MaxResults, _connectionLifetime!.Token).Forget(LogTag);
    }

    public async Task<TeamOperationResult<List<TeamListItemData>>> GetRecommendedTeamsAsync(int maxResults, CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        if (!IsConnected)
            return await DiscoverAsync(null, maxResults, cancellationToken);

        // Clamping first lets calls share a load: with MaxResults 20, requests for 30 and 50 both
        // become 20. MaxResults must be at least 1, or Math.Clamp throws.
        var limit = Math.Clamp(maxResults, 1, configuration.MaxResults);
        if (!IsLoadingRecommendations || _recommendationsLimit != limit)
            (_recommendationsLimit, _recommendationsRequest) = (limit, LoadRecommendationsAsync(limit, _connectionLifetime!.Token));
        // Cancelling ends only this caller's wait. The load itself hangs on the connection token,
        // since others may be waiting for it.
        return await _recommendationsRequest!.WaitAsync(cancellationToken);
    }

    public Task<TeamOperationResult<List<TeamListItemData>>> SearchTeamsAsync(string query, int maxResults, CancellationToken cancellationToken = default) =>
        DiscoverAsync(query, maxResults, cancellationToken);

    private async Task<TeamOperationResult<List<TeamListItemData>>> LoadRecommendationsAsync(int limit, CancellationToken connectionToken)
    {
        try
        {
            var result = await DiscoverAsync(null, limit, connectionToken);
            // The player may have joined a team while the load ran; the caller still gets the
            // list, but it is not kept.
            if (result.Success && !connectionToken.IsCancellationRequested && !IsInTeam)
                RecommendedTeams = result.Data;
            return result;
        }
        catch (OperationCanceledException)
        {
            // The connection has ended, which none of the callers who share this request asked for.
            return Failure<List<TeamListItemData>>(Disconnected());
        }
    }

    /// <param name="query">Null for recommendations.</param>
    private async Task<TeamOperationResult<List<TeamListItemData>>> DiscoverAsync(string? query, int maxResults, CancellationToken cancellationToken)
    {
        var limit = Math.Clamp(maxResults, 1, query == null ? configuration.MaxResults : configuration.SearchMaxResults);
        var payload = new JObject
        {
            ["maxResults"] = limit, ["pageSize"] = PageSize, [TeamsFriendHashes.Key] = TeamsFriendHashes.From(friends.GetFriendIds(), IsCurrentUser),
        };
        // " Red Foxes " is sent as "red foxes", while the signal below carries the query as it was
        // typed.
        if (query != null)
            payload["userSearchQuery"] = query.Trim().ToLowerInvariant();

        TeamOperationResult<List<TeamListItemData>> result;
        try
        {
            result = await ReadPagesAsync(payload, limit, cancellationToken);
        }
        catch (Exception e) when (TeamsResponseParser.IsMalformed(e))
        {
            return InvalidResponse<List<TeamListItemData>>(e);
        }

        if (result.Success && query != null)
            SignalBus.Get<TeamSearchPerformedSignal>().Invoke(query);
        return result;
    }

    private async Task<TeamOperationResult<List<TeamListItemData>>> ReadPagesAsync(JObject payload, int limit, CancellationToken cancellationToken)
    {
        var teams = new List<TeamListItemData>();
        var (seenTeams, seenCursors) = (new HashSet<string>(), new HashSet<string>());
        for (var page = 0; page < MostPages; page++)
        {
            var response = await RequestAsync(TeamActions.Discover, payload, cancellationToken);
            if (!response.Success)
                return Failure<List<TeamListItemData>>(response);

            var rows = TeamsResponseParser.ParseDiscovery(response.Data, configuration.ActivityHighScore);
            // The room left is computed before rows are added. With limit 15, page one gives 10
            // teams; if page two repeats 2 of them, Take(5) picks from the 8 new ones and the list
            // is full.
            teams.AddRange(rows.Where(row => seenTeams.Add(row.TeamId)).Take(limit - teams.Count));
            if (teams.Count == limit || (string?)response.Data!["nextCursor"] is not { Length: > 0 } cursor)
                break;
            // A cursor seen before would fetch the same pages again, so the whole discovery fails
            // instead of going round until MostPages.
            if (!seenCursors.Add(cursor))
                throw new FormatException("Discovery cursor repeated.");
            // The same payload serves each page. By now the last answer has been checked against
            // the old cursor, so changing it here does not disturb that check.
            payload["cursor"] = cursor;
        }

        return TeamOperationResult<List<TeamListItemData>>.Succeeded(teams);
    }
}

using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Teams.Service.Friends;
using Oravine.Game.Teams.Service.Http;

namespace Oravine.Game.Teams.Service.Leaderboard;

/// <summary>One call brings both lists.</summary>
public sealed class TeamsLeaderboardService(
    HttpProxyFactory proxies, IBackendConfiguration backend, IUserInfo user, ITeamsFriendsProvider friends) : ITeamsLeaderboardService
{
    private const int MostEntries = 100;

    private readonly HttpProxy _http = proxies.Create(new() { RetryAttempts = 0, Timeout = 15, VerboseLogging = false });
    private readonly TeamsLeaderboardCache _cache = new();

    private string CurrentScope => $"{backend.ApiGatewayHostName}:{user.UserIdHash}:{user.CountryCode}";

    public static JObject CreateFriendsPayload(IEnumerable<string?> friendIds, string? ownId) =>
        new() { [TeamsFriendHashes.Key] = TeamsFriendHashes.From(friendIds, id => id.Equals(ownId, StringComparison.OrdinalIgnoreCase)) };

    public static List<TeamLeaderboardEntry> ParseGlobal(JToken? response) => ParseRegion(response, "global");

    public static List<TeamLeaderboardEntry> ParseCountry(JToken? response) => ParseRegion(response, "country");

    public bool TryGetCached(bool isCountry, [NotNullWhen(true)] out List<TeamLeaderboardEntry>? entries) =>
        _cache.TryGet(CurrentScope, isCountry, out entries);

    public Task<TeamOperationResult<List<TeamLeaderboardEntry>>> GetGlobalAsync(CancellationToken token = default) => LoadAsync(isCountry: false, token);

    public Task<TeamOperationResult<List<TeamLeaderboardEntry>>> GetCountryAsync(CancellationToken token = default) => LoadAsync(isCountry: true, token);

    private static List<TeamLeaderboardEntry> ParseRegion(JToken? response, string region) =>
        ((response as JObject)?[region] as JObject)?["users"] is JArray rows
            ? [.. rows.Select(ParseEntry).OrderBy(entry => entry.Rank).Take(MostEntries)]
            : throw new FormatException($"Missing {region} team leaderboard.");

    // The backend counts ranks from 0.
    private static TeamLeaderboardEntry ParseEntry(JToken item, int index)
    {
        var row = item as JObject ?? throw new FormatException("Invalid team leaderboard entry.");
        return new(
            TeamId: (string?)row["teamId"] is { Length: > 0 } teamId ? teamId : throw new FormatException("Missing team identifier."),
            Name: (string?)row["teamName"] ?? "",
            TeamBadge: (string?)row["teamBadge"],
            Rank: ((int?)row["rank"] ?? index) + 1,
            MembersCount: (int?)row["membersCount"] ?? 0,
            MaxMembers: (int?)row["maxMembers"] ?? 0,
            FriendCount: (int?)row["friendCount"] is { } friendCount ? Math.Max(0, friendCount) : null,
            Score: (long?)row["totalScore"] ?? 0);
    }

    private async Task<TeamOperationResult<List<TeamLeaderboardEntry>>> LoadAsync(bool isCountry, CancellationToken token)
    {
        var scope = CurrentScope;
        var countryCode = string.IsNullOrEmpty(user.CountryCode) ? "US" : user.CountryCode;
        var body = CreateFriendsPayload(friends.GetFriendIds(), user.UserIdHash);
        var reply = await TeamsHttpClient.Run(
            () => _http.Post<JToken>(backend.Address($"api/v1/team-leaderboard/{countryCode}"), body, Guid.NewGuid()), Guid.Empty, token);
        token.ThrowIfCancellationRequested();
        try
        {
            // An exchange that failed has no lists either.
            var (global, country) = (ParseGlobal(reply.Data), ParseCountry(reply.Data));
            if (scope == CurrentScope)
                _cache.Store(scope, global, country);
            return TeamOperationResult<List<TeamLeaderboardEntry>>.Succeeded(isCountry ? country : global);
        }
        catch (Exception e) when (TeamsResponseParser.IsMalformed(e))
        {
            return TeamOperationResult<List<TeamLeaderboardEntry>>.Failed(TeamError.Unknown, "Unable to load the Teams leaderboard. Please try again.");
        }
    }
}

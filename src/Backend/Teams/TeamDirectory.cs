using System.Globalization;
using System.Text.Json.Nodes;
using Oravine.Backend.Players;
using Oravine.Backend.Teams.MadeUp;

namespace Oravine.Backend.Teams;

/// <summary>What a game asks of a list of teams.</summary>
/// <param name="FriendUserHashes">The player's friends, to be counted in each team.</param>
internal sealed record TeamSearch(
    int MaxResults = 50, int PageSize = 10, HashSet<string?>? FriendUserHashes = null, string? UserSearchQuery = null, string? Cursor = null);

/// <summary>The lists of teams: recommendations, search results and the leaderboard.</summary>
internal sealed class TeamDirectory(
    TeamStore store, TeamRules rules, TeamViews views, MadeUpTeams madeUpTeams, PlayerProfiles profiles, MadeUpPlayers madeUp) : IService
{
    private const int MostResults = 50;
    private const int LeaderboardSize = 100;

    /// <summary>First come the teams that the player can join, among them those of friends, then those that real players lead.</summary>
    public object Discover(string viewer, TeamSearch search)
    {
        var query = search.UserSearchQuery?.Trim();
        if (query?.Length is 0 or > 255 || !int.TryParse(search.Cursor ?? "0", NumberStyles.None, CultureInfo.InvariantCulture, out var skipped))
            throw TeamRefusals.InvalidQuery;

        var (level, ownTeam) = (profiles.Of(viewer).Level, store.MembershipOf(viewer)?.TeamId);
        var found = AllTeams()
            .Where(team => query == null ? team.Id != ownTeam : team.Name.Contains(query, StringComparison.OrdinalIgnoreCase))
            .Select(team => (Team: team, Members: store.MembersOf(team.Id)))
            .OrderBy(row => row.Members.Count >= rules.TeamSize || level < row.Team.MinimumLevel)
            .ThenByDescending(row => FriendsAmong(row.Members, search))
            .ThenBy(row => madeUp.Has(row.Members.First(member => member.IsLeader).Hash))
            .Take(Math.Clamp(search.MaxResults, 1, MostResults))
            .ToList();

        var page = found.Skip(skipped).Take(Math.Clamp(search.PageSize, 1, MostResults)).Select(row => Row(row.Team, viewer, search)).ToList();
        var nextCursor = skipped + page.Count < found.Count ? $"{skipped + page.Count}" : null;
        return new { teams = page, requestCursor = search.Cursor ?? "", nextCursor };
    }

    public object Leaderboard(string viewer, string country, TeamSearch search)
    {
        var rows = AllTeams().Select(team => Row(team, viewer, search)).OrderByDescending(row => (int)row["totalScore"]!).ToList();
        return new { global = Ranked(rows), country = Ranked(rows.Where(row => (string?)row["country"] == country)) };
    }

    private static object Ranked(IEnumerable<JsonObject> rows) => new
    {
        users = rows.Take(LeaderboardSize).Select((row, rank) =>
        {
            var ranked = row.DeepClone();
            ranked["rank"] = rank;
            return ranked;
        }),
    };

    private static int FriendsAmong(List<TeamMember> members, TeamSearch search) =>
        members.Count(member => search.FriendUserHashes?.Contains(member.Hash) == true);

    private List<Team> AllTeams()
    {
        madeUpTeams.FoundMissing();
        return store.All();
    }

    private JsonObject Row(Team team, string viewer, TeamSearch search)
    {
        var row = views.Summary(team, viewer);
        row["friendCount"] = FriendsAmong(store.MembersOf(team.Id), search);
        return row;
    }
}

using System.Text.Json.Nodes;
using Oravine.Backend.Players;

namespace Oravine.Backend.Teams;

/// <summary>Teams in the form in which the game reads them.</summary>
internal sealed class TeamViews(TeamStore store, TeamRules rules, PlayerProfiles profiles) : IService
{
    /// <summary>For a list: the figures without the members.</summary>
    public JsonObject Summary(Team team, string viewer) => Summary(team, viewer, Roster(team));

    /// <summary>With its members, the furthest first. Only the leader sees who wants to join.</summary>
    public JsonObject Whole(Team team, string viewer)
    {
        var roster = Roster(team);
        var view = Summary(team, viewer, roster);
        view["members"] = Json.ToNode(roster.OrderByDescending(row => row.Profile.Score).Select(row => new
        {
            userId = row.Member.Hash,
            role = RoleOf(row.Member),
            helpsAmount = row.Member.Helps,
            level = row.Profile.Level,
            userDisplayData = row.Profile.ToDisplayData(),
        }));

        if (roster.Find(row => row.Member.Hash == viewer).Member is { } own)
        {
            view["role"] = RoleOf(own);
            view["pendingRequests"] = new JsonArray([.. own.IsLeader ? store.JoinRequestsOf(team.Id).Select(Of) : []]);
        }

        return view;
    }

    public JsonNode Of(JoinRequest request)
    {
        var profile = profiles.Of(request.Hash);
        return Json.ToNode(new
        {
            teamId = request.TeamId,
            requestId = request.Id,
            createdAt = request.CreatedAt,
            userMetadata = new { userId = request.Hash, score = profile.Score, level = profile.Level, userDisplayData = profile.ToDisplayData() },
        })!;
    }

    private static string RoleOf(TeamMember member) => member.IsLeader ? "Leader" : "Member";

    private List<(TeamMember Member, PlayerProfile Profile)> Roster(Team team) =>
        store.MembersOf(team.Id).ConvertAll(member => (member, profiles.Of(member.Hash)));

    private JsonObject Summary(Team team, string viewer, List<(TeamMember Member, PlayerProfile Profile)> roster) => new()
    {
        ["teamId"] = team.Id,
        ["teamName"] = team.Name,
        ["teamBadge"] = team.Badge,
        ["teamDescription"] = team.Description,
        ["teamType"] = team.IsClosed ? "Closed" : "Open",
        ["teamMinimumScore"] = team.MinimumLevel,
        ["membersCount"] = roster.Count,
        ["maxMembers"] = rules.TeamSize,
        ["totalScore"] = roster.Sum(row => row.Profile.Score),
        ["activityScore"] = roster.Sum(row => row.Profile.Pace) / Math.Max(1, roster.Count),
        ["totalHelps"] = roster.Sum(row => row.Member.Helps),
        ["country"] = team.Country,
        ["joinRequestPending"] = store.JoinRequestsOf(team.Id).Exists(request => request.Hash == viewer),
    };
}

using System.Text.Json.Nodes;
using Oravine.Backend.Http;

namespace Oravine.Backend.Teams;

/// <summary>Tells in which teams some players are.</summary>
internal sealed class PlayerTeamCalls(TeamStore store) : ICalls
{
    private const int MostPlayers = 100;

    public void Map(Routes routes) => routes.PostRepeatable("api/v1/team-leaderboard/players", call =>
    {
        var hashes = call.Read<Request>().UserIds;
        if (hashes.Count is 0 or > MostPlayers)
            throw Refusal.BadRequest($"Name 1 to {MostPlayers} players");
        return new { players = new JsonObject(hashes.OfType<string>().Select(hash => KeyValuePair.Create(hash, TeamOf(hash)))) };
    });

    private JsonNode? TeamOf(string hash)
    {
        if (store.MembershipOf(hash.ToLowerInvariant()) is not { } member)
            return null;

        var team = store.Require(member.TeamId);
        return Json.ToNode(new { teamId = team.Id, teamName = team.Name, teamBadge = team.Badge });
    }

    private sealed record Request(HashSet<string?> UserIds);
}

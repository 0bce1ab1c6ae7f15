using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.Statistics;

/// <summary>Tells a game the figures of other players: a real one's as their game has sent them, a made-up one's as fits their level.</summary>
internal sealed class UserStatsTopics(AccountStore accounts, StateStore states, MadeUpStats madeUp) : ITopics
{
    private const int MostUsers = 20;

    public void Map(Topics topics) => topics.Answer("user-stats", "getUsersStats", GetUsersStats);

    private object GetUsersStats(Frame frame)
    {
        var hashes = frame.Read<Request>().HashedUserIds;
        if (hashes.Count is 0 or > MostUsers)
            throw Refusal.BadRequest($"Name 1 to {MostUsers} players");
        return new { users = new JsonObject(hashes.OfType<string>().Select(hash => KeyValuePair.Create<string, JsonNode?>(hash, StatsOf(hash)))) };
    }

    private JsonNode StatsOf(string hash)
    {
        if (madeUp.LevelOf(hash) == null && accounts.PlayerWithHash(hash.ToLowerInvariant()) is { } playerId)
        {
            var state = JsonNode.Parse(states.Get(playerId, "userStats") ?? "{}", new() { PropertyNameCaseInsensitive = true });
            return ((state as JsonObject)?["stats"] as JsonObject)?.DeepClone() ?? new JsonObject();
        }

        return Json.ToNode(madeUp.Of(hash))!;
    }

    private sealed record Request(HashSet<string?> HashedUserIds);
}

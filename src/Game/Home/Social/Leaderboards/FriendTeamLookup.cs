using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Home.Social.Leaderboards;

public sealed record FriendTeamDetails(string TeamId, string TeamName, string? TeamBadge);

/// <summary>Finds the teams of players.</summary>
public interface IFriendTeamLookup
{
    /// <summary>By the hashed ids, whatever their letters' case. Null stands for a player without a team; one who is not known is absent.</summary>
    Task<Dictionary<string, FriendTeamDetails?>> FetchAsync(IReadOnlyList<string> ids, CancellationToken token);
}

/// <inheritdoc/>
public sealed class FriendTeamLookup(HttpProxyFactory proxies, IBackendConfiguration backend) : IFriendTeamLookup
{
    private const int BatchSize = 100;

    private readonly HttpProxy _http = proxies.Create(new() { RetryAttempts = 0, Timeout = 10, VerboseLogging = false });

    public async Task<Dictionary<string, FriendTeamDetails?>> FetchAsync(IReadOnlyList<string> ids, CancellationToken token)
    {
        var found = new Dictionary<string, FriendTeamDetails?>(StringComparer.OrdinalIgnoreCase);
        foreach (var batch in ids.Chunk(BatchSize))
        {
            token.ThrowIfCancellationRequested();
            var reply = await _http.Post<JToken>(backend.Address($"api/v1/team-leaderboard/players"), new { userIds = batch }, Guid.NewGuid()).WaitAsync(token);
            var players = PlayersIn(reply) ?? PlayersIn((reply as JObject)?["data"]) ?? throw new FormatException("Invalid friends team response");
            foreach (var id in batch)
            {
                if (players.GetValue(id, StringComparison.OrdinalIgnoreCase) is { } player && TryRead(player, out var team))
                    found[id] = team;
            }
        }

        return found;
    }

    private static JObject? PlayersIn(JToken? reply) => (reply as JObject)?["players"] as JObject;

    private static bool TryRead(JToken player, out FriendTeamDetails? team)
    {
        team = Text("teamId") is { Length: > 0 } id && Text("teamName") is { Length: > 0 } name ? new(id, name, Text("teamBadge")) : null;
        return team != null || player.Type == JTokenType.Null;

        string? Text(string member) => ((player as JObject)?[member] as JValue)?.Value as string;
    }
}

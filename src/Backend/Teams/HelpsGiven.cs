using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.States;

namespace Oravine.Backend.Teams;

/// <summary>
/// The lives that a player has given, in whatever team. The game counts them for the profile; a team shows the same number.
/// </summary>
internal sealed class HelpsGiven(StateStore states, AccountStore accounts, TeamStore store) : IStateListener
{
    private const int Most = 1_000_000;

    public string Domain => "userStats";

    public void OnState(string playerId, JsonElement state) => store.SetHelps(AccountStore.HashOf(playerId), In(JsonNode.Parse(state.GetRawText())));

    public int Of(string hash) => accounts.PlayerWithHash(hash) is { } playerId ? In(JsonNode.Parse(states.Get(playerId, Domain) ?? "null")) : 0;

    private static int In(JsonNode? state) => Math.Clamp(state.Find("stats", "general", "helpsMade").As<int>(), 0, Most);
}

using System.Text.Json.Nodes;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.States;

/// <summary>The state domains that the backend owns and the game only applies, such as "rewardsV2". Each gets a timestamp that grows.</summary>
internal sealed class OwnedStates(Database database, Stamps stamps, Pushes pushes) : IReconnectListener
{
    // The game looks for states in every message, and does nothing else with this topic.
    private const string Carrier = "clientActionsResponses";

    /// <summary>Sends a state once; a player without an open socket misses it.</summary>
    public void Send(string playerId, string domain, object state) => pushes.Send(playerId, Carrier, Carry(domain, Stamped(state)));

    /// <summary>Sends a state and keeps it in place of the one before, for reconnects and <see cref="Reply"/>.</summary>
    public void Keep(string playerId, string domain, object state)
    {
        var stamped = Stamped(state);
        database.Execute($"REPLACE INTO owned_states VALUES ({playerId}, {domain}, {Json.Write(stamped)})");
        pushes.Send(playerId, Carrier, Carry(domain, stamped));
    }

    public JsonNode? Kept(string playerId, string domain) =>
        database.Text($"SELECT json FROM owned_states WHERE player = {playerId} AND domain = {domain}") is { } json ? JsonNode.Parse(json) : null;

    public void Forget(string playerId, string domain) => database.Execute($"DELETE FROM owned_states WHERE player = {playerId} AND domain = {domain}");

    /// <summary>A reply that carries the kept state, if there is one.</summary>
    public JsonObject Reply(string playerId, string domain) => Kept(playerId, domain) is { } state ? Carry(domain, state) : [];

    public void OnReconnected(Connection connection)
    {
        foreach (var domain in database.Query($"SELECT domain FROM owned_states WHERE player = {connection.PlayerId}", row => row.GetString(0)))
            pushes.Send(connection, Carrier, Reply(connection.PlayerId, domain));
    }

    private static JsonObject Carry(string domain, JsonNode state) => new() { ["states"] = new JsonObject { [domain] = state } };

    private JsonNode Stamped(object state)
    {
        var node = Json.ToNode(state)!;
        node["timestamp"] = stamps.Next();
        return node;
    }
}

internal sealed class OwnedStateTables : ITables
{
    public string Feature => "owned-states";

    public IReadOnlyList<string> Steps =>
        ["CREATE TABLE owned_states (player TEXT NOT NULL, domain TEXT NOT NULL, json TEXT NOT NULL, PRIMARY KEY (player, domain))"];
}

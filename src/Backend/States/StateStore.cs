using System.Text.Json;
using Oravine.Backend.Storage;

namespace Oravine.Backend.States;

/// <summary>The state domains of each player, as the JSON that the game has sent, whatever their names.</summary>
internal sealed class StateStore(Database database) : IService
{
    public string? Get(string playerId, string domain) => database.Text($"SELECT json FROM states WHERE player = {playerId} AND domain = {domain}");

    public void Put(string playerId, string domain, string json) => database.Execute($"REPLACE INTO states VALUES ({playerId}, {domain}, {json})");

    public List<string> DomainsOf(string playerId) => database.Query($"SELECT domain FROM states WHERE player = {playerId}", row => row.GetString(0));

    /// <summary>The level in the domain "level"; 0 when there is none.</summary>
    public int LevelOf(string playerId) =>
        JsonElement.Parse(Get(playerId, "level") ?? "{}").TryGetProperty("level", out var level)
        && level.ValueKind == JsonValueKind.Number && level.TryGetInt32(out var number) ? Math.Max(number, 0) : 0;
}

internal sealed class StateTables : ITables
{
    public string Feature => "states";

    public IReadOnlyList<string> Steps =>
        ["CREATE TABLE states (player TEXT NOT NULL, domain TEXT NOT NULL, json TEXT NOT NULL, PRIMARY KEY (player, domain))"];
}

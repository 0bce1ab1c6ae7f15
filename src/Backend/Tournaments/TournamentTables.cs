using Oravine.Backend.Storage;

namespace Oravine.Backend.Tournaments;

/// <summary>One round among a few players. Places that no real player has taken belong to made-up ones. Times are in milliseconds.</summary>
internal sealed record Table(string Id, string EventId, int Round, long Start, long End, List<Seat> Seats);

/// <param name="LostAt">When a streak quest's player fell.</param>
internal sealed record Seat(string Hash, int Score, long ScoredAt, long? LostAt = null);

internal sealed class TableStore(Database database) : IService
{
    public Table Get(string id) => Json.ReadStored<Table>(database.Text($"SELECT json FROM tournament_tables WHERE id = {id}")!);

    /// <summary>The newest first.</summary>
    public List<Table> BegunSince(string eventId, long time) => database.Query(
        $"SELECT json FROM tournament_tables WHERE event = {eventId} AND start >= {time} ORDER BY start DESC", row => Json.ReadStored<Table>(row.GetString(0)));

    public void Save(Table table) => database.Execute($"REPLACE INTO tournament_tables VALUES ({table.Id}, {table.EventId}, {table.Start}, {Json.Write(table)})");
}

internal sealed class TournamentTables : ITables
{
    public string Feature => "tournaments";

    public IReadOnlyList<string> Steps =>
    [
        "CREATE TABLE tournament_tables (id TEXT PRIMARY KEY, event TEXT NOT NULL, start INTEGER NOT NULL, json TEXT NOT NULL)",
        "CREATE INDEX tournament_tables_by_event ON tournament_tables (event, start)",
    ];
}

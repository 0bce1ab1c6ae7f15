using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Oravine.Backend.Storage;

namespace Oravine.Backend.LiveOps;

/// <summary>Where an event stands with a player. The numbers are stored.</summary>
internal enum Standing
{
    Listed = 1,

    /// <summary>Taken out of the calendar. If it is put back, the player finds it as it was.</summary>
    Withdrawn = 2,

    Ended = 3,

    /// <summary>Ended because its time was over. If the clock was ahead, it opens again.</summary>
    RunOut = 4,

    /// <summary>The game has ended it because its time was over, and paid. If the clock was ahead, it opens again until its end.</summary>
    PaidOut = 5,
}

/// <summary>A stored event that isn't ended.</summary>
/// <param name="Event">Null when the calendar no longer has the run.</param>
internal sealed record EventRow(string Id, Standing Standing, PlayerEvent? Event);

/// <summary>The events that each player has been offered.</summary>
internal sealed class EventStore(Database database, CalendarDocument calendar, Stamps stamps) : IService
{
    /// <summary>In the order in which they were offered.</summary>
    public List<EventRow> NotEnded(string playerId) => database.Query(
        $"""
        SELECT id, standing, entry, starts_at, activated_at, own, stamp FROM player_events
        WHERE player = {playerId} AND standing < {Standing.Ended} ORDER BY rowid
        """,
        row => Read(playerId, row));

    /// <summary>The events that have run out, of those that began after that moment.</summary>
    public List<EventRow> RunOut(string playerId, DateTimeOffset since) => database.Query(
        $"""
        SELECT id, standing, entry, starts_at, activated_at, own, stamp FROM player_events
        WHERE player = {playerId} AND standing >= {Standing.RunOut} AND starts_at > {since.ToUnixTimeMilliseconds()} ORDER BY rowid
        """,
        row => Read(playerId, row));

    public bool WasOffered(string playerId, string eventId) =>
        database.Number($"SELECT 1 FROM player_events WHERE player = {playerId} AND id = {eventId}") != null;

    /// <summary>Whether the player has taken part in an earlier run of the same calendar entry.</summary>
    public bool HasPlayedBefore(PlayerEvent run) => database.Number($"""
        SELECT 1 FROM player_events
        WHERE player = {run.PlayerId} AND entry = {run.Entry.Name} AND starts_at < {run.Run.Start.ToUnixTimeMilliseconds()} AND activated_at IS NOT NULL LIMIT 1
        """) != null;

    /// <summary>A new event is listed; a known one keeps its standing.</summary>
    public void Save(PlayerEvent saved)
    {
        saved.Stamp = stamps.Next();
        database.Execute($"""
            INSERT INTO player_events VALUES (
                {saved.PlayerId}, {saved.Id}, {Standing.Listed}, {saved.Entry.Name}, {saved.Run.Start.ToUnixTimeMilliseconds()},
                {saved.ActivatedAt?.ToUnixTimeMilliseconds()}, {Json.Write(saved.Own)}, {saved.Stamp})
            ON CONFLICT DO UPDATE SET activated_at = excluded.activated_at, own = excluded.own, stamp = excluded.stamp
            """);
    }

    public void Mark(string playerId, string eventId, Standing standing) =>
        database.Execute($"UPDATE player_events SET standing = {standing} WHERE player = {playerId} AND id = {eventId}");

    private EventRow Read(string playerId, SqliteDataReader row)
    {
        var start = DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(3));
        if (calendar.Value.GetValueOrDefault(row.GetString(2)) is not { } entry || entry.Schedule.RunFrom(start) is not { } run)
            return new EventRow(row.GetString(0), (Standing)row.GetInt32(1), null);

        return new EventRow(row.GetString(0), (Standing)row.GetInt32(1), new PlayerEvent(playerId, entry, run)
        {
            ActivatedAt = row.IsDBNull(4) ? null : DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(4)),
            Own = JsonNode.Parse(row.GetString(5))!.AsObject(),
            Stamp = row.GetInt64(6),
        });
    }
}

internal sealed class EventTables : ITables
{
    public string Feature => "live-ops";

    public IReadOnlyList<string> Steps =>
    [
        """
        CREATE TABLE player_events (
            player TEXT NOT NULL, id TEXT NOT NULL, standing INTEGER NOT NULL, entry TEXT NOT NULL, starts_at INTEGER NOT NULL,
            activated_at INTEGER, own TEXT NOT NULL, stamp INTEGER NOT NULL, PRIMARY KEY (player, id));
        CREATE INDEX player_events_by_standing ON player_events (player, standing);
        CREATE TABLE event_watchers (session INTEGER PRIMARY KEY REFERENCES sessions ON DELETE CASCADE);
        """,
    ];
}

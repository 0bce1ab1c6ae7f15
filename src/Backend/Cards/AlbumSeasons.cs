using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Cards;

/// <summary>
/// Each round of a season is an entry of the calendar with its own prize; the cards come from the album's document.
/// A later round is offered to those who have finished the one before while there was time for another.
/// </summary>
internal sealed class AlbumSeasons(AlbumDocument album, Database database, TimeProvider time) : IEventKind
{
    public const string Type = "seasonal_album";

    public string EventType => Type;

    public bool IsOffered(string playerId, CalendarEntry entry)
    {
        var before = RoundOf(entry) - 1;
        return before < 1 || (entry.Schedule.RunAt(time.GetUtcNow()) is { } run
            && database.Number($"SELECT 1 FROM album_rounds WHERE player = {playerId} AND season = {SeasonOf(run)} AND round = {before}") != null);
    }

    public void OnEnded(PlayerEvent playerEvent, JsonElement? request)
    {
        // The game ends a round before its time only when the album is full. Its clock may be a little ahead.
        if (request != null && time.GetUtcNow().AddMinutes(1) < playerEvent.Run.End)
            database.Execute($"INSERT OR IGNORE INTO album_rounds VALUES ({playerEvent.PlayerId}, {SeasonOf(playerEvent.Run)}, {RoundOf(playerEvent.Entry)})");
    }

    public void Complete(PlayerEvent playerEvent, JsonObject data)
    {
        FillIn(data, album.Value);
        FillIn(data["config"]!.AsObject(), album.Value["config"]!.AsObject());
        data["parentEventId"] = SeasonOf(playerEvent.Run);
    }

    private static int RoundOf(CalendarEntry entry) => (int?)entry.Data["subEventIndex"] ?? 1;

    private static string SeasonOf(Run run) => FormattableString.Invariant($"album-season-{run.Start:yyyyMMdd}");

    /// <summary>What the calendar says itself holds.</summary>
    private static void FillIn(JsonObject data, JsonObject defaults)
    {
        foreach (var (name, value) in defaults.Where(member => !data.ContainsKey(member.Key)))
            data[name] = value?.DeepClone();
    }
}

internal sealed class AlbumTables : ITables
{
    public string Feature => "albums";

    public IReadOnlyList<string> Steps =>
        ["CREATE TABLE album_rounds (player TEXT NOT NULL, season TEXT NOT NULL, round INTEGER NOT NULL, PRIMARY KEY (player, season, round))"];
}

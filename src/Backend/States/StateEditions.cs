using System.Globalization;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.States;

/// <summary>
/// Under which number a game may write the player's state, and which one was in force when that game read it. Of two games
/// that read the same state, the first to write makes the other one's old.
/// </summary>
internal sealed record StateEdition(long Number, long Basis);

/// <summary>The edition of each player's state. Numbers only grow, and none is given twice.</summary>
internal sealed class StateEditions(Database database, Stamps stamps, Pushes pushes) : IService
{
    /// <summary>For a game that reads the state now.</summary>
    public StateEdition Next(string playerId) => new(stamps.Next(), Current(playerId));

    /// <summary>
    /// Whether nobody else has written since the sender read the state. Games from before editions don't tell theirs, and are believed.
    /// </summary>
    public bool IsUpToDate(Frame frame) => EditionOf(frame) is not { } edition || Current(frame.PlayerId) is var current && (edition.Number == current || edition.Basis >= current);

    /// <summary>Notes that the sender has written.</summary>
    public void Enter(Frame frame) => Enter(frame.PlayerId, EditionOf(frame)?.Number ?? stamps.Next(), frame.Sender.SessionId);

    /// <param name="sessionId">Of the game that has written. All others that the player has open are out of date from now on.</param>
    public void Enter(string playerId, long edition, string sessionId)
    {
        database.Execute($"REPLACE INTO state_editions VALUES ({playerId}, {edition})");
        foreach (var other in pushes.Connections.Where(open => open.PlayerId == playerId && open.SessionId != sessionId))
            Outdate(other);
    }

    /// <summary>Tells a game that the player has gone on elsewhere. It changes nothing more until it starts over and reads the newer state.</summary>
    public void Outdate(Connection game)
    {
        game.IsOutdated = true;
        pushes.Send(game, "played-elsewhere", new { });
    }

    private static StateEdition? EditionOf(Frame frame) => NumberIn(frame, "state_edition") is { } number ? new(number, NumberIn(frame, "state_basis") ?? 0) : null;

    private static long? NumberIn(Frame frame, string name) =>
        long.TryParse(frame.Metadata(name), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;

    // 0 until a game has written that state.
    private long Current(string playerId) => database.Number($"SELECT edition FROM state_editions WHERE player = {playerId}") ?? 0;
}

internal sealed class StateEditionTables : ITables
{
    public string Feature => "state-editions";

    public IReadOnlyList<string> Steps => ["CREATE TABLE state_editions (player TEXT PRIMARY KEY, edition INTEGER NOT NULL)"];
}

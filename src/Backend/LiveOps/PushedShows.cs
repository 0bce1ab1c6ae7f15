using Oravine.Backend.Content;
using Oravine.Backend.Levels;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.LiveOps;

/// <summary>The wish of a calendar entry to show itself once in each run, when the player has won so many levels in it.</summary>
/// <param name="Sequencer">Where the game is to show it: "lobby", "level" or "vanity".</param>
internal sealed record PushedShow(int AfterWins, string Sequencer, string Reason)
{
    public static PushedShow Read(Member show)
    {
        show.AllowOnly("afterWins", "sequencer", "reason");
        return new(show["afterWins"].Whole(least: 1), show["sequencer"].IfPresent?.Text() ?? "lobby", show["reason"].IfPresent?.Text() ?? "after_wins");
    }
}

/// <summary>Counts a player's wins for such entries, and asks the game to show them.</summary>
internal sealed class PushedShows(PlayerEvents events, Pushes pushes, Database database, TimeProvider time) : IWinListener
{
    public void OnWin(Win win)
    {
        foreach (var running in events.Listed(win.PlayerId))
        {
            if (running is not { Entry.Show: { } show, ActivatedAt: not null } || time.GetUtcNow() >= running.Run.End)
                continue;
            database.Execute($"INSERT INTO event_wins VALUES ({win.PlayerId}, {running.Id}, 1) ON CONFLICT DO UPDATE SET wins = wins + 1");
            if (database.Number($"SELECT wins FROM event_wins WHERE player = {win.PlayerId} AND event = {running.Id}") == show.AfterWins)
                pushes.Send(win.PlayerId, "liveopShow", new { eventId = running.Id, notificationType = "popup", sequencer = show.Sequencer, reason = show.Reason });
        }
    }
}

internal sealed class PushedShowTables : ITables
{
    public string Feature => "pushed-shows";

    public IReadOnlyList<string> Steps =>
        ["CREATE TABLE event_wins (player TEXT NOT NULL, event TEXT NOT NULL, wins INTEGER NOT NULL, PRIMARY KEY (player, event))"];
}

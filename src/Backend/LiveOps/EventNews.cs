using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.LiveOps;

/// <summary>Tells connected players of events that begin, change, end or leave the calendar.</summary>
internal sealed class EventNews(PlayerEvents events, CalendarDocument calendar, Sessions sessions, Pushes pushes, Database database, ErrorLog errors) : ITicking
{
    private object? _lastCalendar;

    /// <summary>A game gets news only after it has fetched the list: before that it is still starting.</summary>
    public void Watch(Connection connection) => database.Execute($"INSERT OR IGNORE INTO event_watchers VALUES ({sessions.NumberOf(connection)})");

    /// <summary>Refreshes the list for a game that is about to get all of it; the player's other games get the news.</summary>
    public void RefreshFor(Connection asker)
    {
        var changes = events.Refresh(asker.PlayerId);
        if (pushes.Connections.Any(other => other != asker && other.PlayerId == asker.PlayerId && IsWatching(other)))
            Tell(asker.PlayerId, changes);
    }

    public void Tick()
    {
        var isEdited = _lastCalendar != calendar.Value;
        _lastCalendar = calendar.Value;
        foreach (var playerId in pushes.Connections.Where(IsWatching).Select(connection => connection.PlayerId).Distinct())
        {
            try
            {
                database.Transact(() => Update(playerId, isEdited));
            }
            catch (Exception e) when (!Database.IsOutage(e))
            {
                errors.Write($"The events of player {playerId} could not be updated", e);
            }
        }
    }

    private bool IsWatching(Connection connection) => database.Number($"SELECT 1 FROM event_watchers WHERE session = {sessions.NumberOf(connection)}") != null;

    private void Update(string playerId, bool isEdited)
    {
        var changes = events.Refresh(playerId);
        Tell(playerId, isEdited ? changes with { Added = events.Listed(playerId) } : changes);
    }

    private void Tell(string playerId, ListChanges changes)
    {
        foreach (var eventId in changes.Ended)
            pushes.Send(playerId, "onEventEnd", new { eventId, success = true });
        foreach (var eventId in changes.Withdrawn)
            pushes.Send(playerId, "liveopsDeleted", new { eventId });
        events.Push(playerId, changes.Added);
    }
}

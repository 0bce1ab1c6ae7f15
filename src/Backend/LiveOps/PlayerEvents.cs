using System.Text.Json;
using Oravine.Backend.Levels;
using Oravine.Backend.Sockets;
using Oravine.Backend.Storage;

namespace Oravine.Backend.LiveOps;

/// <summary>What the calendar and the time have changed in a player's list.</summary>
internal sealed record ListChanges(List<PlayerEvent> Added, List<string> Ended, List<string> Withdrawn);

/// <summary>
/// The life of each player's events: listed when a run begins, activated, and listed past its end until the game ends it,
/// for there may be prizes to claim. An ended one never comes again. The clock is that of the player's machine, which may have been
/// wrong: a run that has not begun is put away until it does, and one whose time is not over yet opens again as it was.
/// </summary>
internal sealed class PlayerEvents(
    EventStore store, CalendarDocument calendar, ProgressStore progress, Pushes pushes, TimeProvider time, Database database, ErrorLog errors) : IService
{
    // A clock that is set right by seconds puts nothing away.
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(10);

    // Longer than any run but those without an end, which never run out.
    private static readonly TimeSpan LongestRun = TimeSpan.FromDays(120);

    public List<PlayerEvent> Listed(string playerId) =>
        [.. store.NotEnded(playerId).Where(row => row.Standing == Standing.Listed).Select(row => row.Event).OfType<PlayerEvent>()];

    public PlayerEvent? Find(string playerId, string eventId) => Listed(playerId).Find(listed => listed.Id == eventId);

    /// <summary>The events of a type in which a win counts now: activated, and not past their end.</summary>
    public List<PlayerEvent> Running(string playerId, string type) =>
        Listed(playerId).FindAll(listed => listed.Entry.Type == type && listed.ActivatedAt != null && time.GetUtcNow() < listed.Run.End);

    /// <summary>Stores what a feature has changed in <see cref="PlayerEvent.Own"/>.</summary>
    public void Save(PlayerEvent changed) => store.Save(changed);

    /// <summary>Sends new or changed events and promotions to their player.</summary>
    public void Push(string playerId, IReadOnlyList<PlayerEvent> changed)
    {
        foreach (var list in changed.GroupBy(each => each.Entry.IsPromotion ? "promotions" : "events", each => each.ToListed()))
            pushes.Send(playerId, "liveopsUpdates", new Dictionary<string, object[]> { [list.Key] = [.. list] });
    }

    /// <summary>Null when the event isn't listed, or has run out before its first activation.</summary>
    public PlayerEvent? Activate(string playerId, string eventId)
    {
        var listed = Find(playerId, eventId);
        if (listed is not { ActivatedAt: null })
            return listed;
        if (time.GetUtcNow() >= listed.Run.End)
            return null;

        Begin(listed);
        return listed;
    }

    /// <param name="request">The game's message, if the game ends it.</param>
    public void End(PlayerEvent ended, JsonElement? request = null)
    {
        var isTimeOver = time.GetUtcNow() >= ended.Run.End;
        store.Mark(ended.PlayerId, ended.Id, ended switch
        {
            _ when request == null => IsOver(ended) ? Standing.RunOut : Standing.Ended,
            { Entry.Kept: null } when isTimeOver => Standing.RunOut,
            // A run that is kept past its end has paid out when the game ends it. Most would pay the same once more.
            { Entry.Kind.PaysEachPrizeOnce: true } when isTimeOver => Standing.PaidOut,
            _ => Standing.Ended,
        });
        ended.Entry.Kind.OnEnded(ended, request);
    }

    /// <summary>Brings the player's list up to the calendar, the time and the player's level.</summary>
    public ListChanges Refresh(string playerId)
    {
        var changes = new ListChanges([], [], []);
        foreach (var row in store.NotEnded(playerId).Concat(store.RunOut(playerId, since: time.GetUtcNow() - LongestRun).Where(HasTimeLeft)))
            Alone(row.Id, () => Review(playerId, row, changes));

        var level = progress.Of(playerId).Level + 1;
        foreach (var entry in calendar.Value.Values.Where(entry => level >= entry.FromLevel && level <= entry.UntilLevel))
        {
            if (entry.Schedule.RunAt(time.GetUtcNow()) is { } run && !store.WasOffered(playerId, entry.IdOf(run)))
                Alone(entry.IdOf(run), () => OfferIfDue(new PlayerEvent(playerId, entry, run), changes));
        }

        return changes;
    }

    private void Review(string playerId, EventRow row, ListChanges changes)
    {
        var isListed = row.Standing == Standing.Listed;
        if (row.Event is not { } known || known.Run.Start > time.GetUtcNow() + Tolerance)
        {
            if (!isListed)
                return;
            store.Mark(playerId, row.Id, Standing.Withdrawn);
            changes.Withdrawn.Add(row.Id);
        }
        else if (IsOver(known) || !HasSubject(known))
        {
            if (row.Standing >= Standing.RunOut)
                return;
            End(known);
            changes.Ended.Add(row.Id);
        }
        else if (!isListed && !HasToWait(known))
        {
            store.Mark(playerId, row.Id, Standing.Listed);
            changes.Added.Add(known);
        }
    }

    // An event that was never activated has nothing to claim, and the game would never end it.
    private bool IsOver(PlayerEvent listed) =>
        (listed.ActivatedAt == null ? TimeSpan.Zero : listed.Entry.Kept) is { } kept && time.GetUtcNow() >= listed.Run.End + kept;

    private bool HasTimeLeft(EventRow row) => row.Event is { } known
        && time.GetUtcNow() < known.Run.End + (row.Standing == Standing.PaidOut ? TimeSpan.Zero : known.Entry.Kept ?? TimeSpan.Zero);

    private bool HasSubject(PlayerEvent listed) =>
        listed.Entry.About is not { } type || Listed(listed.PlayerId).Exists(other => other.Entry.Type == type && !other.Entry.Kind.IsFinished(other));

    // After an edit of its days an entry may begin anew while its former run is still on.
    private bool HasToWait(PlayerEvent next) => Listed(next.PlayerId).Exists(listed =>
        (next.Entry.Lane != null && listed.Entry.Lane == next.Entry.Lane) || (listed.Entry == next.Entry && time.GetUtcNow() < listed.Run.End));

    private void OfferIfDue(PlayerEvent offered, ListChanges changes)
    {
        var (playerId, entry) = (offered.PlayerId, offered.Entry);
        if (HasToWait(offered) || !entry.Kind.IsOffered(playerId, entry) || !HasSubject(offered))
            return;

        if (entry.NeedsActivation)
            store.Save(offered);
        else
            Begin(offered);
        changes.Added.Add(offered);
    }

    // A feature that fails loses its own changes; the player still gets the other events.
    private void Alone(string eventId, Action work)
    {
        try
        {
            database.Transact(work);
        }
        catch (Exception e) when (!Database.IsOutage(e))
        {
            errors.Write($"The event {eventId} could not be brought up to date", e);
        }
    }

    private void Begin(PlayerEvent begun)
    {
        begun.ActivatedAt = time.GetUtcNow();
        begun.Entry.Kind.OnActivated(begun);
        store.Save(begun);
    }
}

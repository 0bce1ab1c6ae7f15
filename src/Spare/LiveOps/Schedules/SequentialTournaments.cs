/*
 * Answers which tournament of a list counts at a given moment, by asking its entries through
 * ITournament. The list is the only state, and its order decides the answers: the searches for one
 * to join or one yet to start take the first match, the search for a joined one takes the last.
 * The moment comes from the caller, so related questions should be asked with the same one.
 */
using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.LiveOps.Schedules;

/// <summary>A tournament in a row of them, judged at a given moment.</summary>
public interface ITournament
{
    bool IsTimeOver(DateTime dateTime);

    bool IsNotStartedYet(DateTime dateTime);

    bool IsCompleted(DateTime dateTime);

    void Complete();

    bool IsJoined();

    bool IsItUpcomingTournament(DateTime dateTime);

    bool IsAvailableToJoin(DateTime dateTime);

    void Join();

    bool DidWin(DateTime dateTime);
}

/// <summary>Picks from tournaments that follow one another.</summary>
public interface ISequentialTournaments<T> where T : class, ITournament
{
    /// <summary>The last one that is joined and not completed, else the first that can be joined.</summary>
    bool TryGetCurrentTournament(DateTime dateTime, [NotNullWhen(true)] out T? tournament);

    bool IsAvailableToJoinAnyTournament(DateTime dateTime);

    bool IsThereAnyUpcomingTournament(DateTime dateTime);

    bool TryGetUpcomingTournament(DateTime dateTime, [NotNullWhen(true)] out T? tournament);
}

/// <inheritdoc cref="ISequentialTournaments{T}"/>
public class SequentialTournaments<T> : ISequentialTournaments<T> where T : class, ITournament
{
    /// <summary>
    /// Nothing here sorts this or compares dates, so whoever fills it sets the order that the
    /// searches rely on.
    /// </summary>
    public List<T> tournaments = [];

    public SequentialTournaments() { }

    protected SequentialTournaments(List<T> tournaments) => this.tournaments = tournaments;

    /// <summary>
    /// A joined and uncompleted entry wins over one that is open: with A open and B joined, B is
    /// returned. When neither search finds anything, the value is null and the answer false.
    /// </summary>
    public bool TryGetCurrentTournament(DateTime dateTime, [NotNullWhen(true)] out T? tournament) =>
        (tournament = FindLastJoinedButNotCompleted(dateTime) ?? tournaments.Find(candidate => candidate.IsAvailableToJoin(dateTime))) != null;

    public bool IsAvailableToJoinAnyTournament(DateTime dateTime) => tournaments.Exists(candidate => candidate.IsAvailableToJoin(dateTime));

    public bool IsThereAnyUpcomingTournament(DateTime dateTime) => TryGetUpcomingTournament(dateTime, out _);

    public bool TryGetUpcomingTournament(DateTime dateTime, [NotNullWhen(true)] out T? tournament) =>
        (tournament = tournaments.Find(candidate => candidate.IsNotStartedYet(dateTime))) != null;

    protected bool IsThereAnyTournamentThatJoinedButNotCompleted(DateTime dateTime) => FindLastJoinedButNotCompleted(dateTime) != null;

    private T? FindLastJoinedButNotCompleted(DateTime dateTime) => tournaments.FindLast(candidate => candidate.IsJoined() && !candidate.IsCompleted(dateTime));
}

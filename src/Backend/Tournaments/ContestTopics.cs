using System.Text.Json;
using Oravine.Backend.Levels;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Sockets;
using Oravine.Backend.States;

namespace Oravine.Backend.Tournaments;

/// <summary>Hears requests, wins and losses, and tells connected players whenever their table has changed.</summary>
internal sealed class ContestTopics(PlayerEvents events, Contests contests, ContestViews views, OwnedStates states, Pushes pushes, TimeProvider time)
    : ITopics, IWinListener, ILossListener, ITicking, IReconnectListener
{
    private const string Topic = "tournament-service";

    // What each connected player was told last, by the event's id.
    private readonly Dictionary<string, Dictionary<string, News>> _told = [];

    public void Map(Topics topics)
    {
        topics.Hear(Topic, "enroll", frame => Answer(frame, contests.Enroll));
        topics.Hear(Topic, "claim", frame => Answer(frame, contests.Claim));
    }

    public void OnWin(Win win)
    {
        if (win.Progression != Progressions.DailyPuzzle)
            Score(win.PlayerId, contest => contests.Win(contest, WeightOf(win)));
    }

    // Daily puzzles bring no points, and so cost none.
    public bool HearsOf(string progression) => progression != Progressions.DailyPuzzle;

    public void OnLoss(string playerId) => Score(playerId, contests.Lose);

    public void OnReconnected(Connection connection) => ContestsOf(connection.PlayerId).ForEach(Tell);

    public void Tick()
    {
        var connected = pushes.ConnectedPlayers;
        foreach (var gone in _told.Keys.Except(connected).ToList())
            _told.Remove(gone);
        foreach (var contest in connected.SelectMany(ContestsOf))
        {
            if (ToldTo(contest).GetValueOrDefault(contest.Id) != NewsOf(contest))
                Tell(contest);
        }
    }

    private static int WeightOf(Win win) =>
        win.Details.TryGetProperty("metadata", out var metadata) && metadata.ValueKind == JsonValueKind.Object && metadata.TryGetProperty("levelDifficulty", out var difficulty)
            ? difficulty.ToString() switch { "Hard" => 1, "SuperHard" or "Expert" => 2, _ => 0 }
            : 0;

    private List<PlayerEvent> ContestsOf(string playerId) => events.Listed(playerId).FindAll(listed => listed is { ActivatedAt: not null, Entry.Kind: ContestKind });

    // The game waits for a state, so it gets one also when nothing has changed.
    private void Answer(Frame frame, Action<PlayerEvent> request)
    {
        if (ContestsOf(frame.PlayerId).Find(listed => listed.Id == frame.Metadata("eventId")) is not { } contest)
            return;
        request(contest);
        Tell(contest);
    }

    private void Score(string playerId, Action<PlayerEvent> result)
    {
        var running = ContestsOf(playerId).FindAll(contest => Entry.Of(contest).IsEnrolled && time.NowMs() < contests.EndOf(contest));
        running.ForEach(result);
        if (running.Select(ContestViews.StreakOf).OfType<object>().ToList() is { Count: > 0 } streaks)
            states.Send(playerId, "GPE", new { events = streaks });
        running.ForEach(Tell);
    }

    private void Tell(PlayerEvent contest)
    {
        var (news, told) = (NewsOf(contest), ToldTo(contest).GetValueOrDefault(contest.Id));
        ToldTo(contest)[contest.Id] = news;

        // The whole record when its end has moved or come.
        if ((news.End, news.HasEnded) != (told?.End ?? contest.Run.End.ToUnixTimeMilliseconds(), told?.HasEnded ?? false))
            events.Push(contest.PlayerId, [contest]);
        else
            pushes.Send(contest.PlayerId, "game-tournament", views.TableOf(contest));
    }

    private Dictionary<string, News> ToldTo(PlayerEvent contest) => _told.TryGetValue(contest.PlayerId, out var told) ? told : _told[contest.PlayerId] = [];

    private News NewsOf(PlayerEvent contest)
    {
        var (end, standings) = (contests.EndOf(contest), contests.StandingsOf(contest));
        return new(end, time.NowMs() >= end, standings?.IsFinal == true, string.Join(' ', standings?.Seats.Select(seat => $"{seat.Hash}:{seat.Score}") ?? []));
    }

    private sealed record News(long End, bool HasEnded, bool IsFinal, string Scores);
}

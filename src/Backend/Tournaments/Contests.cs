using Oravine.Backend.Accounts;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Players;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Tournaments;

/// <summary>Where one player is in one event.</summary>
/// <param name="Round">The round that was joined last; 0 before the first.</param>
/// <param name="Points">The points gathered on the way to a tournament's table.</param>
internal sealed record Entry(
    int Round = 0, int NextRound = 1, int PlayedRounds = 0, bool IsEnrolled = false, string? TableId = null, int Points = 0, int Streak = 0, long StreakStamp = 1)
{
    public const string Member = "entry";

    public static Entry Of(PlayerEvent playerEvent) => playerEvent.Own[Member] is { } stored ? Json.ReadStored<Entry>(stored.ToJsonString()) : new();
}

/// <summary>The course of tournaments, races and streak quests: joining, scoring and moving on. What is asked twice happens once.</summary>
internal sealed class Contests(PlayerEvents events, TableStore tables, MadeUpPlayers madeUp, Stamps stamps, TimeProvider time) : IService
{
    /// <summary>Players who join within this time of each other meet.</summary>
    private const long JoiningTime = 10 * TimeSpan.MillisecondsPerMinute;

    public Standings? StandingsOf(PlayerEvent contest) => Entry.Of(contest).TableId is { } id ? StandingsOf(contest, tables.Get(id)) : null;

    /// <summary>A round of a fixed length ends its event.</summary>
    public long EndOf(PlayerEvent contest) => Entry.Of(contest).TableId is { } id ? tables.Get(id).End : contest.Run.End.ToUnixTimeMilliseconds();

    public void Enroll(PlayerEvent contest)
    {
        if (Entry.Of(contest) is not { IsEnrolled: false } entry || time.GetUtcNow() >= contest.Run.End)
            return;
        entry = entry with { Round = entry.NextRound, IsEnrolled = true };
        Save(contest, TournamentRules.Of(contest.Entry).Threshold > 0 ? entry : TakeSeat(contest, entry));
    }

    /// <summary>Leads from a finished round to the next. The last one stays as it is until the game ends the event, unless it may be tried again.</summary>
    public void Claim(PlayerEvent contest)
    {
        if (StandingsOf(contest) is not { IsFinal: true } standings || time.NowMs() >= EndOf(contest))
            return;
        var (entry, rules, own) = (Entry.Of(contest), TournamentRules.Of(contest.Entry), OwnSeat(contest, standings.Seats));
        var repeats = contest.Entry.Data["settings"]?["repeatLastRound"]?.ToString() == "true";
        var mayRetry = !standings.IsWinner(own) && standings.Round.FixedDurationMinutes == 0 && time.NowMs() >= CooldownEnd(own, rules);
        if (entry.Round < rules.Rounds.Length || repeats || mayRetry)
            Save(contest, new(entry.Round, Math.Min(entry.Round + 1, rules.Rounds.Length), entry.PlayedRounds + 1, StreakStamp: stamps.Next()));
    }

    /// <param name="weight">0 for a usual level, more for harder ones.</param>
    public void Win(PlayerEvent contest, int weight)
    {
        if (Entry.Of(contest) is not { IsEnrolled: true } entry || StandingsOf(contest) is { IsFinal: true })
            return;
        var rules = TournamentRules.Of(contest.Entry);
        var points = rules.PointsFor(weight, entry.Streak);
        entry = entry with { Streak = Math.Min(entry.Streak + 1, rules.Multipliers?.Length - 1 ?? 0), StreakStamp = stamps.Next() };
        if (entry.TableId != null)
            Change(contest, entry.TableId, seat => seat with { Score = seat.Score + points, ScoredAt = time.NowMs() });
        else if ((entry = entry with { Points = entry.Points + points }).Points >= rules.Threshold)
            entry = TakeSeat(contest, entry);
        Save(contest, entry);
    }

    public void Lose(PlayerEvent contest)
    {
        if (Entry.Of(contest) is not { IsEnrolled: true } entry || StandingsOf(contest) is { IsFinal: true })
            return;
        if (contest.Entry.Type == TournamentRules.StreakQuest)
            Change(contest, entry.TableId!, seat => seat with { LostAt = time.NowMs() });
        Save(contest, entry with { Streak = 0, StreakStamp = stamps.Next() });
    }

    public static long CooldownEnd(Seat seat, TournamentRules rules) => seat.LostAt + rules.CooldownMinutes * TimeSpan.MillisecondsPerMinute ?? 0;

    private static Seat OwnSeat(PlayerEvent contest, List<Seat> seats) => seats.Find(seat => seat.Hash == AccountStore.HashOf(contest.PlayerId))!;

    private Standings StandingsOf(PlayerEvent contest, Table table) =>
        Standings.Of(table, contest.Entry.Type, TournamentRules.Of(contest.Entry), AccountStore.HashOf(contest.PlayerId), time.NowMs());

    private Entry TakeSeat(PlayerEvent contest, Entry entry)
    {
        var (now, hash, round) = (time.NowMs(), AccountStore.HashOf(contest.PlayerId), TournamentRules.Of(contest.Entry).Round(entry.Round));

        // Where a table's time is short, nobody is to lose much of it by joining others.
        var joiningTime = round.FixedDurationMinutes > 0 ? TimeSpan.MillisecondsPerMinute : JoiningTime;
        var table = tables.BegunSince(contest.Id, now - joiningTime).Find(open => open.Round == entry.Round && open.Seats.Count < round.LeaderboardSize
            && open.Seats.TrueForAll(seat => seat.Hash != hash && seat.LostAt == null && (round.PointGoal == 0 || seat.Score <= round.PointGoal / 2)));
        if (table == null)
        {
            var end = round.FixedDurationMinutes > 0 ? now + round.FixedDurationMinutes * TimeSpan.MillisecondsPerMinute : long.MaxValue;
            table = new($"{contest.Id}/{hash}/{entry.PlayedRounds}", contest.Id, entry.Round, now, Math.Min(end, contest.Run.End.ToUnixTimeMilliseconds()), []);
            Standings.RivalsOf(table, round).ForEach(rival => madeUp.Add(rival.Profile));
        }

        table.Seats.Add(new(hash, entry.Points, now));
        tables.Save(table);
        return entry with { TableId = table.Id };
    }

    private void Change(PlayerEvent contest, string tableId, Func<Seat, Seat> change)
    {
        var table = tables.Get(tableId);
        var own = OwnSeat(contest, table.Seats);
        table.Seats[table.Seats.IndexOf(own)] = change(own);
        tables.Save(table);
    }

    private void Save(PlayerEvent contest, Entry entry)
    {
        contest.Own[Entry.Member] = Json.ToNode(entry);
        events.Save(contest);
    }
}

namespace Oravine.Backend.Tournaments;

/// <summary>A table as it stands at one moment, the best first.</summary>
internal sealed record Standings(List<Seat> Seats, bool IsFinal, RoundRules Round)
{
    /// <summary>It follows from the wins and the time alone, so a round also ends for a player who is away.</summary>
    public static Standings Of(Table table, string type, TournamentRules rules, string viewer, long now)
    {
        var round = rules.Round(table.Round);
        var rivals = RivalsOf(table, round);
        if (type == TournamentRules.StreakQuest)
            return OfPath(table, rivals, round, viewer, now);

        var end = Math.Min(now, table.End);
        var arrival = At(end).Where(seat => round.PointGoal > 0 && seat.Score >= round.PointGoal).Min(seat => (long?)seat.ScoredAt);
        return new(Ranked(At(arrival ?? end)), arrival != null || now >= table.End, round);

        IEnumerable<Seat> At(long time) => table.Seats.Concat(rivals.Select(rival => rival.At(time, rules, round.PointGoal, round.FixedDurationMinutes > 0)));
    }

    public static List<Rival> RivalsOf(Table table, RoundRules round) =>
        [.. Enumerable.Range(0, Math.Max(0, round.LeaderboardSize - table.Seats.Count)).Select(place => new Rival(table, place))];

    public bool IsWinner(Seat seat) => IsFinal && seat.Score > 0 && Seats.IndexOf(seat) < Round.Winners && (seat.Score >= Round.PointGoal || Round.FixedDurationMinutes > 0);

    // Everybody takes each step together with the player who looks, as far as they get. A friend who is still on the way, or arrives
    // later, gets as far as the last step before the goal: the prize is shared by those who are there when the player arrives.
    private static Standings OfPath(Table table, List<Rival> rivals, RoundRules round, string viewer, long now)
    {
        var own = table.Seats.Find(seat => seat.Hash == viewer)!;
        var step = own.Score + (own.LostAt == null ? 0 : 1);
        var seats = table.Seats.Select(seat => seat == own ? own : seat with { Score = Math.Min(step, StepsOf(seat)) })
            .Concat(rivals.Select(rival => new Seat(rival.Profile.Hash, Math.Min(step, rival.Steps(round.PointGoal)), long.MaxValue)));
        return new(Ranked(seats), own.LostAt != null || own.Score >= round.PointGoal || now >= table.End, round);

        int StepsOf(Seat seat)
        {
            var isDone = seat.LostAt != null || seat.Score >= round.PointGoal && (own.Score < round.PointGoal || seat.ScoredAt <= own.ScoredAt);
            return isDone ? seat.Score : round.PointGoal - 1;
        }
    }

    // Before the first points, players stand before those who are made up.
    private static List<Seat> Ranked(IEnumerable<Seat> seats) => [.. seats.OrderByDescending(seat => seat.Score).ThenBy(seat => seat.Score == 0 ? 0 : seat.ScoredAt)];
}

using System.Security.Cryptography;
using System.Text;
using Oravine.Backend.Accounts;
using Oravine.Backend.Players;

namespace Oravine.Backend.Tournaments;

/// <summary>A made-up player in a table. All that it does follows from the table and its place there, so nothing of it is stored.</summary>
internal sealed class Rival
{
    private const long Minute = TimeSpan.MillisecondsPerMinute;
    private const int Avatars = 12;

    private static readonly string[] Firsts =
        ["Sunny", "Pixel", "Turbo", "Snoozy", "Waffle", "Captain", "Minty", "Fuzzy", "Lucky", "Berry", "Dizzy", "Maple", "Sir", "Tiny", "Jolly", "Misty", "Pepper"];

    private static readonly string[] Seconds =
        ["Turnip", "Crumb", "Bear", "Bean", "Otter", "Pickle", "Moth", "Muffin", "Fern", "Hops", "Acorn", "Wren", "Button", "Newt", "Plum", "Clover", "Mole", "Pip", "Toast"];

    private readonly Table _table;
    private readonly int _seed;

    public Rival(Table table, int place)
    {
        _table = table;
        _seed = SeedOf($"{table.Id}/{place}");
        var (dice, name) = (new Random(_seed), SeedOf(table.Id) % 1000 + place);

        // The lists' lengths share no factor, so no name comes twice in a table. Most play a little; one at least is keen.
        Profile = new(
            AccountStore.HashOf($"{table.Id}/{place}"), $"{Firsts[name % Firsts.Length]} {Seconds[name % Seconds.Length]}", dice.Next(27, 140), 0,
            Pace: place == 0 ? dice.Next(12, 26) : 2 + (int)(24 * Math.Pow(dice.NextDouble(), 2)), dice.Next(Avatars));
    }

    public PlayerProfile Profile { get; }

    /// <summary>The points that it has at a time, and when it won the last of them.</summary>
    /// <param name="isPlayingNow">In a short round everybody is at the game, all the time.</param>
    public Seat At(long time, TournamentRules rules, int goal, bool isPlayingNow)
    {
        var (dice, seat, streak) = (new Random(_seed), new Seat(Profile.Hash, 0, _table.Start), 0);
        var sitting = isPlayingNow ? int.MaxValue : dice.Next(0, 4);
        for (var at = _table.Start; goal == 0 || seat.Score < goal;)
        {
            // A few levels in a row, then a pause that makes the pace come out.
            if (sitting-- == 0)
            {
                sitting = dice.Next(1, 5);
                at += (long)((0.5 + dice.NextDouble()) * (sitting + 1) * TimeSpan.MillisecondsPerDay / Profile.Pace);
            }

            at += (long)((3 + dice.NextDouble() * 2 + 16.0 / Profile.Pace) * Minute);
            if (at > time)
                break;
            seat = seat with { Score = seat.Score + rules.PointsFor(0, streak), ScoredAt = at };
            streak = dice.Next(100) < 60 ? streak + 1 : 0;
        }

        return seat;
    }

    /// <summary>How many steps of a streak quest it takes before it falls.</summary>
    public int Steps(int goal)
    {
        var dice = new Random(_seed);
        return Enumerable.Range(0, goal).TakeWhile(_ => dice.Next(100) < 74).Count();
    }

    private static int SeedOf(string text) => BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(text))) & int.MaxValue;
}

using Oravine.Backend.Http;

namespace Oravine.Backend.Levels;

/// <summary>The game's names for the orders in which levels are played.</summary>
internal static class Progressions
{
    public const string Regular = "regular";
    public const string League = "qiromaster";
    public const string DailyPuzzle = "dailypuzzle";

    private const int HighestIndex = 1_000_000_000;

    /// <summary>The progress of a player who stands before this level. The daily puzzle and unknown progressions move nothing.</summary>
    public static Progress At(this Progress progress, string progression, long levelIndex) => progression switch
    {
        Regular => progress with { Level = Checked(levelIndex) },
        // The game counts -1 until the player joins.
        League => progress with { LeagueRound = Checked(Math.Max(levelIndex, 0)) },
        _ => progress,
    };

    private static int Checked(long index) => index is >= 0 and <= HighestIndex ? (int)index : throw Refusal.BadRequest($"There is no level {index}");
}

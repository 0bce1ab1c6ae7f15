using System.Globalization;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Rating;

namespace Oravine.Tools.Boards;

/// <summary>Tells how hard boards are, a line each, and then how well each part of the road rewards who looks.</summary>
internal static class RateCommand
{
    // The daily puzzles' numbers begin after it. They know no streak.
    private const int LastOfRoad = 5000;

    // The shares of a hundred games that who looks should win at least, and who taps anything at most.
    private static readonly (string Name, int Last, int Casual, int Careless, int CarelessInStreak)[] Road =
    [
        ("levels 1 to 4", 4, 95, 100, 100),
        ("levels 5 to 10", 10, 95, 80, 80),
        ("levels 11 to 20", 20, 86, 55, 65),
        ("levels 21 to 40", 40, 77, 40, 50),
        ("levels 41 to 60", 60, 64, 28, 35),
        ("levels 61 to 120", 120, 58, 20, 100),
        ("expert levels", LastOfRoad, 0, 100, 100),
        ("daily puzzles", int.MaxValue, 85, 55, 55),
    ];

    public static int Run(string[] files, string[] options)
    {
        var games = (int)Options.Number(options, "--games", 50);
        using var run = new LevelRun(new SilentLogger());
        var streak = options.Contains("--streak") ? new FullStreak(run) : null;
        var ratings = new List<(int Number, BoardRating Rating)>();
        foreach (var file in files)
        {
            var number = NumberOf(file);
            var hasStreak = number <= LastOfRoad && streak?.IsOpenAt(number) == true;
            var rating = BoardRating.Of(run, run.Read(file), games, hasStreak ? streak : null);
            ratings.Add((number, rating));
            Console.WriteLine($"{file}: wins {rating.Casual} % without thinking ahead, {rating.Careless} % without looking");
        }

        foreach (var part in ratings.GroupBy(one => Array.FindIndex(Road, part => one.Number <= part.Last)).OrderBy(part => part.Key))
        {
            var (name, _, casual, careless, carelessInStreak) = Road[part.Key];
            Console.WriteLine($"{name}, {part.Count()} boards: {part.Average(one => one.Rating.Casual):0} % (wished: {casual} or more), "
                + $"{part.Average(one => one.Rating.Careless):0} % (at most {(streak == null ? careless : carelessInStreak)})");
        }
        return 0;
    }

    // "07-rubber-duck.json" is level 7.
    private static int NumberOf(string file)
        => int.TryParse(Path.GetFileName(file).Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
}

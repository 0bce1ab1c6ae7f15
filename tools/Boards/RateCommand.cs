using System.Globalization;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Rating;

namespace Oravine.Tools.Boards;

/// <summary>Tells how hard boards are, a line each, and then how well each part of the road rewards who looks.</summary>
internal static class RateCommand
{
    // The daily puzzles' numbers begin at 5001.
    private static readonly (string Name, int Last, int Casual, int Careless)[] Road =
    [
        ("levels 1 to 4", 4, 95, 100),
        ("levels 5 to 10", 10, 95, 80),
        ("levels 11 to 20", 20, 86, 55),
        ("levels 21 to 40", 40, 77, 40),
        ("levels 41 to 60", 60, 64, 28),
        ("levels 61 to 120", 120, 58, 20),
        ("expert levels", 5000, 0, 100),
        ("daily puzzles", int.MaxValue, 85, 55),
    ];

    public static int Run(string[] files, string[] options)
    {
        var games = (int)Options.Number(options, "--games", 50);
        using var run = new LevelRun(new SilentLogger());
        var ratings = new List<(int Number, BoardRating Rating)>();
        foreach (var file in files)
        {
            var rating = BoardRating.Of(run, run.Read(file), games);
            ratings.Add((NumberOf(file), rating));
            Console.WriteLine($"{file}: wins {rating.Casual} % without thinking ahead, {rating.Careless} % without looking");
        }

        foreach (var part in ratings.GroupBy(one => Array.FindIndex(Road, part => one.Number <= part.Last)).OrderBy(part => part.Key))
        {
            var (name, _, casual, careless) = Road[part.Key];
            Console.WriteLine($"{name}, {part.Count()} boards: {part.Average(one => one.Rating.Casual):0} % (wished: {casual} or more), "
                + $"{part.Average(one => one.Rating.Careless):0} % (at most {careless})");
        }
        return 0;
    }

    // "07-rubber-duck.json" is level 7.
    private static int NumberOf(string file)
        => int.TryParse(Path.GetFileName(file).Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
}

using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Rating;

namespace Oravine.Tools.Boards;

/// <summary>Tells how hard boards are, a line each.</summary>
internal static class RateCommand
{
    public static int Run(string[] files, string[] options)
    {
        var games = (int)Options.Number(options, "--games", 50);
        using var run = new LevelRun(new SilentLogger());
        foreach (var file in files)
        {
            var rating = BoardRating.Of(run, run.Read(file), games);
            Console.WriteLine($"{file}: wins {rating.Casual} % without thinking ahead, {rating.Careless} % without looking");
        }
        return 0;
    }
}

using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Tools.Boards;

/// <summary>Looks for taps that win a board, and prints them in the form that "play" takes.</summary>
internal static class SolveCommand
{
    public static int Run(string file, string[] options)
    {
        using var run = new LevelRun(new SilentLogger());
        var solver = new Solver(run, run.Read(file), seed: 1);
        if (solver.Solve(TimeSpan.FromSeconds(Options.Number(options, "--patience", 60))) is { } taps)
        {
            Console.WriteLine(string.Join(' ', taps));
            Console.Error.WriteLine($"{solver.Tries} tries, won at {run.Time:0.#} s");
            return 0;
        }
        Console.Error.WriteLine($"No solution found in {solver.Tries} tries; the best left {solver.FewestCellsLeft} cells");
        return 1;
    }
}

using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Shaking;

namespace Oravine.Tools.Boards;

/// <summary>Looks for faulty boards that the loader lets through, and writes a line for each.</summary>
internal static class ShakeCommand
{
    public static int Run(string[] files, string[] options)
    {
        var count = (int)Options.Number(options, "--boards", 4000);
        var firstSeed = (int)Options.Number(options, "--seed", 1);
        var boards = Array.ConvertAll(files, file => JObject.Parse(File.ReadAllText(file)));
        using var run = new LevelRun(new SilentLogger());
        var shaker = new Shaker(run);
        var (played, bad) = (0, 0);
        for (var seed = firstSeed; seed < firstSeed + count; seed++)
        {
            var shaken = shaker.Shake(boards[seed % boards.Length], seed);
            played += shaken.WasAccepted ? 1 : 0;
            if (shaken.Trouble == null)
                continue;
            bad++;
            Console.WriteLine($"{files[seed % boards.Length]}, seed {seed}: {shaken.Change}: {shaken.Trouble}");
        }
        Console.WriteLine($"{count} boards: {count - played} refused, {played} played, {bad} crashed or never ended");
        return bad == 0 ? 0 : 1;
    }
}

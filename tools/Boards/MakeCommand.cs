using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Making;

namespace Oravine.Tools.Boards;

/// <summary>Makes a board from each picture, and writes it and the taps that win it into the folder above the pictures.</summary>
internal static class MakeCommand
{
    public static int Run(string[] files, string[] options)
    {
        var patience = TimeSpan.FromSeconds(Options.Number(options, "--patience", 60));
        var seed = (int)Options.Number(options, "--seed", 1);
        using var run = new LevelRun(new SilentLogger());
        var missing = 0;
        foreach (var file in files)
        {
            var picture = Picture.Read(file);
            var maker = new Maker(run, picture, run.Container.Resolve<VedevIvuveConfiguration>());
            if (maker.Make(patience, seed) is not { } board)
            {
                Console.WriteLine($"{file}: no board came of it; {maker.Problem}");
                missing++;
                continue;
            }

            var target = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, "..", Path.GetFileNameWithoutExtension(file));
            File.WriteAllText(target + ".json", board.Document);
            File.WriteAllText(target + ".taps", string.Join(' ', board.Solution) + "\n");
            Console.WriteLine($"{file}: of 100 games {board.Wins} are won without thinking ahead ({picture.Wishes.Wins} were wished for), solved in {board.Solution[^1].Time:0} s");
        }
        return missing == 0 ? 0 : 1;
    }
}

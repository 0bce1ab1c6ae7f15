using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Making;
using Picture = Oravine.Tools.Boards.Making.Picture;

namespace Oravine.Tools.Boards;

/// <summary>Makes a board from each picture, and writes it into the folder above the pictures.</summary>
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

            File.WriteAllText(Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, "..", Path.GetFileNameWithoutExtension(file) + ".json"), board.Document);
            var (wishes, rating) = (picture.Wishes, board.Rating);
            Console.WriteLine($"{file}: of 100 games {rating.Casual} are won without thinking ahead ({wishes.Wins} were wished for), "
                + $"{rating.Careless} without looking (at most {wishes.Careless}), and it takes {board.Seconds:0} s");
        }
        return missing == 0 ? 0 : 1;
    }
}

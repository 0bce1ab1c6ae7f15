using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Tools.Boards;

/// <summary>Lists what is wrong with boards, a line for each problem.</summary>
internal static class CheckCommand
{
    public static int Run(string[] files)
    {
        var configuration = VedevIvuveConfiguration.Load();
        var problems = 0;
        foreach (var file in files)
            foreach (var problem in Find(file, configuration))
            {
                Console.WriteLine($"{file}: {problem}");
                problems++;
            }
        return problems == 0 ? 0 : 1;
    }

    private static List<string> Find(string file, VedevIvuveConfiguration configuration)
    {
        try
        {
            var layout = BoardDocument.Parse(File.ReadAllText(file));
            return BoardFaults.Find(layout, configuration) is { Count: > 0 } faults ? faults : BoardRules.Find(layout, configuration);
        }
        catch (Exception problem) when (problem is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            return [problem.Message];
        }
    }
}

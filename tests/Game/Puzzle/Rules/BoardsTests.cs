using Oravine.Engine.Storage;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Tools.Boards.Solving;
using Xunit;

namespace Oravine.Game.Tests.Puzzle.Rules;

/// <summary>The boards that ship with the game.</summary>
public sealed class BoardsTests
{
    public static TheoryData<string> Boards
        => [.. Directory.GetFiles(ContentFolder.File("boards"), "*.json").Select(file => Path.GetFileNameWithoutExtension(file)!).Order(StringComparer.Ordinal)];

    [Theory]
    [MemberData(nameof(Boards))]
    public void Every_board_is_sound_and_can_be_won_without_boosters(string name)
    {
        var configuration = VedevIvuveConfiguration.Load();
        var layout = BoardDocument.Read(File.ReadAllText(ContentFolder.File($"boards/{name}.json")), name, configuration);
        Assert.Empty(BoardRules.Find(layout, configuration));

        using var run = new LevelRun(new RecordingLogger());
        var taps = new Solver(run, layout, seed: 1).Solve(TimeSpan.FromSeconds(30));
        Assert.NotNull(taps);

        // And what is found wins again, from the start.
        run.Start(layout);
        run.Play(taps, untilTime: 3600);
        Assert.Equal(LevelResult.Won, run.Result);
    }
}

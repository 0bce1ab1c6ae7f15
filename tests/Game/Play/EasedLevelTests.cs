using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Balancing;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Tools.Boards.Solving;

namespace Oravine.Game.Tests.Play;

/// <summary>The easing that ships with the game.</summary>
public sealed class EasedLevelTests
{
    private const int FirstEasedAttempt = 3;
    private const int SecondEasedAttempt = 5;

    public static TheoryData<int> EasedLevels =>
        [.. from level in Json.Tree(File.ReadAllText(ContentFolder.File("backend/levels.json")))["levels"]!.Index()
            where level.Item["balancing"] != null
            select level.Index + 1];

    [Theory]
    [MemberData(nameof(EasedLevels))]
    public void A_hard_level_loses_blockers_in_later_attempts_and_can_still_be_won(int level)
    {
        var boards = new List<(VedevIvuveLevelLayout Layout, int Blockers)>();
        using (var game = new TestGame { Level = level }.Start())
        {
            var puzzle = game.Get<IVedevIvuveController>();
            game.EnterLevel();
            for (var attempt = 1; attempt <= SecondEasedAttempt; attempt++)
            {
                if (attempt > 1)
                    game.Get<EnvironmentManager>().RestartLevel();
                boards.Add((puzzle.CurrentLevelLayout!.Clone(), CountBlockers(puzzle.CurrentLevelLayout)));
            }
        }

        Assert.Equal(boards[0].Blockers, boards[FirstEasedAttempt - 2].Blockers);
        Assert.True(boards[^1].Blockers < boards[0].Blockers, "The board has nothing that balancing takes away");
        using var run = new LevelRun(new RecordingLogger());
        foreach (var (layout, _) in boards.DistinctBy(board => board.Blockers).Skip(1))
            Assert.NotNull(new Solver(run, layout, seed: 1).Solve(TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public void Boards_take_the_tile_counts_of_the_next_attempt_unless_they_are_too_few()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Get<ILevelStateService>().LevelStateData!.DynamicLevelBalancingData = new()
        {
            Config = [new() { LevelIndex = 11, Attempt = 1, Splits = [new() { UniqueTiles = 5 }, new() { UniqueTiles = 2 }] }],
        };
        var level = new LevelProperty([new(), new()], tryCount: 0, duration: 0, isDailyQuiz: false);

        game.ExpectError("UniqTileCount cannot be less than 4");
        game.Services.Create<AdjustLevelCommand>(level).Execute();
        Assert.Equal([5, 3], level.boardProperties.Select(board => board.uniqTileCount));
    }

    private static int CountBlockers(VedevIvuveLevelLayout layout) =>
        layout.FindConnectedShooterGroupIds().Count + layout.FindHiddenShooters().Count + layout.FindIceCubeGroupIds().Count + layout.FindWeightGroupIds().Count
        + layout.FindPairShooterEntities().Count + layout.FindLockedJellyEntities().Count + layout.FindCrateGroupIds().Count;
}

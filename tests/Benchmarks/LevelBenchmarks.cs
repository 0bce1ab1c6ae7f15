/*
 * Measures two costs of loading boards in a running game: the longest frame while they are fetched
 * one after another, and the memory they hold afterwards. Both return their own figure instead of
 * being timed from outside.
 */
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Benchmarks;

/// <summary>What it costs to have boards ready ahead of play.</summary>
internal static class LevelBenchmarks
{
    [Benchmark("Longest frame while 50 boards are fetched and parsed", 16)]
    private static Func<double> Fetching(TestGame game) => () =>
    {
        var levels = game.Get<LevelService>();
        var longest = 0.0;
        game.Run(1);
        foreach (var id in game.Get<ILevelProgressService>().GetRequiredLevelsRegular(50, includeAllSplits: true))
        {
            // The game is stepped by hand until the load completes; one that is complete at once
            // adds no frame.
            for (var load = levels.GetSingleLevel(id, logger: null); !load.IsCompleted;)
            {
                game.Step();
                longest = Math.Max(longest, game.LastFrame.TotalMilliseconds);
            }
        }

        return longest;
    };

    [Benchmark("Memory that all shipped boards take when loaded", 20, Unit = "MB")]
    private static Func<double> Memory(TestGame game) => () =>
    {
        // Collecting before and after leaves only what the loaded boards keep alive in the
        // difference.
        var before = GC.GetTotalMemory(forceFullCollection: true);
        foreach (var (id, _) in LevelBuildInSource.List("boards").Concat(LevelBuildInSource.List(LevelBuildInSource.DailyFolder)))
            game.Get<LevelService>().LoadBuiltInBoard(id);
        return (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6;
    };
}

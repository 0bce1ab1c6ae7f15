namespace Oravine.Benchmarks;

/// <summary>What a long session leaves behind.</summary>
internal static class RoundsBenchmarks
{
    private const int Rounds = 50;

    [Benchmark("What 50 rounds of lobby, level and pages add", 5, Unit = "MB")]
    private static Func<double> Growth(TestGame game)
    {
        game.Close();
        game.Level = 60;
        game.Start();
        return () =>
        {
            // The first rounds fill caches that stay.
            Play(game, 5);
            var before = Measure();
            Play(game, Rounds);
            return Measure() - before;
        };
    }

    private static void Play(TestGame game, int rounds)
    {
        for (var round = 0; round < rounds; round++)
        {
            game.WinLevel();
            game.GoHome();
            foreach (var tab in (string[])["TAB_STORE", "TAB_ALBUM", "TAB_TEAM", "TAB_LEADERBOARD", "TAB_HOME"])
            {
                game.PressWhenReady(tab);
                game.Run(0.6);
            }
        }
    }

    private static double Measure()
    {
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }

        return GC.GetTotalMemory(forceFullCollection: true) / 1048576.0;
    }
}

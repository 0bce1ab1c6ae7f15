/*
 * Compares the managed memory before and after 50 rounds of play and returns the difference in
 * megabytes, which can be negative. A round is a won level and a walk through the lobby's pages
 * or, with a ValleyPlayer, a visit to one of the sights. The rounds ahead of the first measurement
 * let caches fill up, so their one-time cost isn't taken for growth.
 */
using Oravine.Game.Interface.Screens;

namespace Oravine.Benchmarks;

/// <summary>What a long session leaves behind.</summary>
internal static class RoundsBenchmarks
{
    private const int Rounds = 50;
    private const int FirstRounds = 130;

    [Benchmark("What 50 more rounds of lobby, level and pages add", 5, Unit = "MB")]
    private static Func<double> Growth(TestGame game)
    {
        // The level is changed between closing and starting, so the game comes up with it.
        game.Close();
        game.Level = 60;
        game.Start();
        return () =>
        {
            // Boards are kept once they were read, and views once they were built: that must come to an end.
            Play(game, FirstRounds);
            var before = Measure(game);
            Play(game, Rounds);
            return Measure(game) - before;
        };
    }

    [Benchmark("What 50 more rounds of lobby, level and events add", 5, Unit = "MB", OnBusyDay = true)]
    private static Func<double> GrowthWithEvents(TestGame game) => () =>
    {
        var player = new ValleyPlayer(game);
        Play(player, FirstRounds);
        var before = Measure(game);
        Play(player, Rounds);
        return Measure(game) - before;
    };

    private static void Play(ValleyPlayer player, int rounds)
    {
        for (var round = 0; round < rounds; round++)
        {
            player.Play();
            player.Settle();
            // The sights are looked up anew in each round and taken in turn: with three of them,
            // round 4 visits index 1. A round that finds none goes without a visit.
            if (ValleyPlayer.Sights() is { Count: > 0 } sights)
                player.Visit(sights[round % sights.Count], curiosity: 4);
        }
    }

    private static void Play(TestGame game, int rounds)
    {
        for (var round = 0; round < rounds; round++)
        {
            game.WinLevel();
            game.GoHome();
            // Closes pop-ups from the top down until another kind of screen is on top. The half
            // second gives a waiting pop-up the chance to appear and be closed too.
            while (game.Screens.Peek() is PopUp popUp)
            {
                game.Screens.CloseScreen(popUp.GetName());
                game.Run(0.5);
            }

            // The last one is the lobby itself.
            foreach (var page in (int[])[0, 1, 4, 5, 2])
            {
                UIContainer.Instance!.MenuManager.OpenPage(page);
                game.Run(0.6);
            }
        }
    }

    private static double Measure(TestGame game)
    {
        // What the test game has recorded would otherwise count as growth.
        game.ForgetRecords();
        // Finalizers may let go of further objects that only a later collection can free, hence
        // the repeated passes before the last forced one.
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }

        return GC.GetTotalMemory(forceFullCollection: true) / 1048576.0;
    }
}

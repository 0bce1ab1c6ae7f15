/*
 * Times the leaderboard in a running game, once for opening its tab and once for scrolling it.
 * Both benchmarks go through Open, which brings the game to a full board and returns the action
 * that draws a frame.
 */
using System.Diagnostics;
using Oravine.Game.Events.League;

namespace Oravine.Benchmarks;

/// <summary>The lobby's page with the leaderboards, full of players.</summary>
internal static class LeaderboardBenchmarks
{
    [Benchmark("From the leaderboard's tab to its first 200 rows", 50)]
    private static Func<double> Opening(TestGame game)
    {
        var frame = Open(game);
        return () =>
        {
            // Leaving the tab stays outside the measured time, and makes the next press a real
            // opening.
            game.Press("TAB_HOME");
            game.Run(1);
            var started = Stopwatch.GetTimestamp();
            game.Press("TAB_LEADERBOARD");
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }

    [Benchmark("Frame of a scrolling leaderboard of 200 rows", 1)]
    private static Action Scrolling(TestGame game)
    {
        var frame = Open(game);
        var list = ((Element)game.Find("Leaderboard")!).GetBelow<RecyclingList>()!;
        var at = 0;
        return () =>
        {
            // Moves on by 40 per frame and returns to 0 after 35,960, so a lap takes 900 frames.
            list.JumpTo(0, offset: at = (at + 40) % 36_000);
            frame();
        };
    }

    private static Action Open(TestGame game)
    {
        game.Level = 30;
        game.SwitchTo("climber");
        game.PressWhenReady("TAB_LEADERBOARD");
        game.Run(2);
        if (game.Get<QiroMasterController>().LeaderboardState.WorldPlayers.Count < 200)
            throw new InvalidOperationException("The board is not full");
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }
}

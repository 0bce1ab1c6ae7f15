/*
 * Both benchmarks begin with Open, which prepares a player with an album and a pass, starts the
 * game with it and returns the action for a frame. Opening then closes the pass and taps its badge
 * in each call, while Scrolling keeps it open and moves the missions a little before each frame.
 */
using System.Diagnostics;

namespace Oravine.Benchmarks;

/// <summary>Opening and scrolling the season pass.</summary>
internal static class SeasonPassBenchmarks
{
    [Benchmark("From the tap on the season pass's badge to its first frame", 100)]
    private static Func<double> Opening(TestGame game)
    {
        var frame = Open(game);
        return () =>
        {
            // The pass is still open from the setup or from the previous call, so it is closed
            // first, off the clock.
            game.ClosePass();
            game.Run(1);
            var started = Stopwatch.GetTimestamp();
            game.Press($"Badge {game.Pass()!.EventId}");
            game.RunUntil(() => game.Find("Mission 0") != null);
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }

    [Benchmark("A frame of the scrolling season pass", 1)]
    private static Action Scrolling(TestGame game)
    {
        var frame = Open(game);
        var (path, place) = ((ScrollArea)game.Find("Missions")!, 0f);
        return () =>
        {
            // The place runs from 0 to 2 and starts over, and its distance from 1 moves the list
            // from 1 to 0 and back: 0.5 and 1.5 both give the middle. At 0.002 a frame a round
            // trip takes 1,000 frames, without a jump where it starts over.
            place = (place + 0.002f) % 2;
            path.NormalizedPosition = new(0, MathF.Abs(1 - place));
            frame();
        };
    }

    private static Action Open(TestGame game)
    {
        game.HasAlbum = true;
        game.WithPass().SwitchTo("passenger");
        game.Close();
        game.StartPass();
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }
}

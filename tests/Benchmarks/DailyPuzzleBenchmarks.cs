/*
 * Times the tap that leads from the home tab back to the daily page, which the setup has opened
 * before. Going home and waiting come before the clock starts, so just the tap and one frame
 * count.
 */
using System.Diagnostics;

namespace Oravine.Benchmarks;

internal static class DailyPuzzleBenchmarks
{
    [Benchmark("From the tap on the puzzle tab to the calendar", 50)]
    private static Func<double> Opening(TestGame game)
    {
        game.Level = 30;
        game.SwitchTo("puzzler");
        game.OpenDailyPage();
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        return () =>
        {
            game.PressWhenReady("TAB_HOME");
            game.Run(1);
            var started = Stopwatch.GetTimestamp();
            game.Press("TAB_DAILY");
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }
}

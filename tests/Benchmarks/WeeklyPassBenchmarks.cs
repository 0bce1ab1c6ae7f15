/*
 * Times the weekly pass in two ways, its opening and a frame while it scrolls. Open joins the pass
 * and leaves its pop-up on the screen, which both benchmarks rely on: one closes and reopens it,
 * the other moves its scroll area.
 */
using System.Diagnostics;
using Oravine.Game.Interface.Screens;

namespace Oravine.Benchmarks;

/// <summary>Opening and scrolling the weekly pass with its twenty steps.</summary>
internal static class WeeklyPassBenchmarks
{
    private const string PopUp = "QiroPassMainPopUp";

    [Benchmark("From opening the weekly pass to its first frame", 100)]
    private static Func<double> Opening(TestGame game)
    {
        var frame = Open(game);
        return () =>
        {
            // The pop-up is open on each entry, from Open at first and later from the round
            // before.
            game.Screens.CloseScreen(PopUp);
            game.Run(1);
            var started = Stopwatch.GetTimestamp();
            game.Screens.OpenScreen(PopUp, new ScreenArguments());
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        };
    }

    [Benchmark("A frame of the scrolling weekly pass", 1)]
    private static Action Scrolling(TestGame game)
    {
        var frame = Open(game);
        var (steps, place) = (game.Find(PopUp)!.GetBelow<ScrollArea>()!, 0f);
        return () =>
        {
            // The place runs from 0 to 2, so the position goes from 1 down to 0 and back up
            // without a jump: 0.5 gives 0.5, and 1.5 gives 0.5 again. One cycle takes about 1000
            // frames.
            place = (place + 0.002f) % 2;
            steps.NormalizedPosition = new(0, MathF.Abs(1 - place));
            frame();
        };
    }

    private static Action Open(TestGame game)
    {
        game.WithWeeklyPass().SwitchTo("weekly player");
        game.Close();
        game.Start();
        game.WeeklyPass().Join();
        game.Screens.OpenScreen(PopUp, new ScreenArguments());
        game.Run(3);
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }
}

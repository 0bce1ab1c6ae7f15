/*
 * Times a promotion's pop-up in two ways: from the signal of a tapped badge until it has been
 * drawn, and frame by frame once it is open. Both benchmarks let Prepare set the game up and hand
 * back one action that draws a frame. They then return a delegate, so the setup stays out of the
 * repeated work.
 */
using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Benchmarks;

/// <summary>The fullest pop-up of a promotion: two lanes of six missions.</summary>
internal static class PromotionBenchmarks
{
    [Benchmark("From the tap on a badge to the lanes pop-up's first frame", 100)]
    private static Func<double> Opening(TestGame game)
    {
        var frame = Prepare(game);
        return () =>
        {
            var started = Stopwatch.GetTimestamp();
            SignalBus.Get<IconClickedSignal>().Invoke(game.Promotion("workshop")!.Id);
            // Draws before it asks, so at least one frame is counted. The frame after the loop
            // belongs to the time as well, as it draws the pop-up that was just found.
            do
                frame();
            while (game.PromotionPopUp() == null);
            frame();
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;

            // Off the clock: the pop-up is closed again and gets half a second, so that the next
            // call starts without it.
            game.Run(1);
            game.PromotionPopUp()!.Close();
            game.Run(0.5);
            return milliseconds;
        };
    }

    [Benchmark("A frame of the lanes pop-up at rest, over the lobby", 1)]
    private static Action Resting(TestGame game)
    {
        var frame = Prepare(game);
        game.OpenPromotion().Run(1);
        return frame;
    }

    private static Action Prepare(TestGame game)
    {
        game.WithPromotion("workshop", TestPromotions.Progress(6));
        game.SwitchTo("customer");

        // The lobby has been drawn and has come to rest before anybody taps a badge.
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        for (var count = 0; count < 600; count++)
            frame();
        return frame;
    }
}

using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Harness;

namespace Oravine.Benchmarks;

/// <summary>How long the game stands still when a level is lost.</summary>
internal static class LosingBenchmarks
{
    [Benchmark("From a full holder to the pop-up's first frame", 100)]
    private static Func<double> Losing(TestGame game)
    {
        game.Toggles[AreYouSureConst.Toggle] = true;
        game.Restart();
        game.EnterLevel();
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        return () =>
        {
            var started = Stopwatch.GetTimestamp();
            SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
            do
                frame();
            while (game.Find("AreYouSure") == null);
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;

            game.Get<IAreYouSureActions>().OutOfSpaceAdsShown();
            game.Run(1);
            return milliseconds;
        };
    }
}

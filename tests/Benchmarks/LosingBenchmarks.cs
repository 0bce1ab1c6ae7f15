using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.AreYouSure.Views;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Benchmarks;

/// <summary>How long the game stands still when a level is lost.</summary>
internal static class LosingBenchmarks
{
    [Benchmark("From a full holder to the pop-up's first frame", 100)]
    private static Func<double> Losing(TestGame game)
    {
        game.Level = 14;
        game.SwitchTo("loser");
        game.EnterLevel();
        game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { [AreYouSureConst.Toggle] = true }, null);
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        frame();
        // The first loss of a run is the dearest, so that one is measured.
        return () =>
        {
            var started = Stopwatch.GetTimestamp();
            SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
            frame();
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            return Stage.FindAll<AreYouSurePopupViewController>().Count > 0 ? milliseconds : throw new InvalidOperationException("The pop-up has not opened");
        };
    }
}

/*
 * Times a lobby tutorial from its trigger to the first frame that shows it. The returned delegate
 * aborts the tutorial after each measurement, so that the next call can trigger the same step
 * again.
 */
using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Benchmarks;

/// <summary>How long a lobby tutorial takes to appear.</summary>
internal static class TutorialBenchmarks
{
    [Benchmark("From a tutorial's trigger to its first frame", 100)]
    private static Func<double> Appearing(TestGame game)
    {
        game.Level = 12;
        // The new Guid makes a player whom no earlier run has used, and so one with no finished
        // tutorials.
        game.SwitchTo($"pupil-{Guid.NewGuid():N}");
        game.Run(1);
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());

        // The lobby has been drawn before, as it has for a player.
        frame();
        var flow = game.Get<TutorialFlowController<DailyPuzzleTutorialFlowService>>();
        return () =>
        {
            var started = Stopwatch.GetTimestamp();
            flow.TryTriggerTutorialAction(TutorialIdMap.DailyPuzzleFtueStep1, priority: 0);
            // The canvas is found after a frame has made it; the frame that follows is the one
            // timed as its first.
            do
                frame();
            while (Stage.Find<LobbyTutorialCanvas>() == null);
            frame();
            var milliseconds = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            SignalBus.Get<AbortTutorialSignal>().Invoke(TutorialIdMap.DailyPuzzleFtueStep1);
            frame();
            return milliseconds;
        };
    }
}

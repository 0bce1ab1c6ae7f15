using System.Diagnostics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Benchmarks;

/// <summary>How long the game works on a win and on the way to the next level: the sum of all frames, without the time between them.</summary>
internal static class WinningBenchmarks
{
    [Benchmark("From a cleared board to the win screen's first frame", 100)]
    private static Func<double> Winning(TestGame game)
    {
        var frame = Prepare(game);
        return () =>
        {
            game.EnterLevel();
            var milliseconds = Measure(frame, SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke, () => game.WinPopUp != null);
            game.GoHome();
            return milliseconds;
        };
    }

    [Benchmark("From the win screen to the next level's first frame", 150)]
    private static Func<double> GoingOn(TestGame game)
    {
        var frame = Prepare(game);
        return () =>
        {
            game.WinLevel();
            frame();
            var milliseconds = Measure(frame, game.WinPopUp!.OnContinueButtonDown, () => game.Get<GameStateManager>().LevelState == LevelState.InLevel);
            game.Run(1);
            return milliseconds;
        };
    }

    private static Action Prepare(TestGame game)
    {
        // Far enough for the streak and for an unlock's card.
        (game.Level, game.HasUnlocks) = (14, true);
        game.Backend.Configure(File.ReadAllText(ContentFolder.File("backend/game-config/feature-unlocks.json")));
        game.SwitchTo("winner");
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }

    private static double Measure(Action frame, Action start, Func<bool> isThere)
    {
        var started = Stopwatch.GetTimestamp();
        start();
        do
            frame();
        while (!isThere());
        frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }
}

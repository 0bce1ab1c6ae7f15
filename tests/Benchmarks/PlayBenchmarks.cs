/*
 * Plays a large board in a running game and times its frames, with shooters at work, at rest, and
 * right after loading. Start reads the board's document and starts the level, and the frame action
 * draws the whole scene. Playing keeps a frame count between runs, by which it restarts the level
 * and taps machines.
 */
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Benchmarks;

/// <summary>Levels with everything that is seen of them.</summary>
internal static class PlayBenchmarks
{
    [Benchmark("Frame of a 40 x 40 board while five shooters fire", 4)]
    private static Action Playing(TestGame game)
    {
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        var frames = 0;
        return () =>
        {
            // A lap of play, over and over: the board stays nearly full.
            if (frames++ % 600 == 0)
                Start(game);
            // Read anew in each run, because Start may just have begun another level.
            var state = game.Get<IVedevIvuveController>().CurrentLevelState!;
            // Tries a tap on every 20th frame, if the treadmill has room. The queues take turns:
            // frame 20 picks number 1, frame 40 number 2, and so on round.
            if (frames % 20 == 0 && state.TreadmillMachineCount.Value < state.MaxTreadmillMachines)
                game.Get<MachineTaps>().Tap(state.MachineQueue[frames / 20 % state.MachineQueue.Count][0]);
            frame();
        };
    }

    [Benchmark("Frame of a 40 x 40 board while nothing happens", 4, NoGarbage = true)]
    private static Action Waiting(TestGame game)
    {
        Start(game);
        return DrawingBenchmarks.FrameOf(new SceneObject());
    }

    [Benchmark("From a document of 1,600 cells to the first frame", 150)]
    private static Action Opening(TestGame game)
    {
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        return () =>
        {
            Start(game);
            frame();
        };
    }

    internal static void Start(TestGame game)
    {
        var layout = BoardDocument.Read(Board, "rings", game.Get<VedevIvuveConfiguration>());
        game.Get<IVedevIvuveController>().StartLevel(layout, levelId: 0, playFtueMoveInAnimation: false);
    }

    /// <summary>
    /// The text is built once and kept, but Start parses it each time, so parsing is part of the
    /// opening's time.
    /// </summary>
    private static string Board => field ??= PuzzleBenchmarks.RingBoard().ToString();
}

/*
 * Measures the merge games within a running lobby: opening them, drawing them while busy, and what
 * visits leave behind in frame time and memory. Prepare starts the visit and supplies the frame
 * action, and the benchmarks open and close the game through that visit. MiddleOf damps outliers,
 * and is nested where a round has many frames.
 */
using System.Diagnostics;
using Oravine.Harness.Merge;

namespace Oravine.Benchmarks;

/// <summary>The merge games as the lobby opens them.</summary>
internal static class MergeGameBenchmarks
{
    [Benchmark("From the tap on a badge to Orchard", 100)]
    private static Func<double> Orchard(TestGame game) => Open(game, MergeGameVisit.Orchard);

    [Benchmark("From the tap on a badge to Toy Workshop", 100)]
    private static Func<double> Workshop(TestGame game) => Open(game, MergeGameVisit.Workshop);

    [Benchmark("Frame of Orchard with items in the air", 1)]
    private static Func<double> Busy(TestGame game)
    {
        var (visit, frame) = Prepare(game, MergeGameVisit.Orchard);
        visit.Open();
        // A round taps the producer three times and takes the middle of the 15 frames that follow;
        // the result is the middle of nine rounds.
        return () => MiddleOf(9, () =>
        {
            for (var tap = 0; tap < 3; tap++)
                game.Press("Main producer");
            return MiddleOf(15, () => Time(frame));
        });
    }

    [Benchmark("Frame of the lobby after ten visits to Orchard", 2, NoGarbage = true)]
    private static Action Closed(TestGame game)
    {
        var (visit, frame) = Prepare(game, MergeGameVisit.Orchard);
        for (var times = 0; times < 10; times++)
            Visit(game, visit);
        game.Run(3);
        return frame;
    }

    [Benchmark("Memory after ten visits to Orchard", 260, Unit = "MB", Alone = true)]
    private static Func<double> Memory(TestGame game)
    {
        var (visit, frame) = Prepare(game, MergeGameVisit.Orchard);
        return () =>
        {
            for (var times = 0; times < 10; times++)
            {
                Visit(game, visit);
                // Lets go of what was drawn meanwhile.
                frame();
            }

            // Garbage is collected before the memory is read, so what still counts is held by
            // something.
            return OwnMemory.MegabytesHere();
        };
    }

    private static Func<double> Open(TestGame game, string name)
    {
        var (visit, frame) = Prepare(game, name);
        // One unmeasured visit comes first, so the figures are for opening the game again, not for
        // the first time.
        Visit(game, visit);
        return () => MiddleOf(9, () =>
        {
            game.Run(1);
            // Counts the tap and the frames up to the one after which the producer can be found,
            // at least one. Closing the game and the pause before the tap stay outside.
            var tap = Time(() =>
            {
                game.Press(visit.Icon);
                do
                    frame();
                while (game.Find("Main producer") == null);
            });
            visit.Close();
            return tap;
        });
    }

    private static void Visit(TestGame game, MergeGameVisit visit)
    {
        visit.Open();
        visit.Close();
    }

    private static (MergeGameVisit Visit, Action Frame) Prepare(TestGame game, string name)
    {
        var visit = new MergeGameVisit(game, name, entry => HittingGame.Settings(entry)["initialCurrency"] = 500);
        game.SwitchTo(name);
        visit.Start();
        return (visit, DrawingBenchmarks.FrameOf(new SceneObject()));
    }

    private static double Time(Action action)
    {
        var started = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    }

    /// <summary>
    /// With an odd count this is the true middle: of nine sorted figures the fifth, with four on
    /// either side.
    /// </summary>
    private static double MiddleOf(int times, Func<double> measure) => Enumerable.Range(0, times).Select(_ => measure()).Order().ElementAt(times / 2);
}

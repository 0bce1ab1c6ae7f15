/*
 * Measures drawing a merge board's screen, without the lobby around it. Each benchmark first makes
 * a frame action over a slot named "Game", then opens a board with Open, whose arguments decide
 * how the cells are filled. The two that time themselves open a fresh board per round and dispose
 * it; the resting board stays open for as long as its frames are measured.
 */
using System.Diagnostics;
using Oravine.Game.Events.Merge.Model;
using Oravine.Harness.Merge;

namespace Oravine.Benchmarks;

/// <summary>A merge board of seven by seven as the player sees it.</summary>
internal static class MergeViewBenchmarks
{
    private const int Flights = 10;

    [Benchmark("From a full merge board's document to its first frame", 50)]
    private static Func<double> FirstFrame(TestGame game)
    {
        var frame = DrawingBenchmarks.FrameOf(new Slot("Game") { Inset = default });
        return () => MiddleOf(10, _ =>
        {
            // Loading the document and building the screen count too. The board is disposed only
            // after the return value is worked out, so closing it does not.
            var started = Stopwatch.GetTimestamp();
            using var board = Open("orchard-1", "orchard-2", "orchard-3", "orchard-4", "orchard-5", "orchard-6", "orchard-7");
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        });
    }

    [Benchmark("Frame of a merge board with ten items in the air", 1)]
    private static Func<double> Flying(TestGame game)
    {
        var frame = DrawingBenchmarks.FrameOf(new Slot("Game") { Inset = default });
        return () => MiddleOf(10, _ =>
        {
            // Leaves every third cell empty, 17 of 49, which is room enough for the ten flights.
            using var board = Open(null, "orchard-1", "orchard-2");
            frame();
            for (var flight = 0; flight < Flights; flight++)
                board.Host.TapProducer();
            // The first frame after the taps is drawn but not measured.
            frame();
            return MiddleOf(15, _ =>
            {
                var started = Stopwatch.GetTimestamp();
                frame();
                return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            });
        });
    }

    [Benchmark("Frame of a full merge board at rest", 1, NoGarbage = true)]
    private static Action Resting(TestGame game)
    {
        var frame = DrawingBenchmarks.FrameOf(new Slot("Game") { Inset = default });
        var board = Open("orchard-1", "orchard-2", "orchard-3");
        board.Host.Controller.EngineConfig.IsHintEnabled = false;
        game.Run(1);
        return frame;
    }

    /// <summary>Fills the cells with these in turn; null leaves one empty.</summary>
    private static MergeBoardScreen Open(params string?[] items)
    {
        var document = MergeBoardDocument.Load("garden");
        // Counts on across rows, so the pattern doesn't start anew with a row unless the number of
        // items divides its length.
        var place = 0;
        foreach (var cell in document.Board.SelectMany(row => row))
            (cell.Type, cell.ItemId) = (CellType.Free, items[place++ % items.Length]);
        return new MergeBoardScreen(document, new SilentLogger());
    }

    /// <summary>
    /// With an even count this takes the upper of the two middle figures: the sixth of ten.
    /// </summary>
    private static double MiddleOf(int times, Func<int, double> measure) => Enumerable.Range(0, times).Select(measure).Order().ElementAt(times / 2);
}

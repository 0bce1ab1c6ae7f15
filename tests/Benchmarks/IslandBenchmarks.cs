/*
 * Drags the map of a running game's island to and fro and times the frames drawn meanwhile. Setup
 * happens once; a run moves the map 60 times and returns the 31st of the sorted times.
 */
using System.Diagnostics;

namespace Oravine.Benchmarks;

/// <summary>An island on which nearly all is built.</summary>
internal static class IslandBenchmarks
{
    [Benchmark("Frame of a full island while it is dragged", 1)]
    private static Func<double> Dragging(TestGame game)
    {
        game.WithIsland(tokens: 0, ("golden-tree", 15)).SwitchTo("builder");
        game.GoToIsland();
        game.PressWhenReady("Island's store/Close");
        game.Run(2);
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        var map = game.Find("Island/Map") as ScrollArea ?? throw new InvalidOperationException("The island has no map");
        var way = 1;
        return () => Enumerable.Range(0, 60).Select(step =>
        {
            // Turns at steps 0, 15, 30 and 45, so two legs go back and two forth.
            way = step % 15 == 0 ? -way : way;
            map.NormalizedPosition += new Vector2(0.01f * way);
            var started = Stopwatch.GetTimestamp();
            frame();
            return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        }).Order().ElementAt(30);
    }
}

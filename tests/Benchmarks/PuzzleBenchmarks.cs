/*
 * Builds a board of 40 x 40 cells in square rings and plays it through LevelRun, without any
 * views. LevelSpeed returns how many seconds of level time pass in one second of real time, while
 * LevelStart repeats only the start. Play drives a level to its end with taps on the columns in
 * turn, which relies on RingBoard dealing the shooters in the order of the rings.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using System.Diagnostics;

namespace Oravine.Benchmarks;

internal static class PuzzleBenchmarks
{
    private const int Size = 40;
    private const int Columns = 4;

    [Benchmark("A full level by its rules alone, times real time", 1000, Unit = "x", AtLeast = true)]
    private static Func<double> LevelSpeed() => () =>
    {
        using var run = new LevelRun(new SilentLogger());
        var board = RingBoard().ToObject<VedevIvuveLevelLayout>()!;

        // Long enough for the compiler to have made its best of the code.
        for (var i = 0; i < 20; i++)
            Play(run, board);
        var timer = Stopwatch.StartNew();
        // Level time and real time are both summed over five games: 500 s of play in 0.25 s would
        // give 2,000.
        var played = 0.0;
        for (var i = 0; i < 5; i++)
            played += Play(run, board);
        return played / timer.Elapsed.TotalSeconds;
    };

    [Benchmark("Start of a level of 1,600 cells, without its views", 30)]
    private static Action LevelStart()
    {
        var run = new LevelRun(new SilentLogger());
        var board = RingBoard().ToObject<VedevIvuveLevelLayout>()!;
        return () => run.Start(board);
    }

    /// <summary>
    /// Taps the columns 0, 1, 2, 3, 0 and so on, 2.5 s of level time apart, until the run has a
    /// result, and returns the level's own time. A level that isn't won throws, because its shorter
    /// time would distort the speed.
    /// </summary>
    private static double Play(LevelRun run, VedevIvuveLevelLayout board)
    {
        run.Start(board);
        for (var tap = 0; run.Result == LevelResult.Running; tap++)
        {
            run.TapQueue(tap % Columns);
            run.RunUntil(run.Time + 2.5f);
        }
        return run.Result == LevelResult.Won ? run.Time : throw new InvalidOperationException($"The level failed at {run.Time}");
    }

    // Rings of one colour, one inside the other, and the shooters for them from the outermost on.
    internal static JObject RingBoard()
    {
        var elements = new JArray();
        for (var x = 0; x < Size; x++)
            for (var y = 0; y < Size; y++)
                elements.Add(Element("regular_cell", x, y, Ring(x, y) % 8));

        var order = 0;
        // A ring has 4 * (39 - 2 * ring) cells: 156 in the outermost, 4 in the innermost. Each
        // shooter takes up to 20 of them, so ring 0 gets seven shooters with 20 bullets and one
        // with 16. The order runs on from ring to ring, which fills the columns in turn.
        for (var ring = 0; ring < Size / 2; ring++)
            for (var left = 4 * (Size - 1 - 2 * ring); left > 0; left -= 20, order++)
                elements.Add(Element("shooter", order % Columns, -order, ring % 8, Math.Min(left, 20)));

        // Cells and shooters take their colour index modulo 8, so the list of colours has to keep
        // eight names.
        return new JObject
        {
            ["format_version"] = 13,
            ["AvailableColors"] = new JArray("red", "yellow", "green", "blue", "violet", "pink", "orange", "white"),
            ["shootersQueueColumns"] = Columns,
            ["elements"] = elements,
        };
    }

    /// <summary>
    /// The distance to the nearest edge: (0, 7) lies in ring 0, (3, 10) in ring 3 and (20, 20) in
    /// ring 19.
    /// </summary>
    private static int Ring(int x, int y) => Math.Min(Math.Min(x, y), Math.Min(Size - 1 - x, Size - 1 - y));

    private static JObject Element(string type, int x, int y, int color, int? bullets = null)
    {
        var configurations = new JArray(new JObject { ["name"] = "color", ["color_index"] = color });
        if (bullets != null)
            configurations.Add(new JObject { ["name"] = "shoot", ["amount"] = bullets });
        return new JObject { ["element_type"] = type, ["position"] = new JObject { ["x"] = x, ["y"] = y }, ["configurations"] = configurations };
    }
}

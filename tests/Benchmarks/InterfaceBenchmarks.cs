/*
 * Builds interface trees by hand, with no game behind them, and measures what drawing them costs.
 * DrawingBenchmarks.FrameOf turns a tree into an action that is run once per frame. The two
 * NoGarbage benchmarks hand back an action to be timed from outside, while the pop-up's times only
 * its own frame and returns milliseconds. MakeScreen and MakeRow supply the trees.
 */
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Oravine.Benchmarks;

internal static class InterfaceBenchmarks
{
    private static readonly string[] Avatars = [.. Enumerable.Range(0, 12).Select(i => $"avatars/{i}")];

    [Benchmark("Frame of a screen with 400 elements", 1, NoGarbage = true)]
    private static Action Screen() => DrawingBenchmarks.FrameOf(MakeScreen(20));

    /// <summary>A leaderboard that flies past: every frame brings the next player into view.</summary>
    [Benchmark("Frame of a scrolling list of 1,000 rows", 1, NoGarbage = true)]
    private static Action List()
    {
        const int count = 1000;
        // Names and scores are made ahead, so that binding a row builds no strings while frames
        // are measured for garbage. The scores fall with the place: the first gets 999 * 37 =
        // 36,963, the last 0.
        var names = Enumerable.Range(1, count).Select(place => $"Player {place}").ToArray();
        var scores = Enumerable.Range(1, count).Select(place => $"{(count - place) * 37:N0}").ToArray();
        // The binder finds picture, name and score by their index, so it must change together with
        // the order of Content in MakeRow.
        var list = new RecyclingList(MakeRow, (row, index) =>
        {
            ((Picture)row.Children[0]).Art = Avatars[index % Avatars.Length];
            ((Label)row.Children[1]).Text = names[index];
            ((Label)row.Children[2]).Text = scores[index];
        })
        { Size = new(960, 1800), RowLength = 140 };
        list.Show(count);
        var frame = DrawingBenchmarks.FrameOf(list);
        var at = 0;
        return () =>
        {
            // Runs from 0 to 979 and starts over. That stays 20 short of the end, more than the 13
            // or so rows of 140 that a height of 1800 shows.
            list.JumpTo(at++ % (count - 20));
            frame();
        };
    }

    [Benchmark("A pop-up's first frame", 33)]
    private static Func<double> FirstFrame() => () =>
    {
        // The libraries and common parts are there by then; texts, sizes and icons are new.
        DrawingBenchmarks.FrameOf(MakeScreen(1))();
        // Built before the clock starts, so only the frame itself counts.
        var frame = DrawingBenchmarks.FrameOf(new Panel("Out of lives", () => { })
        {
            Content = [new Column(30) { Content = [new Picture("icons/heart") { Size = new(320) }, new Label("Wait, or ask your friends"), new BigButton("Refill", icon: "icons/coin")] }],
        });
        var started = Stopwatch.GetTimestamp();
        frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    };

    private static Plate MakeRow() => new(new(Palette.Paper) { Radius = 40, LipColor = Palette.Haze, Lip = 10 })
    {
        Size = new(920, 140),
        Content =
        [
            new Picture { Anchor = Side.Left, Offset = new(90, 0), Size = new(110) },
            new Label { Inset = new(180, 300, 0, 0), Style = Lettering.OneLine(44) },
            new Label { Anchor = Side.Right, Offset = new(-130, 0), Size = new(220, 80), Style = Lettering.OneLine(44) },
        ],
    };

    private static Slot MakeScreen(int rows)
    {
        var column = new Column(20) { Content = [new ProgressBar(0.5f, "5 / 10"), new Pill("icons/coin", "1,250", () => { })] };
        for (var i = 0; i < rows; i++)
            column.Add(new Row(20) { Content = [new Tile("icons/cup") { Caption = "2d 4h", Badge = new("1") }, new BigButton("Play"), new Switch()] });
        return new("Screen") { Inset = default, Content = [new Dim(), new Panel("Title", () => { }) { Content = [column] }] };
    }
}

using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Oravine.Benchmarks;

internal static class InterfaceBenchmarks
{
    [Benchmark("Frame of a screen with 400 elements", 1, NoGarbage = true)]
    private static Action Screen() => DrawingBenchmarks.FrameOf(MakeScreen(20));

    [Benchmark("A pop-up's first frame", 33)]
    private static Func<double> FirstFrame() => () =>
    {
        // The libraries and common parts are there by then; texts, sizes and icons are new.
        DrawingBenchmarks.FrameOf(MakeScreen(1))();
        var frame = DrawingBenchmarks.FrameOf(new Panel("Out of lives", () => { })
        {
            Content = [new Column(30) { Content = [new Picture("icons/heart") { Size = new(320) }, new Label("Wait, or ask your friends"), new BigButton("Refill", icon: "icons/coin")] }],
        });
        var started = Stopwatch.GetTimestamp();
        frame();
        return Stopwatch.GetElapsedTime(started).TotalMilliseconds;
    };

    private static Slot MakeScreen(int rows)
    {
        var column = new Column(20) { Content = [new ProgressBar(0.5f, "5 / 10"), new Pill("icons/coin", "1,250", () => { })] };
        for (var i = 0; i < rows; i++)
            column.Add(new Row(20) { Content = [new Tile("icons/cup") { Caption = "2d 4h", Badge = new("1") }, new BigButton("Play"), new Switch()] });
        return new("Screen") { Inset = default, Content = [new Dim(), new Panel("Title", () => { }) { Content = [column] }] };
    }
}

/*
 * Times text layout and text drawing without a running game. Labels lays out new objects each
 * round, while Numbers reuses its 200 layouts and changes only their text.
 */
namespace Oravine.Benchmarks;

internal static class TextBenchmarks
{
    [Benchmark("1,000 labels laid out", 10)]
    private static Action Labels()
    {
        var texts = Enumerable.Range(1, 1000).Select(i => $"Level {i} done").ToArray();
        return () =>
        {
            foreach (var text in texts)
                _ = Make(text).Characters;
        };
    }

    [Benchmark("200 labels drawn, their numbers new in each frame", 1, NoGarbage = true)]
    private static Action Numbers()
    {
        var device = new RecordingDevice();
        var painter = new Painter(device);
        // The strings are made in advance, so that making them doesn't count as garbage of the
        // frame.
        var numbers = Enumerable.Range(0, 1000).Select(i => i.ToString()).ToArray();
        var labels = numbers.Take(200).Select(Make).ToArray();
        var frame = 0;
        return () =>
        {
            frame++;
            for (var i = 0; i < labels.Length; i++)
            {
                // In frame 1 the labels show 1 to 200; after 999 the numbers start again at 0.
                labels[i].Text = numbers[(i + frame) % numbers.Length];
                labels[i].Draw(painter);
            }
            painter.Flush();
            device.Forget();
        };
    }

    private static TextLayout Make(string text) => new() { Text = text, Area = new(0, 0, 400, 100) };
}

using System.Diagnostics;

namespace Oravine.Benchmarks;

/// <summary>What one run of a benchmark comes to: the middle of many runs, for its time and for its garbage.</summary>
public readonly record struct Measurement(double Value, long Garbage)
{
    private const int MostRuns = 1000;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    public static Measurement Of(Delegate work) => work switch
    {
        Func<double> figure => new(figure(), 0),
        Action action => Time(action),
        _ => throw new ArgumentException($"A benchmark can't return {work.GetType()}"),
    };

    private static Measurement Time(Action action)
    {
        // Long enough for the compiler to have made its best of the code.
        var warmUp = Stopwatch.StartNew();
        for (var run = 0; run < 100 && warmUp.Elapsed < Patience; run++)
            action();

        var times = new List<double>(MostRuns);
        var garbage = new List<long>(MostRuns);
        var total = Stopwatch.StartNew();
        while (times.Count < MostRuns && (total.Elapsed < Patience || times.Count < 3))
        {
            var garbageBefore = GC.GetAllocatedBytesForCurrentThread();
            var started = Stopwatch.GetTimestamp();
            action();
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            garbage.Add(GC.GetAllocatedBytesForCurrentThread() - garbageBefore);
        }

        times.Sort();
        garbage.Sort();
        return new(times[times.Count / 2], garbage[garbage.Count / 2]);
    }
}

namespace Oravine.Game.Base.Analytics.FrameRate;

/// <summary>How many frames took how many milliseconds.</summary>
public sealed class FrameData
{
    private const int MaxFrameTimeStored = 250;

    // The frame times of 60, 30 and 15 frames a second. A frame that keeps one of them must not be rounded up beyond it.
    private static readonly float[] StandardFrameTimes = [16.666666f, 33.333332f, 66.666664f];

    private readonly ushort[] _buckets = new ushort[MaxFrameTimeStored];
    private float _maxFrameTime;

    public int Count => _buckets.Sum(count => count);

    public void Add(float milliseconds)
    {
        var bucket = BucketOf(milliseconds);
        if (_buckets[bucket] == ushort.MaxValue)
        {
            for (var i = 0; i < _buckets.Length; i++)
                _buckets[i] >>= 1;
        }

        _buckets[bucket]++;
        _maxFrameTime = Math.Max(_maxFrameTime, milliseconds);
    }

    /// <summary>Adds mean, percentiles and maximum of at least one frame. In spite of their names they are milliseconds.</summary>
    public void AddFigures(Dictionary<string, object?> figures)
    {
        long total = Count;
        figures["fps_average"] = (int)(_buckets.Select((count, bucket) => (long)count * bucket).Sum() / total);
        foreach (var percent in (ReadOnlySpan<int>)[50, 90, 95, 99])
            figures[$"fps_{percent}"] = BucketOfSample(Math.Max(1, total * percent / 100));
        figures["fps_100"] = (int)(_maxFrameTime + 0.5f);
    }

    public void Clear()
    {
        Array.Clear(_buckets);
        _maxFrameTime = 0;
    }

    private static int BucketOf(float milliseconds)
    {
        var bucket = (int)Math.Clamp(MathF.Ceiling(milliseconds), 0, MaxFrameTimeStored - 1);
        foreach (var standard in StandardFrameTimes)
        {
            if (milliseconds < standard && bucket > standard)
                return bucket - 1;
        }

        return bucket;
    }

    /// <param name="rank">1 for the fastest frame.</param>
    private int BucketOfSample(long rank)
    {
        var bucket = 0;
        for (long seen = _buckets[0]; seen < rank; seen += _buckets[bucket])
            bucket++;
        return bucket;
    }
}

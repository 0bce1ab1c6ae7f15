namespace Oravine.Engine;

/// <summary>Raises <see cref="Platform.LowMemory"/> each time the machine's memory runs short; a desktop gives no such warning itself.</summary>
public sealed class MemoryWatch : IDisposable
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(10);

    private readonly Timer _timer;
    private bool _wasShort;

    public MemoryWatch() => _timer = new(_ => Check(), null, Interval, Interval);

    public void Dispose() => _timer.Dispose();

    // The figures are those of the last garbage collection, which comes soon when memory is short.
    private void Check()
    {
        var memory = GC.GetGCMemoryInfo();
        var isShort = memory.MemoryLoadBytes > memory.HighMemoryLoadThresholdBytes;
        if (isShort && !_wasShort)
            Platform.WarnOfLowMemory();
        _wasShort = isShort;
    }
}

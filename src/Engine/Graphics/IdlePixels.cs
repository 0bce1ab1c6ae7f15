using System.Collections.Concurrent;
using Oravine.Engine.Time;

namespace Oravine.Engine.Graphics;

/// <summary>
/// Packs the pixels of pictures that were made ready and are not shown: the next fifty levels', each round's sky. Most are
/// never drawn, and together they would take tens of megabytes.
/// </summary>
internal static class IdlePixels
{
    private const int LeastToCollect = 4 << 20;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    private static readonly ConcurrentQueue<WeakReference<Texture>> Made = new();
    private static int _isWatching;

    /// <summary>From any thread.</summary>
    public static void Watch(Texture texture)
    {
        // Without a window nothing is ever drawn.
        if (Drawing.Device is null or RecordingDevice)
            return;
        Made.Enqueue(new(texture));
        if (Interlocked.Exchange(ref _isWatching, 1) == 0)
            Task.Run(Work).Forget("Graphics");
    }

    private static async Task Work()
    {
        while (!Made.IsEmpty)
        {
            var waiting = Made.Count;
            await Task.Delay(Patience);
            var freed = 0L;
            for (; waiting > 0 && Made.TryDequeue(out var made); waiting--)
                freed += made.TryGetTarget(out var texture) ? texture.PackWaiting() : 0;

            // A game that makes no garbage would keep the room for ever. The collector works beside the frames.
            if (freed >= LeastToCollect)
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }

        _isWatching = 0;
        if (!Made.IsEmpty && Interlocked.Exchange(ref _isWatching, 1) == 0)
            await Work();
    }
}

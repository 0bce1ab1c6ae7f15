using System.Diagnostics;

namespace Oravine.Engine.Storage;

/// <summary>File work on other threads that the program's end waits for.</summary>
public static class Writes
{
    private const int QuietFrames = 3;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private static int _unfinished;

    /// <summary>Does the work on another thread; what follows the await is on the main thread again.</summary>
    public static Task<T> Run<T>(Func<Task<T>> write)
    {
        Interlocked.Increment(ref _unfinished);

        // Counted down over there, since a world that has ended runs nothing after the await.
        return Task.Run(async () =>
        {
            try
            {
                return await write();
            }
            finally
            {
                Interlocked.Decrement(ref _unfinished);
            }
        });
    }

    /// <summary>Runs the program's last frames: until the given task has ended, nothing is being written, and nothing new begins.</summary>
    public static void Finish(Action runFrame, Task? until = null)
    {
        var watch = Stopwatch.StartNew();
        for (var quiet = 0; quiet < QuietFrames && watch.Elapsed < Patience; quiet++)
        {
            runFrame();
            if (Volatile.Read(ref _unfinished) > 0 || until is { IsCompleted: false })
                quiet = -1;
        }

        Preferences.SaveBeforeEnd();
    }
}

using System.Diagnostics;
using Oravine.Engine.Scenes;
using Oravine.Engine.Time;

namespace Oravine.Engine.Storage;

/// <summary>File work on other threads that the program's end waits for.</summary>
public static class Writes
{
    private const int QuietFrames = 3;
    private const long QuietAfterRefusal = 60_000;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private static World _world = new();

    // Nothing runs after an await whose world has ended, so the next world counts its own.
    static Writes() => Stage.Closed += () => _world = new();

    /// <summary>Whether the disk has refused something that the player would miss, at any time in this run.</summary>
    public static bool HasFailed => _world.HasFailed;

    /// <summary>May be called on any thread.</summary>
    public static void NoteFailure() => _world.HasFailed = true;

    /// <summary>
    /// Whether a write that the disk has just refused is worth a line in the log. A full disk refuses all, again and again:
    /// the first one tells it, and the next one after a minute without any.
    /// </summary>
    public static bool IsRefusalNews()
    {
        var now = Environment.TickCount64;
        return now - Interlocked.Exchange(ref _world.LastRefusal, now) > QuietAfterRefusal;
    }

    /// <summary>Does the work on another thread; what follows the await is on the main thread again.</summary>
    public static async Task<T> Run<T>(Func<Task<T>> write)
    {
        var world = _world;
        Interlocked.Increment(ref world.Unfinished);
        try
        {
            return await Wait.OnWorker(write);
        }
        finally
        {
            Interlocked.Decrement(ref world.Unfinished);
        }
    }

    /// <summary>Runs the program's last frames: until the given task has ended, nothing is being written, and nothing new begins.</summary>
    public static void Finish(Action runFrame, Task? until = null)
    {
        var watch = Stopwatch.StartNew();
        for (var quiet = 0; quiet < QuietFrames && watch.Elapsed < Patience; quiet++)
        {
            runFrame();
            if (Volatile.Read(ref _world.Unfinished) > 0 || until is { IsCompleted: false })
                quiet = -1;
        }

        Preferences.SaveBeforeEnd();
    }

    private sealed class World
    {
        public int Unfinished;
        public volatile bool HasFailed;
        public long LastRefusal = -QuietAfterRefusal - 1;
    }
}

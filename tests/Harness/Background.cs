using System.Diagnostics;

namespace Oravine.Harness;

/// <summary>The thread pool, on which the game reads and writes its files and the backend does all its work.</summary>
internal static class Background
{
    /// <summary>Real time after which a wait counts as a hang. No test that passes depends on it.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    /// <summary>Blocks until no other thread of the pool has work.</summary>
    public static void WaitUntilIdle()
    {
        var started = Stopwatch.GetTimestamp();
        for (var spin = new SpinWait(); !IsIdle(); spin.SpinOnce())
        {
            if (Stopwatch.GetElapsedTime(started) > Patience)
                throw new TimeoutException("Work on the thread pool does not end");
        }
    }

    /// <summary>Blocks until the work is done. It runs on the pool, for the main thread runs no frames meanwhile.</summary>
    public static T Run<T>(Func<Task<T>> work) => Task.Run(work).WaitAsync(Patience).GetAwaiter().GetResult();

    public static void Run(Func<Task> work) => Task.Run(work).WaitAsync(Patience).GetAwaiter().GetResult();

    // The queue is read on both sides of the threads, so that no work slips from the one to the other unseen.
    private static bool IsIdle() =>
        ThreadPool.PendingWorkItemCount == 0 && OtherBusyThreads() == 0 && ThreadPool.PendingWorkItemCount == 0;

    private static int OtherBusyThreads()
    {
        ThreadPool.GetMaxThreads(out var most, out _);
        ThreadPool.GetAvailableThreads(out var free, out _);
        return Math.Max(0, most - free - (Thread.CurrentThread.IsThreadPoolThread ? 1 : 0));
    }
}

using System.Collections.Concurrent;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Time;

/// <summary>Brings work of other threads, and what follows an await, back to the thread that owns the game.</summary>
public sealed class MainThread : SynchronizationContext
{
    private static MainThread _current = new();

    private readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> _posted = new();
    private readonly int _threadId = Environment.CurrentManagedThreadId;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == _current._threadId;

    /// <summary>Runs the action in the next frame, in the order in which actions were posted.</summary>
    public static void Post(Action action) => _current.Post(static work => ((Action)work!)(), action);

    public override void Post(SendOrPostCallback work, object? state) => _posted.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state)
    {
        if (Environment.CurrentManagedThreadId == _threadId)
        {
            work(state);
            return;
        }

        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                work(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Makes the calling thread the main thread.</summary>
    internal static void Claim()
    {
        _current = new MainThread();
        SetSynchronizationContext(_current);
    }

    /// <summary>Runs what was posted before this call; what is posted meanwhile waits for the next frame.</summary>
    internal static void Drain()
    {
        var queue = _current._posted;
        for (var left = queue.Count; left > 0 && queue.TryDequeue(out var posted); left--)
        {
            Stage.Running = posted.State;
            try
            {
                posted.Work(posted.State);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }
}

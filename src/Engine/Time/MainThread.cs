using System.Collections.Concurrent;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Time;

/// <summary>Brings work of other threads, and what follows an await, back to the thread that owns the game.</summary>
public sealed class MainThread : SynchronizationContext
{
    private static MainThread _current = new();

    private readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> _posted = new();
    private readonly ConcurrentQueue<(long Number, Delegate Work, Action Tell)> _ended = new();
    private readonly int _threadId = Environment.CurrentManagedThreadId;
    private long _begun;
    private long _begunBeforeFrame;
    private int _postedBeforeFrame;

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

    /// <summary>
    /// Tells the main thread of the end of work that it has given to another one: in the frame after this call at the earliest,
    /// and of all that has ended in the order in which it was begun. Else each game would run differently, as quick as the other threads are.
    /// </summary>
    internal static Task<T> Expect<T>(Task<T> running, Delegate work)
    {
        if (!IsCurrent || Current != _current)
            return running;

        var (thread, end) = (_current, new TaskCompletionSource<T>());
        var number = thread._begun++;
        running.ContinueWith(
            done => thread._ended.Enqueue((number, work, () => end.SetFromTask(done))),
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return end.Task;
    }

    internal static void BeginFrame() => (_current._begunBeforeFrame, _current._postedBeforeFrame) = (_current._begun, _current._posted.Count);

    /// <summary>Runs what was posted before this frame; what is posted meanwhile waits for the next one.</summary>
    internal static void Drain()
    {
        _current.TellEnded();
        var queue = _current._posted;
        for (var left = _current._postedBeforeFrame; left > 0 && queue.TryDequeue(out var posted); left--)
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

    private void TellEnded()
    {
        if (_ended.IsEmpty)
            return;

        var ended = new List<(long Number, Delegate Work, Action Tell)>();
        while (_ended.TryDequeue(out var work))
            ended.Add(work);
        foreach (var end in ended.OrderBy(end => end.Number))
        {
            if (end.Number >= _begunBeforeFrame)
            {
                _ended.Enqueue(end);
                continue;
            }

            Stage.Running = end.Work;
            end.Tell();
        }
    }
}

namespace Oravine.Game.Puzzle.Rules;

/// <summary>One course of the puzzle's time, which its own pauses stop, and what is to happen along it.</summary>
public sealed class BoardTimeline
{
    private readonly PriorityQueue<Action, (long Due, long Order)> _actions = new();
    private long _ticks;
    private long _lastOrder;

    public bool IsPaused { get; internal set; }

    /// <summary>Seconds since the level began, without the pauses.</summary>
    public float Time => (float)(_ticks / (double)BoardClock.TicksPerSecond);

    /// <summary>Runs the action at the first tick at which the time has passed.</summary>
    public void After(float seconds, Action action)
        => _actions.Enqueue(action, (_ticks + TicksFor(seconds), _lastOrder++));

    /// <summary>Ends when the time has passed; at once when there is none to wait.</summary>
    public Task Wait(float seconds, CancellationToken token = default)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);
        if (seconds <= 0)
            return Task.CompletedTask;

        // What follows the wait runs inside the tick, so it belongs to the same moment in every run.
        var passed = new TaskCompletionSource();
        var registration = token.Register(() => passed.TrySetCanceled(token));
        After(seconds, () =>
        {
            registration.Dispose();
            passed.TrySetResult();
        });
        return passed.Task;
    }

    internal void Tick()
    {
        if (IsPaused)
            return;
        _ticks++;
        while (!IsPaused && _actions.TryPeek(out var action, out var moment) && moment.Due <= _ticks)
        {
            _actions.Dequeue();
            action();
        }
    }

    internal void Reset()
    {
        _actions.Clear();
        _ticks = 0;
        IsPaused = false;
    }

    // A time that is a whole number of ticks but for rounding is that number.
    private static long TicksFor(float seconds) => Math.Max(1, (long)Math.Ceiling(seconds * (double)BoardClock.TicksPerSecond - 0.001));
}

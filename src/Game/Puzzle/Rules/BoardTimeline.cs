namespace Oravine.Game.Puzzle.Rules;

/// <summary>One course of the puzzle's time, which its own pauses stop, and what is to happen along it.</summary>
public sealed class BoardTimeline
{
    private readonly PriorityQueue<Action, (long Due, long Order)> _actions = new();
    private long _lastOrder;

    public bool IsPaused { get; internal set; }

    /// <summary>Since the level began, without the pauses.</summary>
    public int Ticks { get; private set; }

    /// <summary>The ticks in seconds.</summary>
    public float Time => (float)(Ticks / (double)BoardClock.TicksPerSecond);

    /// <summary>Something is still to happen, and nothing holds it up.</summary>
    public bool IsBusy => !IsPaused && _actions.Count > 0;

    /// <summary>Runs the action at the first tick at which the time has passed.</summary>
    public void After(float seconds, Action action)
        => _actions.Enqueue(action, (Ticks + TicksFor(seconds), _lastOrder++));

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
        Ticks++;
        while (!IsPaused && _actions.TryPeek(out var action, out var moment) && moment.Due <= Ticks)
        {
            _actions.Dequeue();
            action();
        }
    }

    internal int CountFreeTicks() =>
        !IsPaused && _actions.TryPeek(out _, out var moment) ? (int)Math.Clamp(moment.Due - Ticks - 1, 0, int.MaxValue) : int.MaxValue;

    internal void Skip(int ticks)
    {
        if (!IsPaused)
            Ticks += ticks;
    }

    internal void Reset()
    {
        _actions.Clear();
        Ticks = 0;
        IsPaused = false;
    }

    // A time that is a whole number of ticks but for rounding is that number.
    private static long TicksFor(float seconds) => Math.Max(1, (long)Math.Ceiling(seconds * (double)BoardClock.TicksPerSecond - 0.001));
}

/*
 * Callbacks from other threads wait in a list until Tick runs them, while those from the main
 * thread run inside Dispatch and can overtake the waiting ones.
 */
namespace Oravine.Game.Base.Foundation;

/// <summary>Runs work on the main thread: at once when called there, else with the next tick.</summary>
public interface IMainThreadDispatcher
{
    void Dispatch(Action? callback);
}

public sealed class TickableMainThreadDispatcher(ILogger logger) : IMainThreadDispatcher, ITickable
{
    private readonly Lock _gate = new();
    private List<Action> _waiting = new(32);
    private List<Action> _running = new(32);

    public void Dispatch(Action? callback)
    {
        if (callback == null)
            return;

        if (MainThread.IsCurrent)
        {
            Run(callback);
            return;
        }

        lock (_gate)
            _waiting.Add(callback);
    }

    public void Tick()
    {
        // Only the swap holds the lock; callbacks run outside it, and what is queued meanwhile
        // waits for the next tick.
        lock (_gate)
            (_running, _waiting) = (_waiting, _running);

        foreach (var callback in _running)
            Run(callback);
        // The next swap makes this the waiting list, so leftovers would run twice.
        _running.Clear();
    }

    private void Run(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception e)
        {
            logger.Error($"Error while dispatching to main thread: {e}");
        }
    }
}

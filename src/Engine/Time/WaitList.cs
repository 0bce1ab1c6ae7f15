namespace Oravine.Engine.Time;

/// <summary>The waits of one moment of the frame.</summary>
internal sealed class WaitList
{
    private List<Waiting> _waiting = [];
    private List<Waiting> _begun = [];
    private int _clears;

    public Task Add(Func<bool> isDue, CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromCanceled(token);

        var waiting = new Waiting(isDue);
        if (token.CanBeCanceled)
            waiting.Registration = token.Register(() => waiting.Done.TrySetCanceled(token));
        _waiting.Add(waiting);
        return waiting.Done.Task;
    }

    /// <summary>Ends the waits that are due. Code that runs on may begin new ones; those are for the next frame.</summary>
    public void Resume()
    {
        if (_waiting.Count == 0)
            return;

        var resumed = _waiting;
        _waiting = _begun;
        var clears = _clears;
        resumed.RemoveAll(static waiting => waiting.IsOver());
        if (clears != _clears)
            resumed.Clear();

        resumed.AddRange(_waiting);
        _waiting.Clear();
        _begun = _waiting;
        _waiting = resumed;
    }

    public void Clear()
    {
        foreach (var waiting in _waiting)
            waiting.Registration.Dispose();
        _waiting.Clear();
        _clears++;
    }

    private sealed class Waiting(Func<bool> isDue)
    {
        // Continuations run inside SetResult, so that "in the same frame" holds for the code behind the await.
        public readonly TaskCompletionSource Done = new();
        public CancellationTokenRegistration Registration;

        public bool IsOver()
        {
            if (Done.Task.IsCompleted)
                return true;

            try
            {
                if (!isDue())
                    return false;
            }
            catch (Exception e)
            {
                Registration.Dispose();
                Done.TrySetException(e);
                return true;
            }

            Registration.Dispose();
            Done.TrySetResult();
            return true;
        }
    }
}

namespace Oravine.Game.Events.Expedition.States;

/// <summary>
/// One stay of a run in a state. Work that takes time belongs to the stay in which it began: it waits through
/// <see cref="Until(Task)"/>, which doesn't return when the run has moved on meanwhile.
/// </summary>
/// <param name="game">Ends with the running game, and the stay with it.</param>
public sealed class StateVisit(CancellationToken game = default)
{
    private bool _isLeft;

    public bool IsOver => _isLeft || game.IsCancellationRequested;

    /// <summary>Waits for the task, and ends the caller's work when the state was left in the meantime.</summary>
    /// <exception cref="StateLeftException">The state was left; whoever began the work ends it quietly.</exception>
    public async Task Until(Task task)
    {
        await task;
        ThrowIfOver();
    }

    /// <inheritdoc cref="Until(Task)"/>
    public async Task<T> Until<T>(Task<T> task)
    {
        var result = await task;
        ThrowIfOver();
        return result;
    }

    internal void End() => _isLeft = true;

    private void ThrowIfOver()
    {
        if (IsOver)
            throw new StateLeftException();
    }
}

/// <summary>The run has left the state for which something was done.</summary>
public sealed class StateLeftException : OperationCanceledException;

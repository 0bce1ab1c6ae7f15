using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>Keeps actions that must not run before the player's present state has been sent, such as acknowledging a reward.</summary>
public interface IStateReplicationLoop
{
    /// <summary>How many actions were ever queued.</summary>
    int QueueIndex { get; }

    /// <summary>The action runs after the next replication that begins. It is lost when the program ends first.</summary>
    void QueuePostStateReplication(Action action);

    /// <param name="queueIndex">The <see cref="QueueIndex"/> at the beginning of the replication that has ended.</param>
    void OnStateReplicated(int queueIndex);
}

public sealed class StateReplicationLoop(ILogger logger) : IStateReplicationLoop
{
    private readonly Queue<StateQueuedAction> _queue = new(32);

    public int QueueIndex { get; private set; }

    public void QueuePostStateReplication(Action action) =>
        _queue.Enqueue(new(Action: action ?? throw new ArgumentNullException(nameof(action), "Can't queue a null action"), Index: QueueIndex++));

    public void OnStateReplicated(int queueIndex)
    {
        try
        {
            while (_queue.TryPeek(out var next) && next.Index < queueIndex)
                _queue.Dequeue().Action();
        }
        catch (Exception e)
        {
            logger.Error($"Failed to send queued state replication actions, due to {e}", StateConst.LogTag);
        }
    }

    private sealed record StateQueuedAction(int Index, Action Action);
}

using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Collects what wants to show itself when the player comes back to the lobby, so that it plays together.</summary>
public interface IActionBatcher
{
    void BatchAction(IAction? action);

    /// <summary>Queues everything collected as one action of the lobby.</summary>
    void Flush();
}

public sealed class ActionBatcher(
    IActionSequencerService actionSequencer, IConfigDefaultsService configDefaultsService, ILogger logger)
    : IActionBatcher, IService
{
    private const string LogTag = "ActionBatcher";

    private readonly Lock _lock = new();
    private readonly List<IAction> _batchedActions = [];

    private int BatchedActionsPriority => configDefaultsService.GetClientDefault("BatchedActionPriority", 40);

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        lock (_lock)
            _batchedActions.Clear();
        return Task.CompletedTask;
    }

    public void BatchAction(IAction? action)
    {
        if (action == null)
        {
            logger.Warning("Attempted to batch null action", LogTag);
            return;
        }

        lock (_lock)
            _batchedActions.Add(action);
    }

    public void Flush()
    {
        lock (_lock)
        {
            if (_batchedActions.Count == 0)
                return;

            actionSequencer.AddAction(SequenceKind.Lobby, Join());
            _batchedActions.Clear();
        }
    }

    private IAction Join()
    {
        if (_batchedActions.Count == 1)
        {
            logger.Info($"Flushing single action: {_batchedActions[0].GetType().Name}", LogTag);
            return _batchedActions[0];
        }

        logger.Info($"Flushing {_batchedActions.Count} actions as parallel batch", LogTag);
        return new ParallelRunningGameAction([.. _batchedActions], BatchedActionsPriority);
    }
}

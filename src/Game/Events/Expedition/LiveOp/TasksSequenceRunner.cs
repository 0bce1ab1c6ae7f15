using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Runs jobs in queues: those of one key one after another, those of different keys side by side.</summary>
public interface ITasksSequenceRunner
{
    bool IsRunning { get; }

    /// <summary>Starts the job within the call when its queue is idle. Ends at once when the queue runs already, else with the queue.</summary>
    Task TryToRunSequence(string key, Func<Task>? job);

    /// <summary>Forgets all that waits; what runs goes on.</summary>
    void Clear();

    Task WaitForAll(string key);

    Task WaitForAll();
}

public sealed class TasksSequenceRunner(ILogger logger) : ITasksSequenceRunner
{
    private readonly Dictionary<string, Queue<Func<Task>>> _sequences = [];
    private readonly Dictionary<string, bool> _sequencesRunningState = [];

    public bool IsRunning => _sequencesRunningState.ContainsValue(true);

    public async Task TryToRunSequence(string key, Func<Task>? job)
    {
        if (job != null)
        {
            if (!_sequences.TryGetValue(key, out var waiting))
                _sequences[key] = waiting = [];
            waiting.Enqueue(job);
        }

        if (_sequencesRunningState.GetValueOrDefault(key))
            return;

        while (_sequences.TryGetValue(key, out var queue) && queue.TryDequeue(out var next))
        {
            _sequencesRunningState[key] = true;
            await Run(key, next);
        }

        _sequencesRunningState[key] = false;
    }

    public void Clear()
    {
        _sequences.Clear();
        _sequencesRunningState.Clear();
    }

    public Task WaitForAll(string key) =>
        _sequencesRunningState.ContainsKey(key) ? Wait.Until(() => !_sequencesRunningState.GetValueOrDefault(key)) : Task.CompletedTask;

    public Task WaitForAll() => Wait.Until(() => !IsRunning);

    private async Task Run(string key, Func<Task> job)
    {
        try
        {
            await job();
        }
        catch (Exception failure)
        {
            logger.Error(
                $"[{GetType().FullName}] Error: Sequence execution failed for sequence key {key}. Message: {failure.Message}. StackTrace: {failure.StackTrace}",
                "Expedition");
        }
    }
}

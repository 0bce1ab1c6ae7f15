namespace Oravine.Game.Base.Realtime;

/// <summary>Runs steps on the main thread one after the other; a step that fails is logged and the next goes on.</summary>
internal sealed class TaskChain(string logTag)
{
    private readonly Queue<Func<Task>> _steps = [];
    private bool _isRunning;

    /// <summary>Begins at once when no step is before it.</summary>
    public void Add(Func<Task> step)
    {
        _steps.Enqueue(step);
        if (!_isRunning)
            Run().Forget(logTag);
    }

    public void Add(Action step) => Add(() =>
    {
        step();
        return Task.CompletedTask;
    });

    private async Task Run()
    {
        _isRunning = true;
        while (_steps.TryDequeue(out var step))
        {
            try
            {
                await step();
            }
            catch (Exception e)
            {
                Log.Exception(e, logTag);
            }
        }

        _isRunning = false;
    }
}

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Starts a task when its turn comes, and is done when the task has ended in whatever way.</summary>
public sealed class RunTaskGameAction(Func<Task> taskToExecute, int priority, Action? actionToExecuteOnInterruption = null)
    : GameAction(priority)
{
    public override bool ShouldBlockFlow => true;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Execute().Forget();
    }

    protected override void OnInterrupted() => Call(actionToExecuteOnInterruption, "executing OnInterrupted of");

    private async Task Execute()
    {
        try
        {
            await taskToExecute();
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Logger?.Error($"An error occured while running {this}. Error: {e}");
        }

        Complete();
    }
}

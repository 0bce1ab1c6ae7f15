namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Calls a function when its turn comes.</summary>
public class RunCallbackGameAction(int priority, Action? actionToExecute, Action? actionToExecuteOnInterruption = null)
    : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        Call(actionToExecute, "running");
        Complete();
    }

    protected override void OnInterrupted() => Call(actionToExecuteOnInterruption, "executing OnInterrupted of");
}

using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Holds its queue until a signal is raised. It counts as idle while it waits, so that it can be cancelled.</summary>
public sealed class WaitForSignalAction(int priority, ISignal completionSignal) : GameAction(priority)
{
    public override void Run()
    {
        if (IsOver)
            base.Run();
        else
            completionSignal.Subscribe(OnSignal);
    }

    private void OnSignal(ISignal signal)
    {
        signal.Unsubscribe(OnSignal);
        Complete();
    }
}

/// <summary>Done as soon as its turn comes: a mark to hang a listener on.</summary>
public sealed class WaitForSequenceAction(int priority) : GameAction(priority)
{
    public override void Run()
    {
        if (IsOver)
            base.Run();
        else
            Complete();
    }
}

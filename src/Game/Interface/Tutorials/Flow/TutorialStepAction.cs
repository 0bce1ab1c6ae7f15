using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Interface.Tutorials.Flow;

/// <summary>A step of a chain that asks for its canvas and waits for a signal. Interrupted, it takes the canvas along.</summary>
/// <param name="tutorialId">What its canvas is shown under.</param>
public abstract class TutorialStepAction(int priority, string tutorialId) : GameAction(priority)
{
    private bool _hasEnded;

    /// <summary>What the step listens to until it ends.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    protected string TutorialId => tutorialId;

    /// <summary>Without it the step completes at once.</summary>
    protected abstract bool CanShow { get; }

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        if (CanShow)
            Show();
        else
            Complete();
    }

    protected abstract void Show();

    /// <summary>Takes back what <see cref="Show"/> did, before the next step begins.</summary>
    protected virtual void OnEnded(bool isDone) { }

    protected override void OnInterrupted() => End(isDone: false);

    protected void End(bool isDone)
    {
        if (_hasEnded)
            return;
        _hasEnded = true;
        Subscriptions.Clear();
        OnEnded(isDone);
        if (!isDone)
            SignalBus.Get<AbortTutorialSignal>().Invoke(tutorialId);
        Complete();
    }
}

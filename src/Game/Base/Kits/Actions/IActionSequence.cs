namespace Oravine.Game.Base.Kits.Actions;

/// <summary>A queue of actions that run one after another. It is an action too, so a queue can wait in a queue.</summary>
public interface IActionSequence : IAction
{
    event Action<IAction>? SingleActionCompleted;

    event Action<IAction>? SingleActionCancelled;

    /// <summary>Whether actions wait; the running one doesn't count.</summary>
    bool HasAnyActions { get; }

    IAction? RunningAction { get; }

    DateTime RunningActionStartTimeUtc { get; }

    IReadOnlyList<IAction> PendingActions { get; }

    /// <summary>As the running action of a queue that is paused, it is cancelled.</summary>
    bool CancelOnPaused { get; set; }

    /// <summary>Whether the action waits or runs here.</summary>
    bool Contains(IAction action);

    /// <summary>Adds an action unless it waits here already.</summary>
    void AddAction(IAction action);

    /// <summary>Takes a waiting action out without cancelling it.</summary>
    void Remove(IAction action);

    /// <summary>Starts no further action; the running one ends as usual.</summary>
    void Pause();

    void Unpause();
}

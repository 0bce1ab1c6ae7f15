namespace Oravine.Game.Base.Kits.Actions;

/// <summary>
/// Lets everything that wants the player's attention take turns. Each part of the game has its own queues, and only
/// those of the active part move.
/// </summary>
public interface IActionSequencerService
{
    SequenceKind ActiveSequenceKind { get; }

    /// <summary>The class of the innermost running action; none when nothing runs.</summary>
    string? RunningActionName { get; }

    bool IsLayeringEnabled { get; }

    /// <summary>What is going on; the same object each time, filled anew.</summary>
    ActionSequencerSnapshot GetSnapshot();

    /// <summary>Makes another kind the active one; it starts when the running actions of the former have ended.</summary>
    void ChangeSequenceKind(SequenceKind sequenceKind);

    /// <summary>Queues an action in all named kinds; it runs once, in the first that comes to it.</summary>
    void AddAction(SequenceKind sequenceKind, IAction action);

    /// <summary>Whether a waiting action of that kind asks others to hold back.</summary>
    bool IsActiveActionsInSequence(SequenceKind sequenceKind);

    void CancelActionsInSequence(SequenceKind sequenceKind);

    /// <summary>Starts nothing more until everybody who paused has resumed.</summary>
    void Pause(object obj);

    void Resume(object obj);

    /// <summary>Begins nothing more, since the game ends.</summary>
    void Stop();

    bool HasActionsInActiveSequence();

    Layer GetLayer(ActionCluster cluster);
}

/// <summary>Tells the lobby's queue when the player attends to something else.</summary>
public interface IOpenWindows
{
    /// <summary>Whether the player has a window open, or one is on its way in.</summary>
    bool IsWindowOpen { get; }
}

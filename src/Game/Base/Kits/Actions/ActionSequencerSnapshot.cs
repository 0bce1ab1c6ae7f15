namespace Oravine.Game.Base.Kits.Actions;

/// <summary>What the sequencer is doing, as it is told with every analytics event.</summary>
public sealed class ActionSequencerSnapshot
{
    public string ActiveSequence { get; internal set; } = "";

    public string? RunningAction { get; internal set; }

    /// <summary>The classes from the queued action down to the innermost one: A&gt;B&gt;C.</summary>
    public string? RunningActionPath { get; internal set; }

    public float RunningActionElapsedSeconds { get; internal set; }

    public bool IsPaused { get; internal set; }

    public int PendingActionsCount { get; internal set; }

    /// <summary>The first five classes and the number of the others: A,B,C,D,E+2.</summary>
    public string? PendingActions { get; internal set; }

    public string? LastFinishedAction { get; internal set; }

    public string? LastFinishedActionResult { get; internal set; }

    /// <summary>-1 before the first one has finished.</summary>
    public float SecondsSinceLastActionFinished { get; internal set; } = -1;
}

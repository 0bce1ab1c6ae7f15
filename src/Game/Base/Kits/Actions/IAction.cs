namespace Oravine.Game.Base.Kits.Actions;

/// <summary>
/// Something that takes its turn on the player's attention: a pop-up, a tutorial step, an animation of rewards.
/// The action sequencer runs one after another. Main thread only.
/// </summary>
public interface IAction
{
    /// <summary>Raised when it has done its part; whoever waits for it goes on inside this call.</summary>
    event Action<IAction>? Completed;

    /// <summary>Raised when it was cancelled before it ran.</summary>
    event Action<IAction>? Cancelled;

    /// <summary>Smaller ones run first.</summary>
    int Priority { get; set; }

    /// <summary>Asks others to hold their own flow back while this one still waits.</summary>
    bool ShouldBlockFlow { get; }

    bool IsRunning { get; }

    bool IsCancelled { get; }

    bool IsCompleted { get; }

    /// <summary>A click has asked for it. Code that goes on after an <c>await</c> says so here.</summary>
    bool IsAskedFor { get; set; }

    /// <summary>A level that begins leaves it in the lobby's queue, where it waits for the player to come back.</summary>
    bool OutlastsLevel { get; set; }

    /// <summary>Skipped while the game is played offline.</summary>
    bool RequiresOnlineConnection { get; set; }

    /// <summary>The layer whose queue it joins when layering is on.</summary>
    Layer Layer { get; }

    void Run();

    /// <summary>Cancels it, or only interrupts it when it runs already.</summary>
    void Cancel();
}

/// <summary>Actions of different layers run side by side.</summary>
public enum Layer { BaseLayer, Overlay1, Overlay2 }

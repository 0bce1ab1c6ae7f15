using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>
/// The base of the game's actions. A derived one overrides <see cref="Run"/>, calls the base first, and sees to it
/// that <see cref="Complete"/> is called in the end, whatever happens: the next action waits for it.
/// </summary>
public abstract class GameAction(int priority) : IAction
{
    private enum GameActionState { Idle, Running, Completed, Cancelled }

    private GameActionState _internalState;

    public event Action<IAction>? Completed;

    public event Action<IAction>? Cancelled;

    public int Priority { get; set; } = priority;

    public virtual bool ShouldBlockFlow => false;

    public virtual bool IsRunning => _internalState == GameActionState.Running;

    public bool IsCancelled => _internalState == GameActionState.Cancelled;

    public bool IsCompleted => _internalState == GameActionState.Completed;

    public bool IsAskedFor { get; set; }

    public bool OutlastsLevel { get; set; }

    public virtual bool RequiresOnlineConnection { get; set; }

    public virtual Layer Layer => Layer.BaseLayer;

    /// <summary>Null until a queue has accepted the action.</summary>
    protected ILogger? Logger { get; private set; }

    /// <summary>Nothing is left to do: it was cancelled or is done.</summary>
    protected bool IsOver => IsCancelled || IsCompleted;

    [Inject]
    public void Inject(ILogger logger) => Logger = logger;

    /// <summary>Starts it. One that is over only tells so again, so that a queue which meets it moves on.</summary>
    public virtual void Run()
    {
        switch (_internalState)
        {
            case GameActionState.Running:
                Logger?.Warning($"Tried to run an action that is already running. {this}");
                return;
            case GameActionState.Completed:
                Logger?.Warning($"Tried to run an action that is already completed. Calling completed callbacks but this may cause unwanted results.{this}");
                Raise(Completed);
                return;
            case GameActionState.Cancelled:
                Logger?.Warning($"Tried to run an action that is already cancelled. Calling cancelled callbacks but this may cause unwanted results.{this}");
                Raise(Cancelled);
                return;
            default:
                _internalState = GameActionState.Running;
                return;
        }
    }

    public virtual void Cancel()
    {
        if (_internalState == GameActionState.Running)
            OnInterrupted();
        else
            End(GameActionState.Cancelled, Cancelled, "cancel");
    }

    /// <summary>Tells that it is done; those who hear it still see the former state.</summary>
    public virtual void Complete() => End(GameActionState.Completed, Completed, "complete");

    public override string ToString() => $"[{GetType().Name}, priority: {Priority}]";

    /// <summary>Somebody wants the running action to end; it decides by itself when to complete.</summary>
    protected virtual void OnInterrupted() { }

    /// <summary>Ends a running action that can't do its work. The queue moves on, and whoever has queued it may try again.</summary>
    protected void Abandon() => End(GameActionState.Cancelled, Cancelled, "abandon");

    /// <summary>Called once, when it is over.</summary>
    protected virtual void Dispose() { }

    /// <summary>Calls a function given by others; its failure is logged under the action's name.</summary>
    protected void Call(Action? function, string purpose)
    {
        try
        {
            function?.Invoke();
        }
        catch (Exception e)
        {
            Logger?.Error($"An error occured while {purpose} {this}. Error: {e}");
        }
    }

    private void End(GameActionState state, Action<IAction>? listeners, string verb)
    {
        if (IsOver)
        {
            Logger?.Warning($"Tried to {verb} an action that is already {(IsCancelled ? "cancelled" : "completed")}. {this}");
            return;
        }

        Raise(listeners);
        _internalState = state;
        Dispose();
    }

    // The queue listens too: no other listener's failure may keep the news from it.
    private void Raise(Action<IAction>? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Call(() => listener(this), "reporting the end of");
    }
}

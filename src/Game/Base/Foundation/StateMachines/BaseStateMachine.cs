namespace Oravine.Game.Base.Foundation.StateMachines;

/// <summary>
/// Holds named states and is in one of them at a time. A switch leaves the old state, does the transition's work,
/// enters the new state and runs it. A step that fails leaves the machine busy until <see cref="Interrupt"/>.
/// </summary>
public abstract class BaseStateMachine : IDisposable
{
    private readonly Dictionary<string, BaseState> _states = [];

    /// <summary>None before the first switch and after an interruption.</summary>
    public BaseState? CurrentState { get; private set; }

    /// <summary>No switch can begin meanwhile.</summary>
    public bool IsInTransition => CurrentState is TransitionState;

    protected virtual bool IsInitialized => true;

    /// <summary>Ends the state, or the switch that is going on, without leaving the state in the ordinary way.</summary>
    public virtual void Interrupt()
    {
        var interrupted = CurrentState;
        CurrentState = null;
        interrupted?.Cancel();
    }

    public virtual void Dispose()
    {
        Interrupt();
        _states.Clear();
    }

    internal void Register(BaseState state)
    {
        if (_states.ContainsKey(state.Name))
            Log.Warning($"State {state.Name} already exists. Overwriting it.");
        _states[state.Name] = state;
        state.SetOwner(this);
    }

    internal BaseState? Find(string name) => _states.GetValueOrDefault(name);

    /// <summary>Starts a switch without waiting for its end. False when none was started.</summary>
    internal bool TrySetState(BaseState? state)
    {
        if (IsInTransition)
        {
            Log.Error($"State Machine is busy. Couldn't change state to {state?.Name}.");
            return false;
        }

        if (state == CurrentState)
        {
            Log.Warning($"State Machine is already in {state?.Name} state.");
            return false;
        }

        Switch(state, null).Forget();
        return true;
    }

    /// <summary>Starts the first transition that may be taken, if there is one, without waiting for its end.</summary>
    public bool TryPerformTransition()
    {
        if (!IsInitialized)
        {
            Log.Error("State Machine is not yet initialized. Failed to perform transition.");
            return false;
        }

        if (IsInTransition || GetAvailableTransition() is not { } transition)
            return false;

        if (transition.GetToState(this) is not { } target)
        {
            Log.Error("Found available transition, but couldn't find state to transition to.");
            return false;
        }

        transition.Execute(this, target).Forget();
        return true;
    }

    internal virtual ITransition? GetAvailableTransition() => null;

    /// <summary>Ends when the new state has run to its end, or early when the switch was interrupted.</summary>
    internal async Task Switch(BaseState? to, Func<CancellationToken, Task>? work)
    {
        var from = CurrentState;
        var source = new CancellationTokenSource();
        var token = source.Token;
        CurrentState = new TransitionState { CancelToken = source };

        if (from is not null)
        {
            from.Cancel();
            await from.OnExit();
        }

        if (work is not null && !token.IsCancellationRequested)
            await work(token);
        if (token.IsCancellationRequested)
            return;

        if (to is not null)
        {
            to.CancelToken = source;
            await to.OnEnter(token);
        }

        if (token.IsCancellationRequested)
            return;

        CurrentState = to;
        if (to is null)
            return;

        to.CancelToken = new CancellationTokenSource();
        await to.OnRun(to.CancelToken.Token);
    }
}

/// <summary>A way from one state to another, open while its check says so.</summary>
internal interface ITransition
{
    BaseState? GetToState(BaseStateMachine caller);

    bool Check(BaseStateMachine caller);

    Task Execute(BaseStateMachine caller, BaseState toState);
}

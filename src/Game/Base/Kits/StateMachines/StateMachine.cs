namespace Oravine.Game.Base.Kits.StateMachines;

/// <summary>What states see of their machine.</summary>
public interface IStateChanger
{
    void ChangeStateTo<TState>() where TState : State;
}

public abstract class State
{
    private IStateChanger? _stateMachine;

    protected IStateChanger StateMachine => _stateMachine ?? throw new InvalidOperationException($"{GetType().Name} is in no machine");

    /// <param name="previousState">None for the state that the machine starts in.</param>
    public virtual void OnEnter(State? previousState) { }

    /// <summary>Called as often as the machine's owner likes.</summary>
    public virtual void OnLogic() { }

    public virtual void OnExit(State nextState) { }

    public void SetStateMachine(IStateChanger stateChanger) => _stateMachine = stateChanger;
}

/// <summary>Has one state of each class and moves between them when they ask for it.</summary>
public sealed class StateMachine<T>(Container container) : IStateChanger where T : State
{
    private readonly Dictionary<Type, T> _states = [];

    /// <summary>None before <see cref="Initialize"/>.</summary>
    public T? CurrentState { get; private set; }

    /// <summary>Gives the state what it asks for; it takes the place of an earlier one of its class.</summary>
    public void AddState(T state)
    {
        state.SetStateMachine(this);
        _states[state.GetType()] = state;
        container.Inject(state);
    }

    public void Initialize(T state)
    {
        CurrentState = state;
        state.OnEnter(null);
    }

    public void ChangeStateTo<TState>() where TState : State
    {
        var next = _states[typeof(TState)];
        var previous = CurrentState ?? throw new InvalidOperationException("The machine has not been started");
        previous.OnExit(next);
        CurrentState = next;
        next.OnEnter(previous);
    }
}

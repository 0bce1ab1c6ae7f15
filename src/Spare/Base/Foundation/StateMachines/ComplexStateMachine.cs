namespace Oravine.Game.Base.Foundation.StateMachines;

/// <summary>Goes from state to state by the transitions that lead out of the present one, the first open one in the order of registration.</summary>
public sealed class ComplexStateMachine : TypeDrivenStateMachine<ComplexBaseState>
{
    private readonly Dictionary<Type, List<ITransition>> _transitions = [];
    private bool _isInitialized;

    protected override bool IsInitialized => _isInitialized;

    /// <summary>Starts the machine in a state.</summary>
    public void Initialize<TState>() where TState : ComplexBaseState
    {
        if (_isInitialized)
        {
            Log.Warning("State machine was already initialized.");
            return;
        }

        // Set before the switch, as the first state may want to go on at once.
        _isInitialized = true;
        if (!TrySetState(GetState<TState>()))
            _isInitialized = false;
    }

    public SimpleTransition<TStateFrom, TStateTo> RegisterTransition<TStateFrom, TStateTo>()
        where TStateFrom : ComplexBaseState
        where TStateTo : ComplexBaseState
    {
        var transition = new SimpleTransition<TStateFrom, TStateTo>();
        RegisterTransition(transition);
        return transition;
    }

    public void RegisterTransition<TStateFrom, TStateTo>(Transition<TStateFrom, TStateTo> transition)
        where TStateFrom : ComplexBaseState
        where TStateTo : ComplexBaseState
    {
        if (!_transitions.TryGetValue(typeof(TStateFrom), out var transitions))
            _transitions[typeof(TStateFrom)] = transitions = [];
        transitions.Add(transition);
    }

    public override void Interrupt()
    {
        base.Interrupt();
        _isInitialized = false;
    }

    public override void Dispose()
    {
        base.Dispose();
        _transitions.Clear();
    }

    internal override ITransition? GetAvailableTransition() =>
        CurrentState is { } state ? _transitions.GetValueOrDefault(state.GetType())?.Find(transition => transition.Check(this)) : null;
}

public abstract class ComplexBaseState : TypeDrivenBaseState
{
    protected bool TryPerformTransition() => Owner?.TryPerformTransition() ?? false;
}

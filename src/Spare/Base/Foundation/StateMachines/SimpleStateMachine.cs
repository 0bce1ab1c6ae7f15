namespace Oravine.Game.Base.Foundation.StateMachines;

/// <summary>A machine whose states are classes, one object of each.</summary>
public abstract class TypeDrivenStateMachine<TBaseState> : BaseStateMachine where TBaseState : TypeDrivenBaseState
{
    public void RegisterState<TState>(TState state) where TState : TBaseState => Register(state);

    public void RegisterState<TState>() where TState : TBaseState, new() => Register(new TState());

    public TState? GetState<TState>() where TState : TBaseState => (TState?)Find(typeof(TState).FullName!);
}

/// <summary>Switches to whatever state it is told.</summary>
public sealed class SimpleStateMachine : TypeDrivenStateMachine<SimpleBaseState>
{
    /// <summary>Starts the switch without waiting for its end. False when none was started.</summary>
    public bool TrySetState<TState>() where TState : SimpleBaseState => TrySetState(GetState<TState>());
}

public abstract class SimpleBaseState : TypeDrivenBaseState
{
    protected bool TrySetState<TState>() where TState : SimpleBaseState =>
        Owner is SimpleStateMachine machine && machine.TrySetState<TState>();
}

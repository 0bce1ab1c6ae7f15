namespace Oravine.Game.Base.Foundation.StateMachines;

/// <summary>
/// One state of a machine. It is entered, then runs until it is left; <see cref="OnRun"/> may take as long as the
/// state lasts. Each step's token ends when the step is no longer wanted.
/// </summary>
public abstract class BaseState
{
    /// <summary>The key under which a machine knows the state.</summary>
    public abstract string Name { get; }

    protected BaseStateMachine? Owner { get; private set; }

    internal CancellationTokenSource? CancelToken { get; set; }

    internal void SetOwner(BaseStateMachine owner)
    {
        Owner = owner;
        OnAwake();
    }

    internal void Cancel()
    {
        CancelToken?.Cancel();
        CancelToken?.Dispose();
        CancelToken = null;
    }

    protected internal virtual void OnAwake()
    {
    }

    protected internal virtual Task OnEnter(CancellationToken cancelToken) => Task.CompletedTask;

    protected internal virtual Task OnRun(CancellationToken cancelToken) => Task.CompletedTask;

    protected internal virtual Task OnExit() => Task.CompletedTask;
}

/// <summary>A state that is known by its class.</summary>
public abstract class TypeDrivenBaseState : BaseState
{
    public sealed override string Name => GetType().FullName!;
}

/// <summary>What a machine is in between two states.</summary>
internal sealed class TransitionState : BaseState
{
    public override string Name => "TransitionState";
}

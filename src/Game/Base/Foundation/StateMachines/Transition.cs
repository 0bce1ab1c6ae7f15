/*
 * Leads a state machine from one state class to another. The machine asks Check first, then
 * GetToState, and then starts Execute, which passes the derived class's work to the machine's
 * Switch and calls Complete once that returns. SimpleTransition fills these steps with optional
 * delegates, set by chained calls.
 */
namespace Oravine.Game.Base.Foundation.StateMachines;

/// <summary>A way between two states that are classes.</summary>
public abstract class Transition<TStateFrom, TStateTo> : ITransition
    where TStateFrom : TypeDrivenBaseState
    where TStateTo : TypeDrivenBaseState
{
    /// <summary>
    /// Matches the key from TypeDrivenBaseState.Name; null when no state of exactly that class is
    /// registered, and TryPerformTransition then returns false.
    /// </summary>
    BaseState? ITransition.GetToState(BaseStateMachine caller) => caller.Find(typeof(TStateTo).FullName!);

    /// <summary>
    /// Subclasses of TStateFrom match too; during a switch CurrentState is a TransitionState, so
    /// the way is closed.
    /// </summary>
    bool ITransition.Check(BaseStateMachine caller) => caller.CurrentState is TStateFrom from && Check(from);

    async Task ITransition.Execute(BaseStateMachine caller, BaseState toState)
    {
        if (caller.CurrentState is not TStateFrom from)
        {
            Log.Error($"Current state of the machine is not of type {typeof(TStateFrom).FullName}. Something went wrong.");
            return;
        }

        // The old state is captured beforehand because Switch replaces CurrentState at once.
        // Switch returns only after the new state's OnRun has ended, so Complete can come much
        // later; a step that throws skips it.
        await caller.Switch(toState, token => Execute(from, (TStateTo)toState, token));
        Complete();
    }

    protected abstract bool Check(TStateFrom fromState);

    /// <summary>The work between leaving the one state and entering the other.</summary>
    protected abstract Task Execute(TStateFrom fromState, TStateTo toState, CancellationToken cancelToken);

    /// <summary>The new state has run to its end, or the switch was interrupted.</summary>
    protected abstract void Complete();
}

/// <summary>A transition made of functions, each of which may be missing.</summary>
public sealed class SimpleTransition<TStateFrom, TStateTo> : Transition<TStateFrom, TStateTo>
    where TStateFrom : TypeDrivenBaseState
    where TStateTo : TypeDrivenBaseState
{
    private Predicate<TStateFrom>? _condition;
    private Func<TStateFrom, TStateTo, CancellationToken, Task>? _execution;
    private Action? _onComplete;

    public SimpleTransition<TStateFrom, TStateTo> SetCondition(Predicate<TStateFrom> condition)
    {
        _condition = condition;
        return this;
    }

    public SimpleTransition<TStateFrom, TStateTo> SetOnRun(Func<TStateFrom, TStateTo, CancellationToken, Task> execution)
    {
        _execution = execution;
        return this;
    }

    public SimpleTransition<TStateFrom, TStateTo> SetOnComplete(Action onComplete)
    {
        _onComplete = onComplete;
        return this;
    }

    /// <summary>
    /// Without a condition the way is open whenever the machine is in TStateFrom.
    /// </summary>
    protected override bool Check(TStateFrom fromState) => _condition?.Invoke(fromState) ?? true;

    protected override Task Execute(TStateFrom fromState, TStateTo toState, CancellationToken cancelToken) =>
        _execution?.Invoke(fromState, toState, cancelToken) ?? Task.CompletedTask;

    protected override void Complete() => _onComplete?.Invoke();
}

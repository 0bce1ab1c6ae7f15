namespace Oravine.Game.Base.Common;

/// <summary>The next raise of a signal, as a task. It listens from the moment it is made, and is used once.</summary>
public abstract class SignalAwaiterBase
{
    private readonly TaskCompletionSource _raised = new();

    protected Subscriptions Subscriptions { get; } = new();

    public Task AwaitSignalAsync() => _raised.Task;

    /// <summary>Stops listening; if the signal has not come yet, the task never completes.</summary>
    public void Unsubscribe() => Subscriptions.Clear();

    protected void OnSignalInvoke()
    {
        Unsubscribe();
        _raised.TrySetResult();
    }
}

/// <summary>Awaits a signal without an argument.</summary>
public sealed class SignalAwaiter<T> : SignalAwaiterBase where T : Signal, new()
{
    public SignalAwaiter() => Subscriptions.On(SignalBus.Get<T>(), OnSignalInvoke);
}

/// <summary>Awaits a signal with one argument, which is not kept.</summary>
public sealed class SignalAwaiter<T, TSignalData> : SignalAwaiterBase where T : Signal<TSignalData>, new()
{
    public SignalAwaiter() => Subscriptions.On<TSignalData>(SignalBus.Get<T>(), _ => OnSignalInvoke());
}

/// <summary>Awaits one phase of a signal with one argument.</summary>
public sealed class SignalCallbackPhaseAwaiter<T, TSignalData> : SignalAwaiterBase where T : PhaseSignal<TSignalData>, new()
{
    public SignalCallbackPhaseAwaiter(SignalCallbackPhase phase) => Subscriptions.On<TSignalData>(SignalBus.Get<T>(), _ => OnSignalInvoke(), phase);
}

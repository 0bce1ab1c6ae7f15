namespace Oravine.Game.Base.Common;

/// <summary>An event without a payload.</summary>
public abstract class Signal : BaseSignal
{
    private event Action? Callback;

    public void Subscribe(Action handler) => Callback += handler;

    public void Unsubscribe(Action handler) => Callback -= handler;

    public void UnsubscribeAll() => Callback = null;

    public void Invoke()
    {
        Callback?.Invoke();
        Invoke(null);
    }
}

/// <summary>An event with one value, which it remembers for those who come later.</summary>
public abstract class Signal<T> : BaseSignal
{
    private T? _lastArgument;

    private event Action<T>? Callback;

    public void Subscribe(Action<T> handler) => Callback += handler;

    public void Unsubscribe(Action<T> handler) => Callback -= handler;

    public void UnsubscribeAll() => Callback = null;

    /// <summary>Subscribes and calls the handler at once with the last value; numbers and flags have one before the first raise too.</summary>
    public void SubscribeInvokeLast(Action<T> handler)
    {
        Callback += handler;
        if (_lastArgument is not null)
            handler?.Invoke(_lastArgument);
    }

    /// <summary>The default counts only for payloads that are objects: a number or flag never raised reads as zero.</summary>
    public T GetLast(T defaultArgument) => _lastArgument ?? defaultArgument;

    public void Invoke(T arg1)
    {
        _lastArgument = arg1;
        Callback?.Invoke(arg1);
        Invoke(HasBaseListeners ? [arg1] : null);
    }
}

/// <summary>An event with two values.</summary>
public abstract class Signal<TArg1, TArg2> : BaseSignal
{
    private event Action<TArg1, TArg2>? Callback;

    public void Subscribe(Action<TArg1, TArg2> handler) => Callback += handler;

    public void Unsubscribe(Action<TArg1, TArg2> handler) => Callback -= handler;

    public void UnsubscribeAll() => Callback = null;

    public void Invoke(TArg1 arg1, TArg2 arg2)
    {
        Callback?.Invoke(arg1, arg2);
        Invoke(HasBaseListeners ? [arg1, arg2] : null);
    }
}

/// <summary>An event with three values.</summary>
public abstract class Signal<TArg1, TArg2, TArg3> : BaseSignal
{
    private event Action<TArg1, TArg2, TArg3>? Callback;

    public void Subscribe(Action<TArg1, TArg2, TArg3> handler) => Callback += handler;

    public void Unsubscribe(Action<TArg1, TArg2, TArg3> handler) => Callback -= handler;

    public void UnsubscribeAll() => Callback = null;

    public void Invoke(TArg1 arg1, TArg2 arg2, TArg3 arg3)
    {
        Callback?.Invoke(arg1, arg2, arg3);
        Invoke(HasBaseListeners ? [arg1, arg2, arg3] : null);
    }
}

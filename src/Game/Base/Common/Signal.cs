namespace Oravine.Game.Base.Common;

/// <summary>An event without a payload.</summary>
public abstract class Signal : BaseSignal
{
    private Handlers<Action> _handlers;

    public void Subscribe(Action handler) => _handlers.Add(handler);

    /// <summary>The handler hears it before all who have subscribed until now.</summary>
    public void SubscribeFirst(Action handler) => _handlers.AddFirst(handler);

    public void Unsubscribe(Action handler) => _handlers.Remove(handler);

    public void UnsubscribeAll() => _handlers.Clear();

    public void Invoke()
    {
        _handlers.Awake?.Invoke();
        Invoke(null);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _handlers.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _handlers.Wake();
    }
}

/// <summary>An event with one value, which it remembers for those who come later.</summary>
public abstract class Signal<T> : BaseSignal
{
    private Handlers<Action<T>> _handlers;
    private T? _lastArgument;

    public void Subscribe(Action<T> handler) => _handlers.Add(handler);

    public void Unsubscribe(Action<T> handler) => _handlers.Remove(handler);

    public void UnsubscribeAll() => _handlers.Clear();

    /// <summary>Subscribes and calls the handler at once with the last value; numbers and flags have one before the first raise too.</summary>
    public void SubscribeInvokeLast(Action<T> handler)
    {
        _handlers.Add(handler);
        if (_lastArgument is not null)
            handler?.Invoke(_lastArgument);
    }

    /// <summary>The default counts only for payloads that are objects: a number or flag never raised reads as zero.</summary>
    public T GetLast(T defaultArgument) => _lastArgument ?? defaultArgument;

    public void Invoke(T arg1)
    {
        _lastArgument = arg1;
        _handlers.Awake?.Invoke(arg1);
        Invoke(HasBaseListeners ? [arg1] : null);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _handlers.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _handlers.Wake();
    }
}

/// <summary>An event with two values.</summary>
public abstract class Signal<TArg1, TArg2> : BaseSignal
{
    private Handlers<Action<TArg1, TArg2>> _handlers;

    public void Subscribe(Action<TArg1, TArg2> handler) => _handlers.Add(handler);

    public void Unsubscribe(Action<TArg1, TArg2> handler) => _handlers.Remove(handler);

    public void UnsubscribeAll() => _handlers.Clear();

    public void Invoke(TArg1 arg1, TArg2 arg2)
    {
        _handlers.Awake?.Invoke(arg1, arg2);
        Invoke(HasBaseListeners ? [arg1, arg2] : null);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _handlers.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _handlers.Wake();
    }
}

/// <summary>An event with three values.</summary>
public abstract class Signal<TArg1, TArg2, TArg3> : BaseSignal
{
    private Handlers<Action<TArg1, TArg2, TArg3>> _handlers;

    public void Subscribe(Action<TArg1, TArg2, TArg3> handler) => _handlers.Add(handler);

    public void Unsubscribe(Action<TArg1, TArg2, TArg3> handler) => _handlers.Remove(handler);

    public void UnsubscribeAll() => _handlers.Clear();

    public void Invoke(TArg1 arg1, TArg2 arg2, TArg3 arg3)
    {
        _handlers.Awake?.Invoke(arg1, arg2, arg3);
        Invoke(HasBaseListeners ? [arg1, arg2, arg3] : null);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _handlers.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _handlers.Wake();
    }
}

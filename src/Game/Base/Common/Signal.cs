namespace Oravine.Game.Base.Common;

/// <summary>What the plain signals share, whatever their handlers take.</summary>
public abstract class HandledSignal<THandler> : BaseSignal where THandler : Delegate
{
    private protected Handlers<THandler> Handlers;

    public void Subscribe(THandler handler) => Handlers.Add(handler);

    public void Unsubscribe(THandler handler) => Handlers.Remove(handler);

    public void UnsubscribeAll() => Handlers.Clear();

    internal override void SwapListeners()
    {
        base.SwapListeners();
        Handlers.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        Handlers.Wake();
    }
}

/// <summary>An event without a payload.</summary>
public abstract class Signal : HandledSignal<Action>
{
    /// <summary>The handler hears it before all who have subscribed until now.</summary>
    public void SubscribeFirst(Action handler) => Handlers.AddFirst(handler);

    public void Invoke()
    {
        Handlers.Awake?.Invoke();
        Invoke(null);
    }
}

/// <summary>An event with one value, which it remembers for those who come later.</summary>
public abstract class Signal<T> : HandledSignal<Action<T>>
{
    private T? _lastArgument;

    /// <summary>Subscribes and calls the handler at once with the last value; numbers and flags have one before the first raise too.</summary>
    public void SubscribeInvokeLast(Action<T> handler)
    {
        Subscribe(handler);
        if (_lastArgument is not null)
            handler?.Invoke(_lastArgument);
    }

    /// <summary>The default counts only for payloads that are objects: a number or flag never raised reads as zero.</summary>
    public T GetLast(T defaultArgument) => _lastArgument ?? defaultArgument;

    public void Invoke(T arg1)
    {
        _lastArgument = arg1;
        Handlers.Awake?.Invoke(arg1);
        Invoke(HasBaseListeners ? [arg1] : null);
    }
}

/// <summary>An event with two values.</summary>
public abstract class Signal<TArg1, TArg2> : HandledSignal<Action<TArg1, TArg2>>
{
    public void Invoke(TArg1 arg1, TArg2 arg2)
    {
        Handlers.Awake?.Invoke(arg1, arg2);
        Invoke(HasBaseListeners ? [arg1, arg2] : null);
    }
}

/// <summary>An event with three values.</summary>
public abstract class Signal<TArg1, TArg2, TArg3> : HandledSignal<Action<TArg1, TArg2, TArg3>>
{
    public void Invoke(TArg1 arg1, TArg2 arg2, TArg3 arg3)
    {
        Handlers.Awake?.Invoke(arg1, arg2, arg3);
        Invoke(HasBaseListeners ? [arg1, arg2, arg3] : null);
    }
}

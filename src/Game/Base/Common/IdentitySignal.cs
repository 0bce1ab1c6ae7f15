using System.Runtime.InteropServices;

namespace Oravine.Game.Base.Common;

/// <summary>What the signals with a key share, whatever their handlers take. No key (null) has no handlers, and none can be added to it.</summary>
public abstract class KeyedSignal<TKey, THandler> : BaseSignal where TKey : notnull where THandler : Delegate
{
    private readonly Dictionary<TKey, Handlers<THandler>> _handlers = [];

    public void Subscribe(TKey? key, THandler handler)
    {
        if (key is not null)
            CollectionsMarshal.GetValueRefOrAddDefault(_handlers, key, out _).Add(handler);
    }

    public void Unsubscribe(TKey? key, THandler handler)
    {
        if (key is null || !_handlers.TryGetValue(key, out var handlers))
            return;

        handlers.Remove(handler);
        if (handlers.IsEmpty)
            _handlers.Remove(key);
        else
            _handlers[key] = handlers;
    }

    public void UnsubscribeAll() => _handlers.Clear();

    internal override void SwapListeners()
    {
        base.SwapListeners();
        foreach (var key in _handlers.Keys)
            CollectionsMarshal.GetValueRefOrNullRef(_handlers, key).Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        foreach (var key in _handlers.Keys)
            CollectionsMarshal.GetValueRefOrNullRef(_handlers, key).Wake();
    }

    private protected THandler? HandlersOf(TKey? key) => key is null ? null : _handlers.GetValueOrDefault(key).Awake;
}

/// <summary>An event of one of many like things; listeners hear only the thing whose key they name.</summary>
public abstract class IdentitySignal<TKey> : KeyedSignal<TKey, Action> where TKey : notnull
{
    public void Invoke(TKey? key)
    {
        HandlersOf(key)?.Invoke();
        Invoke(HasBaseListeners ? [key] : null);
    }
}

/// <summary>An event of one of many like things, with a value.</summary>
public abstract class IdentitySignal<TKey, TPayload> : KeyedSignal<TKey, Action<TPayload>> where TKey : notnull
{
    public void Invoke(TKey? key, TPayload payload)
    {
        HandlersOf(key)?.Invoke(payload);
        Invoke(HasBaseListeners ? [key, payload] : null);
    }
}

namespace Oravine.Game.Base.Common;

/// <summary>An event of one of many like things; listeners hear only the thing whose key they name.</summary>
public abstract class IdentitySignal<TKey> : BaseSignal
{
    private readonly KeyedHandlers<TKey, Action> _events = new();

    public void Subscribe(TKey? key, Action handler) => _events.Add(key, handler);

    public void Unsubscribe(TKey? key, Action handler) => _events.Remove(key, handler);

    public void UnsubscribeAll() => _events.Clear();

    public void Invoke(TKey? key)
    {
        _events[key]?.Invoke();
        Invoke(HasBaseListeners ? [key] : null);
    }
}

/// <summary>An event of one of many like things, with a value.</summary>
public abstract class IdentitySignal<TKey, TPayload> : BaseSignal
{
    private readonly KeyedHandlers<TKey, Action<TPayload>> _events = new();

    public void Subscribe(TKey? key, Action<TPayload> handler) => _events.Add(key, handler);

    public void Unsubscribe(TKey? key, Action<TPayload> handler) => _events.Remove(key, handler);

    public void UnsubscribeAll() => _events.Clear();

    public void Invoke(TKey? key, TPayload payload)
    {
        _events[key]?.Invoke(payload);
        Invoke(HasBaseListeners ? [key, payload] : null);
    }
}

/// <summary>Handlers by key. No key (null) has no handlers, and none can be added to it.</summary>
internal sealed class KeyedHandlers<TKey, THandler> where THandler : Delegate
{
#pragma warning disable CS8714 // Null keys are turned away below.
    private readonly Dictionary<TKey, THandler?> _handlers = [];
#pragma warning restore CS8714

    public THandler? this[TKey? key] => key is null ? null : _handlers.GetValueOrDefault(key);

    public void Add(TKey? key, THandler handler)
    {
        if (key is not null)
            _handlers[key] = (THandler?)Delegate.Combine(this[key], handler);
    }

    public void Remove(TKey? key, THandler handler)
    {
        if (this[key] is not { } handlers)
            return;

        if (Delegate.Remove(handlers, handler) is THandler rest)
            _handlers[key!] = rest;
        else
            _handlers.Remove(key!);
    }

    public void Clear() => _handlers.Clear();
}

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

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _events.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _events.Wake();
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

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _events.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _events.Wake();
    }
}

/// <summary>Handlers by key. No key (null) has no handlers, and none can be added to it.</summary>
internal sealed class KeyedHandlers<TKey, THandler> where THandler : Delegate
{
#pragma warning disable CS8714 // Null keys are turned away below.
    private readonly Dictionary<TKey, Handlers<THandler>> _handlers = [];
#pragma warning restore CS8714

    public THandler? this[TKey? key] => key is null ? null : _handlers.GetValueOrDefault(key).Awake;

    public void Add(TKey? key, THandler handler)
    {
        if (key is null)
            return;

        var handlers = _handlers.GetValueOrDefault(key);
        handlers.Add(handler);
        _handlers[key] = handlers;
    }

    public void Remove(TKey? key, THandler handler)
    {
        if (key is null || !_handlers.TryGetValue(key, out var handlers))
            return;

        handlers.Remove(handler);
        if (handlers.IsEmpty)
            _handlers.Remove(key);
        else
            _handlers[key] = handlers;
    }

    public void Clear() => _handlers.Clear();

    public void Swap() => ForAll(static (ref handlers) => handlers.Swap());

    public void Wake() => ForAll(static (ref handlers) => handlers.Wake());

    private void ForAll(Change change)
    {
        foreach (var (key, handlers) in _handlers.ToList())
        {
            var changed = handlers;
            change(ref changed);
            _handlers[key] = changed;
        }
    }

    private delegate void Change(ref Handlers<THandler> handlers);
}

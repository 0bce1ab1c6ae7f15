namespace Oravine.Game.Base.Common;

/// <summary>
/// What all signals share: listeners that hear any kind of signal, with its payload as an array or without it.
/// </summary>
/// <remarks>
/// Handlers are kept as events keep them: a raise runs through the list as it was at its start, an equal handler made anew
/// unsubscribes the old one, and a handler that throws ends the raise.
/// </remarks>
public abstract class BaseSignal : ISignal
{
    private string? _hash;
    private Handlers<Action<ISignal, object?[]?>> _baseListeners;
    private Handlers<Action<ISignal>> _genericListeners;

    public string Hash => _hash ??= GetType().FullName!;

    /// <summary>False spares the payload array and the boxing, so that an ordinary raise leaves no garbage.</summary>
    protected bool HasBaseListeners => _baseListeners.Awake is not null;

    /// <summary>The array that the callback receives is only good during the call.</summary>
    public void Subscribe(Action<ISignal, object?[]?> callback)
    {
        if (_baseListeners.Awake is not { } listeners || !listeners.GetInvocationList().Contains(callback))
            _baseListeners.Add(callback);
    }

    public void Unsubscribe(Action<ISignal, object?[]?> action) => _baseListeners.Remove(action);

    public void Subscribe(Action<ISignal> action) => _genericListeners.Add(action);

    public void Unsubscribe(Action<ISignal> action) => _genericListeners.Remove(action);

    protected void Invoke(object?[]? args)
    {
        _baseListeners.Awake?.Invoke(this, args);
        _genericListeners.Awake?.Invoke(this);
    }

    /// <summary>See <see cref="SignalBus.SwapListeners"/>.</summary>
    internal virtual void SwapListeners()
    {
        _baseListeners.Swap();
        _genericListeners.Swap();
    }

    /// <summary>See <see cref="SignalBus.WakeListeners"/>.</summary>
    internal virtual void WakeListeners()
    {
        _baseListeners.Wake();
        _genericListeners.Wake();
    }
}

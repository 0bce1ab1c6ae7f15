namespace Oravine.Game.Base.Common;

/// <summary>
/// What all signals share: listeners that hear any kind of signal, with its payload as an array or without it.
/// </summary>
/// <remarks>
/// Handlers are kept in events: a raise runs through the list as it was at its start, an equal handler made anew
/// unsubscribes the old one, and a handler that throws ends the raise.
/// </remarks>
public abstract class BaseSignal : ISignal
{
    private string? _hash;

    private event Action<ISignal, object?[]?>? BaseListener;

    private event Action<ISignal>? GenericListener;

    public string Hash => _hash ??= GetType().FullName!;

    /// <summary>False spares the payload array and the boxing, so that an ordinary raise leaves no garbage.</summary>
    protected bool HasBaseListeners => BaseListener is not null;

    /// <summary>The array that the callback receives is only good during the call.</summary>
    public void Subscribe(Action<ISignal, object?[]?> callback)
    {
        if (BaseListener is null || !BaseListener.GetInvocationList().Contains(callback))
            BaseListener += callback;
    }

    public void Unsubscribe(Action<ISignal, object?[]?> action) => BaseListener -= action;

    public void Subscribe(Action<ISignal> action) => GenericListener += action;

    public void Unsubscribe(Action<ISignal> action) => GenericListener -= action;

    protected void Invoke(object?[]? args)
    {
        BaseListener?.Invoke(this, args);
        GenericListener?.Invoke(this);
    }
}

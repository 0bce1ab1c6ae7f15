namespace Oravine.Game.Base.Common;

public enum SignalCallbackPhase
{
    Early = 0,
    Default = 1,
    Late = 2,
    PostLate = 3,
}

/// <summary>What the phase signals share, whatever their handlers take.</summary>
/// <remarks>Each phase reads its handlers when it begins, so an early handler can still add a late one to the same raise.</remarks>
public abstract class PhasedSignal<THandler> : BaseSignal where THandler : Delegate
{
    private readonly Handlers<THandler>[] _phases = new Handlers<THandler>[4];

    public void Subscribe(THandler handler, SignalCallbackPhase callbackPhase = SignalCallbackPhase.Default) =>
        _phases[(int)(Enum.IsDefined(callbackPhase) ? callbackPhase : SignalCallbackPhase.Default)].Add(handler);

    public void Unsubscribe(THandler handler)
    {
        foreach (ref var handlers in _phases.AsSpan())
            handlers.Remove(handler);
    }

    public void UnsubscribeAll() => Array.Clear(_phases);

    internal override void SwapListeners()
    {
        base.SwapListeners();
        foreach (ref var handlers in _phases.AsSpan())
            handlers.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        foreach (ref var handlers in _phases.AsSpan())
            handlers.Wake();
    }

    private protected THandler? HandlersOf(SignalCallbackPhase phase) => _phases[(int)phase].Awake;
}

/// <summary>An event whose listeners choose whether to react before or after the others.</summary>
public abstract class PhaseSignal : PhasedSignal<Action>
{
    public void Invoke()
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            HandlersOf(phase)?.Invoke();
        Invoke(null);
    }
}

/// <summary>A phased event with one value.</summary>
public abstract class PhaseSignal<T> : PhasedSignal<Action<T>>
{
    private readonly object?[] _arguments = new object?[1];

    public void Invoke(T arg)
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            HandlersOf(phase)?.Invoke(arg);
        if (HasBaseListeners)
            _arguments[0] = arg;
        Invoke(_arguments);
    }
}

/// <summary>A phased event with two values.</summary>
public abstract class PhaseSignal<T1, T2> : PhasedSignal<Action<T1, T2>>
{
    private readonly object?[] _arguments = new object?[2];

    public void Invoke(T1 arg1, T2 arg2)
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            HandlersOf(phase)?.Invoke(arg1, arg2);
        if (HasBaseListeners)
            (_arguments[0], _arguments[1]) = (arg1, arg2);
        Invoke(_arguments);
    }
}

/// <summary>A phased event with three values.</summary>
public abstract class PhaseSignal<T1, T2, T3> : PhasedSignal<Action<T1, T2, T3>>
{
    private readonly object?[] _arguments = new object?[3];

    public void Invoke(T1 arg1, T2 arg2, T3 arg3)
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            HandlersOf(phase)?.Invoke(arg1, arg2, arg3);
        if (HasBaseListeners)
            (_arguments[0], _arguments[1], _arguments[2]) = (arg1, arg2, arg3);
        Invoke(_arguments);
    }
}

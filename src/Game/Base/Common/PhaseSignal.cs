namespace Oravine.Game.Base.Common;

public enum SignalCallbackPhase
{
    Early = 0,
    Default = 1,
    Late = 2,
    PostLate = 3,
}

/// <summary>An event whose listeners choose whether to react before or after the others.</summary>
/// <remarks>Each phase reads its handlers when it begins, so an early handler can still add a late one to the same raise.</remarks>
public abstract class PhaseSignal : BaseSignal
{
    private readonly Phases<Action> _phases = new();

    public void Subscribe(Action handler, SignalCallbackPhase callbackPhase = SignalCallbackPhase.Default) =>
        _phases.Add(handler, callbackPhase);

    public void Unsubscribe(Action handler) => _phases.Remove(handler);

    public void UnsubscribeAll() => _phases.Clear();

    public void Invoke()
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            _phases[phase]?.Invoke();
        Invoke(null);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _phases.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _phases.Wake();
    }
}

/// <summary>A phased event with one value.</summary>
public abstract class PhaseSignal<T> : BaseSignal
{
    private readonly Phases<Action<T>> _phases = new();
    private readonly object?[] _arguments = new object?[1];

    public void Subscribe(Action<T> handler, SignalCallbackPhase callbackPhase = SignalCallbackPhase.Default) =>
        _phases.Add(handler, callbackPhase);

    public void Unsubscribe(Action<T> handler) => _phases.Remove(handler);

    public void UnsubscribeAll() => _phases.Clear();

    public void Invoke(T arg)
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            _phases[phase]?.Invoke(arg);
        if (HasBaseListeners)
            _arguments[0] = arg;
        Invoke(_arguments);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _phases.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _phases.Wake();
    }
}

/// <summary>A phased event with two values.</summary>
public abstract class PhaseSignal<T1, T2> : BaseSignal
{
    private readonly Phases<Action<T1, T2>> _phases = new();
    private readonly object?[] _arguments = new object?[2];

    public void Subscribe(Action<T1, T2> handler, SignalCallbackPhase callbackPhase = SignalCallbackPhase.Default) =>
        _phases.Add(handler, callbackPhase);

    public void Unsubscribe(Action<T1, T2> handler) => _phases.Remove(handler);

    public void UnsubscribeAll() => _phases.Clear();

    public void Invoke(T1 arg1, T2 arg2)
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            _phases[phase]?.Invoke(arg1, arg2);
        if (HasBaseListeners)
            (_arguments[0], _arguments[1]) = (arg1, arg2);
        Invoke(_arguments);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _phases.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _phases.Wake();
    }
}

/// <summary>A phased event with three values.</summary>
public abstract class PhaseSignal<T1, T2, T3> : BaseSignal
{
    private readonly Phases<Action<T1, T2, T3>> _phases = new();
    private readonly object?[] _arguments = new object?[3];

    public void Subscribe(Action<T1, T2, T3> handler, SignalCallbackPhase callbackPhase = SignalCallbackPhase.Default) =>
        _phases.Add(handler, callbackPhase);

    public void Unsubscribe(Action<T1, T2, T3> handler) => _phases.Remove(handler);

    public void UnsubscribeAll() => _phases.Clear();

    public void Invoke(T1 arg1, T2 arg2, T3 arg3)
    {
        for (var phase = SignalCallbackPhase.Early; phase <= SignalCallbackPhase.PostLate; phase++)
            _phases[phase]?.Invoke(arg1, arg2, arg3);
        if (HasBaseListeners)
            (_arguments[0], _arguments[1], _arguments[2]) = (arg1, arg2, arg3);
        Invoke(_arguments);
    }

    internal override void SwapListeners()
    {
        base.SwapListeners();
        _phases.Swap();
    }

    internal override void WakeListeners()
    {
        base.WakeListeners();
        _phases.Wake();
    }
}

/// <summary>The handlers of a phase signal, one list a phase.</summary>
internal sealed class Phases<THandler> where THandler : Delegate
{
    private readonly Handlers<THandler>[] _handlers = new Handlers<THandler>[4];

    public THandler? this[SignalCallbackPhase phase] => _handlers[(int)phase].Awake;

    public void Add(THandler handler, SignalCallbackPhase phase)
    {
        var index = Enum.IsDefined(phase) ? (int)phase : (int)SignalCallbackPhase.Default;
        _handlers[index].Add(handler);
    }

    public void Remove(THandler handler)
    {
        foreach (ref var handlers in _handlers.AsSpan())
            handlers.Remove(handler);
    }

    public void Clear() => Array.Clear(_handlers);

    public void Swap()
    {
        foreach (ref var handlers in _handlers.AsSpan())
            handlers.Swap();
    }

    public void Wake()
    {
        foreach (ref var handlers in _handlers.AsSpan())
            handlers.Wake();
    }
}

using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Common;

/// <summary>
/// What one owner listens to. A handler that fails is logged and the raise goes on, so a broken feature never costs
/// the raiser or another listener anything.
/// </summary>
/// <remarks>
/// A service that only listens is an <see cref="IListener"/>; any other clears its subscriptions when it ends. A component
/// takes them from <see cref="Of"/>, and they end when it is destroyed. After <see cref="Clear"/> the same object can listen anew, as a view does each time it is enabled.
/// </remarks>
public sealed class Subscriptions : IDisposable
{
    private readonly List<Action> _endings = [];

    /// <summary>Whether a handler that fails is logged and the raise goes on. In the puzzle's rules it ends the raise instead.</summary>
    public bool IsGuarded { get; init; } = true;

    /// <summary>Subscriptions that end when the component is destroyed.</summary>
    public static Subscriptions Of(Component owner) => Until(owner.DestroyToken);

    /// <summary>Subscriptions that end when the token is cancelled, which must happen on the main thread.</summary>
    public static Subscriptions Until(CancellationToken end)
    {
        var subscriptions = new Subscriptions();
        end.Register(subscriptions.Clear);
        return subscriptions;
    }

    /// <summary>Hears a signal of any kind, without its payload.</summary>
    public Subscriptions On<TSignal>(Action handler) where TSignal : class, ISignal, new()
    {
        var signal = SignalBus.Get<TSignal>();
        if (signal is Signal plain)
            return On(plain, handler);

        var guarded = Guard(handler);
        return Keep<Action<ISignal>>(_ => guarded(), signal.Subscribe, signal.Unsubscribe);
    }

    public Subscriptions On(Signal signal, Action handler) => Keep(Guard(handler), signal.Subscribe, signal.Unsubscribe);

    public Subscriptions On<T>(Signal<T> signal, Action<T> handler) => Keep(Guard(handler), signal.Subscribe, signal.Unsubscribe);

    public Subscriptions On<T1, T2>(Signal<T1, T2> signal, Action<T1, T2> handler) =>
        Keep(Guard(handler), signal.Subscribe, signal.Unsubscribe);

    public Subscriptions On<T1, T2, T3>(Signal<T1, T2, T3> signal, Action<T1, T2, T3> handler) =>
        Keep(Guard(handler), signal.Subscribe, signal.Unsubscribe);

    public Subscriptions On(PhaseSignal signal, Action handler, SignalCallbackPhase phase = SignalCallbackPhase.Default) =>
        Keep(Guard(handler), guarded => signal.Subscribe(guarded, phase), signal.Unsubscribe);

    public Subscriptions On<T>(PhaseSignal<T> signal, Action<T> handler, SignalCallbackPhase phase = SignalCallbackPhase.Default) =>
        Keep(Guard(handler), guarded => signal.Subscribe(guarded, phase), signal.Unsubscribe);

    public Subscriptions On<T1, T2>(
        PhaseSignal<T1, T2> signal, Action<T1, T2> handler, SignalCallbackPhase phase = SignalCallbackPhase.Default) =>
        Keep(Guard(handler), guarded => signal.Subscribe(guarded, phase), signal.Unsubscribe);

    public Subscriptions On<T1, T2, T3>(
        PhaseSignal<T1, T2, T3> signal, Action<T1, T2, T3> handler, SignalCallbackPhase phase = SignalCallbackPhase.Default) =>
        Keep(Guard(handler), guarded => signal.Subscribe(guarded, phase), signal.Unsubscribe);

    public Subscriptions On<TKey>(IdentitySignal<TKey> signal, TKey? key, Action handler) where TKey : notnull =>
        Keep(Guard(handler), guarded => signal.Subscribe(key, guarded), guarded => signal.Unsubscribe(key, guarded));

    public Subscriptions On<TKey, TPayload>(IdentitySignal<TKey, TPayload> signal, TKey? key, Action<TPayload> handler) where TKey : notnull =>
        Keep(Guard(handler), guarded => signal.Subscribe(key, guarded), guarded => signal.Unsubscribe(key, guarded));

    /// <summary>Hears the signal whatever its key.</summary>
    public Subscriptions OnAny<TKey>(IdentitySignal<TKey> signal, Action<TKey> handler) where TKey : notnull
    {
        var guarded = Guard(handler);
        return Keep<Action<ISignal, object?[]?>>((_, values) => guarded((TKey)values![0]!), signal.Subscribe, signal.Unsubscribe);
    }

    /// <inheritdoc cref="OnAny{TKey}"/>
    public Subscriptions OnAny<TKey, TPayload>(IdentitySignal<TKey, TPayload> signal, Action<TKey, TPayload> handler) where TKey : notnull
    {
        var guarded = Guard(handler);
        return Keep<Action<ISignal, object?[]?>>((_, values) => guarded((TKey)values![0]!, (TPayload)values[1]!), signal.Subscribe, signal.Unsubscribe);
    }

    /// <summary>Hears when a property gets another value.</summary>
    public Subscriptions OnChange<T>(BindableProperty<T> property, Action<T> handler) =>
        On(add => property.OnValueChanged += add, remove => property.OnValueChanged -= remove, handler);

    /// <summary>Hears whenever a property is set, also to the value that it has.</summary>
    public Subscriptions OnSet<T>(BindableProperty<T> property, Action<T> handler) =>
        On(add => property.ValueChanged += add, remove => property.ValueChanged -= remove, handler);

    /// <summary>Hears a plain event: <c>On(add => service.Changed += add, remove => service.Changed -= remove, Refresh)</c>.</summary>
    public Subscriptions On(Action<Action> add, Action<Action> remove, Action handler) => Keep(Guard(handler), add, remove);

    /// <summary>Hears a plain event that has a value.</summary>
    public Subscriptions On<T>(Action<Action<T>> add, Action<Action<T>> remove, Action<T> handler) => Keep(Guard(handler), add, remove);

    /// <summary>Stops listening to everything.</summary>
    public void Clear()
    {
        foreach (var end in _endings)
            end();
        _endings.Clear();
    }

    public void Dispose() => Clear();

    private Subscriptions Keep<THandler>(THandler guarded, Action<THandler> subscribe, Action<THandler> unsubscribe)
    {
        subscribe(guarded);
        _endings.Add(() => unsubscribe(guarded));
        return this;
    }

    private Action Guard(Action handler) => IsGuarded ? () => Run(handler, static call => call()) : handler;

    private Action<T> Guard<T>(Action<T> handler) => IsGuarded ? value => Run(value, handler) : handler;

    private Action<T1, T2> Guard<T1, T2>(Action<T1, T2> handler) => IsGuarded
        ? (first, second) => Run((handler, first, second), static call => call.handler(call.first, call.second))
        : handler;

    private Action<T1, T2, T3> Guard<T1, T2, T3>(Action<T1, T2, T3> handler) => IsGuarded
        ? (first, second, third) => Run((handler, first, second, third), static call => call.handler(call.first, call.second, call.third))
        : handler;

    // The values travel as state, so that a raise leaves no garbage.
    private static void Run<TState>(TState state, Action<TState> call)
    {
        try
        {
            call(state);
        }
        catch (Exception failure)
        {
            CoreLogger.LogException(failure);
        }
    }
}

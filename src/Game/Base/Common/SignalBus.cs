namespace Oravine.Game.Base.Common;

/// <summary>
/// Where raisers and listeners meet: one instance of each signal class, made when first asked for and kept
/// until the stage closes, across restarts of the game too. Main thread only.
/// </summary>
public static class SignalBus
{
    private static readonly Dictionary<Type, ISignal> Signals = [];

    // Drop all listeners with the stage, so that they don't hear the signals of the next one.
    static SignalBus() => Stage.Closed += Signals.Clear;

    public static TSignal Get<TSignal>() where TSignal : class, ISignal, new()
    {
        if (Signals.TryGetValue(typeof(TSignal), out var known))
            return (TSignal)known;

        var signal = new TSignal();
        Signals.Add(typeof(TSignal), signal);
        return signal;
    }

    /// <summary>For code that learns only at run time which signal it deals with.</summary>
    public static ISignal Get(Type signalType)
    {
        if (!typeof(ISignal).IsAssignableFrom(signalType))
            throw new InvalidCastException($"invalid signal type ({signalType.Name}), needs to inherit ISignal");
        if (Signals.TryGetValue(signalType, out var known))
            return known;

        var signal = (ISignal)Activator.CreateInstance(signalType)!;
        Signals.Add(signalType, signal);
        return signal;
    }

    /// <summary>
    /// Puts everybody who listens now to sleep, and wakes those who slept. So something can happen that only newcomers hear,
    /// and others can come to stand before these.
    /// </summary>
    public static void SwapListeners()
    {
        foreach (var signal in Signals.Values)
            (signal as BaseSignal)?.SwapListeners();
    }

    /// <summary>Lets those who sleep hear again, after everybody else.</summary>
    public static void WakeListeners()
    {
        foreach (var signal in Signals.Values)
            (signal as BaseSignal)?.WakeListeners();
    }
}

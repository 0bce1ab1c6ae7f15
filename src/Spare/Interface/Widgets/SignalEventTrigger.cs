using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Does something whenever a signal is raised that is only known by its name.</summary>
/// <param name="signalName">The signal's full class name. One that nobody knows binds nothing.</param>
public sealed class SignalToEventTrigger(string signalName, Action? eventTrigger)
{
    // Names come with views' data, so they choose among the game's own signals and nothing else.
    private static readonly Lazy<Dictionary<string, Type>> Known = new(() =>
        ReflectionUtility.GetImplementingTypes(typeof(BaseSignal)).ToDictionary(type => type.FullName!));

    private ISignal? _signal;

    /// <summary>The names of all signals.</summary>
    public static IReadOnlyCollection<string> Signals => Known.Value.Keys;

    public void Subscribe()
    {
        if (!Known.Value.TryGetValue(signalName, out var type))
            return;
        _signal = SignalBus.Get(type);
        _signal.Subscribe(Run);
    }

    public void Unsubscribe() => _signal?.Unsubscribe(Run);

    private void Run(ISignal signal) => eventTrigger?.Invoke();
}

/// <summary>Binds signals to actions of a view for as long as the view lives.</summary>
public sealed class SignalEventTrigger(params IReadOnlyList<SignalToEventTrigger> signalActionEvents) : Component
{
    protected override void OnCreate()
    {
        foreach (var binding in signalActionEvents)
            binding.Subscribe();
    }

    protected override void OnDestroy()
    {
        foreach (var binding in signalActionEvents)
            binding.Unsubscribe();
    }
}

namespace Oravine.Game.Base.Common.Commands;

/// <summary>Ties commands to signals.</summary>
public interface ISignalCommandMap
{
    /// <summary>The commands that each raise executes; their constructors get the signal's payload.</summary>
    Binding Map<TSignal>() where TSignal : class, ISignal, new();
}

/// <summary>The types of command that one signal executes, in order.</summary>
public sealed class Binding
{
    public List<Type> Bindings { get; } = new(1);

    public Binding To<T>()
    {
        if (!Bindings.Contains(typeof(T)))
            Bindings.Add(typeof(T));
        return this;
    }

    public Binding Remove<T>()
    {
        Bindings.Remove(typeof(T));
        return this;
    }
}

/// <summary>Listens once to each signal that was mapped.</summary>
public sealed class SignalCommandMap : ISignalCommandMap
{
    private readonly Dictionary<ISignal, Binding> _bindings = [];

    public Binding Map<TSignal>() where TSignal : class, ISignal, new()
    {
        var signal = SignalBus.Get<TSignal>();
        if (_bindings.TryGetValue(signal, out var known))
            return known;

        (signal as BaseSignal)?.Subscribe(ReactTo);
        return _bindings[signal] = new();
    }

    // A command may change its own binding, so the list is copied.
    private void ReactTo(ISignal signal, object?[]? arguments)
    {
        foreach (var command in _bindings[signal].Bindings.ToArray())
            CommandBus.Execute(command, arguments);
    }
}

/// <summary>The place for commands that follow a signal for as long as the game runs. There are none at present.</summary>
public static class SignalCommandMapConfig
{
    public static void Init() => InitCommands(new SignalCommandMap());

    public static void InitCommands(ISignalCommandMap map)
    {
    }
}

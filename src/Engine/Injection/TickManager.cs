namespace Oravine.Engine.Injection;

/// <summary>Runs a container's tickable services: lower execution orders first, then in binding order.</summary>
public sealed class TickManager
{
    private readonly Container _container;
    private ITickable[] _tickables = [];
    private ILateTickable[] _lateTickables = [];
    private IFixedTickable[] _fixedTickables = [];
    private int _seenBindings;

    internal TickManager(Container container) => _container = container;

    /// <summary>While set, no tick of any kind runs.</summary>
    public bool Paused { get; set; }

    public static void TickAll()
    {
        foreach (var container in Container.Running.ToArray())
            container.Ticks.Run(static ticks => ticks._tickables, static service => service.Tick());
    }

    public static void LateTickAll()
    {
        foreach (var container in Container.Running.ToArray())
            container.Ticks.Run(static ticks => ticks._lateTickables, static service => service.LateTick());
    }

    public static void FixedTickAll()
    {
        foreach (var container in Container.Running.ToArray())
            container.Ticks.Run(static ticks => ticks._fixedTickables, static service => service.FixedTick());
    }

    private void Run<T>(Func<TickManager, T[]> list, Action<T> tick)
    {
        if (Paused)
            return;

        Collect();
        foreach (var service in list(this))
        {
            // One of the services may have paused the others, or ended the container.
            if (Paused || _container.BindingCount == 0)
                return;
            tick(service);
        }
    }

    // Bindings made while the program runs join in the next frame.
    private void Collect()
    {
        if (_seenBindings == _container.BindingCount)
            return;

        _seenBindings = _container.BindingCount;
        _tickables = _container.OwnInOrder<ITickable>();
        _lateTickables = _container.OwnInOrder<ILateTickable>();
        _fixedTickables = _container.OwnInOrder<IFixedTickable>();
    }
}

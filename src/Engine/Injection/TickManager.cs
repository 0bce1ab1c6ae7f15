using Oravine.Engine.Scenes;

namespace Oravine.Engine.Injection;

/// <summary>Runs a container's tickable services: lower execution orders first, then in binding order.</summary>
public sealed class TickManager : ITicks
{
    private readonly Container _container;
    private ITickable[] _tickables = [];
    private ILateTickable[] _lateTickables = [];
    private IFixedTickable[] _fixedTickables = [];
    private int _seenBindings;

    internal TickManager(Container container) => _container = container;

    /// <summary>While set, no tick of any kind runs.</summary>
    public bool Paused { get; set; }

    public void Tick()
    {
        Collect();
        Run(_tickables, static service => service.Tick());
    }

    public void LateTick()
    {
        Collect();
        Run(_lateTickables, static service => service.LateTick());
    }

    public void FixedTick()
    {
        Collect();
        Run(_fixedTickables, static service => service.FixedTick());
    }

    private void Run<T>(T[] services, Action<T> tick) where T : class
    {
        foreach (var service in services)
        {
            // One of the services may have paused the others, or ended the container.
            if (Paused || _container.IsDisposed)
                return;
            Stage.Guard(service, tick);
        }
    }

    // Bindings made while the program runs join in the next frame.
    private void Collect()
    {
        if (Paused || _seenBindings == _container.BindingCount)
            return;

        _seenBindings = _container.BindingCount;
        _tickables = _container.OwnInOrder<ITickable>();
        _lateTickables = _container.OwnInOrder<ILateTickable>();
        _fixedTickables = _container.OwnInOrder<IFixedTickable>();
    }
}

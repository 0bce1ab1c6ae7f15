using Oravine.Engine.Scenes;

namespace Oravine.Engine.Injection;

/// <summary>All started containers, ticked in the order in which they were started. All end when the stage closes.</summary>
internal sealed class RunningContainers : ITicks
{
    private static readonly RunningContainers Instance = new();

    private readonly List<Container> _containers = [];

    private RunningContainers() => Stage.Closed += DisposeAll;

    public static Container? Root => Instance._containers.Find(container => container.Parent == null);

    public static void Add(Container container)
    {
        if (!Instance._containers.Contains(container))
            Instance._containers.Add(container);
        Stage.Ticks = Instance;
    }

    public static void Remove(Container container) => Instance._containers.Remove(container);

    public void Tick()
    {
        for (var i = 0; i < _containers.Count; i++)
            _containers[i].Ticks.Tick();
    }

    public void LateTick()
    {
        for (var i = 0; i < _containers.Count; i++)
            _containers[i].Ticks.LateTick();
    }

    public void FixedTick()
    {
        for (var i = 0; i < _containers.Count; i++)
            _containers[i].Ticks.FixedTick();
    }

    private void DisposeAll()
    {
        while (_containers.Count > 0)
            _containers[^1].Dispose();
    }
}

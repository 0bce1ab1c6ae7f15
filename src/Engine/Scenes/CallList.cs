namespace Oravine.Engine.Scenes;

/// <summary>
/// Components that are called each frame, in the order in which they became active. One that goes leaves a gap, so
/// the list may change while it is being run.
/// </summary>
internal sealed class CallList<T>(Action<T> call, Action<Component, int> setIndex, Func<Component, int> getIndex)
    where T : class
{
    private readonly List<Component?> _components = [];
    private int _gaps;

    public void Add(Component component)
    {
        setIndex(component, _components.Count);
        _components.Add(component);
    }

    public void Remove(Component component)
    {
        var index = getIndex(component);
        if (index < 0)
            return;
        _components[index] = null;
        setIndex(component, -1);
        _gaps++;
    }

    /// <summary>Calls all that were there when it began.</summary>
    public void Run()
    {
        var count = _components.Count;
        for (var i = 0; i < count; i++)
        {
            if (_components[i] is not { IsDestroyed: false } component)
                continue;
            Stage.Running = component;
            try
            {
                call((T)(object)component);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }

        if (_gaps > 0)
            CloseGaps();
    }

    public void Clear()
    {
        foreach (var component in _components)
        {
            if (component != null)
                setIndex(component, -1);
        }

        _components.Clear();
        _gaps = 0;
    }

    private void CloseGaps()
    {
        var kept = 0;
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is not { } component)
                continue;
            setIndex(component, kept);
            _components[kept++] = component;
        }

        _components.RemoveRange(kept, _components.Count - kept);
        _gaps = 0;
    }
}

namespace Oravine.Engine.Scenes;

public partial class SceneObject
{
    /// <summary>The object itself or its first component of that kind; none when there is none.</summary>
    public T? Get<T>() where T : class
    {
        if (IsDestroyed)
            return null;
        if (this is T self)
            return self;
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
                return found;
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>All of that kind on this object.</summary>
    public IEnumerable<T> GetAll<T>() where T : class
    {
        if (IsDestroyed)
            yield break;
        if (this is T self)
            yield return self;
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
                yield return found;
        }
    }

    /// <summary>The first of that kind here or below, in the order of the hierarchy.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (!inactive && !IsActive && IsInWorld)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
        {
            if ((inactive || child._activeSelf) && child.GetBelow<T>(inactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>All of that kind here and below, in the order of the hierarchy.</summary>
    public IReadOnlyList<T> GetAllBelow<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    /// <summary>The nearest of that kind here or above.</summary>
    public T? GetAbove<T>(bool inactive = false) where T : class
    {
        for (var place = this; place != null; place = place._parent)
        {
            if ((inactive || place._activeSelf) && place.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The object below this one at a path of names such as "Panel/Title"; a single name is searched at any depth.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        if (slash < 0)
            return FindByName(path);
        return FindByName(path[..slash])?.Find(path[(slash + 1)..]);
    }

    public bool IsBelow(SceneObject other)
    {
        for (var place = this; place != null; place = place._parent)
        {
            if (place == other)
                return true;
        }

        return false;
    }

    private SceneObject? FindByName(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name && !child.IsDestroyed)
                return child;
        }

        foreach (var child in _children)
        {
            if (child.FindByName(name) is { } found)
                return found;
        }

        return null;
    }

    private void Collect<T>(List<T> found, bool inactive) where T : class
    {
        found.AddRange(GetAll<T>());
        foreach (var child in _children)
        {
            if (inactive || child._activeSelf)
                child.Collect(found, inactive);
        }
    }
}

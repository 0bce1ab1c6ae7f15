namespace Oravine.Game.Base.Kits.Pools;

/// <summary>A small pool of copies of one template, with a container of its own.</summary>
public sealed class PoolController
{
    private readonly Func<SceneObject> _template;
    private readonly List<SceneObject> _pooledObjects = [];
    private readonly List<SceneObject> _activeObjects = [];

    public PoolController(Func<SceneObject> template, int size, string name) : this(template, size, Stage.Add(new SceneObject(name))) { }

    public PoolController(Func<SceneObject> template, int size, SceneObject parent)
    {
        (_template, Container) = (template, parent);
        for (var i = 0; i < size; i++)
            _pooledObjects.Add(Make());
    }

    /// <summary>Where waiting objects lie.</summary>
    public SceneObject Container { get; }

    public string PoolName => Container.Name;

    public IReadOnlyList<SceneObject> PooledObjects => _pooledObjects;

    public IReadOnlyList<SceneObject> ActiveObjects => _activeObjects;

    /// <summary>Hands out an object, switched on and not rotated.</summary>
    public SceneObject CreateObject(SceneObject? parent = null)
    {
        if (_pooledObjects.Count == 0)
            _pooledObjects.Add(Make());
        var taken = Take();
        taken.Active = true;
        taken.Rotation = System.Numerics.Quaternion.Identity;
        if (parent != null)
            taken.SetParent(parent);
        return taken;
    }

    /// <summary>Hands out a waiting object as it is; when none waits, the one that has been out the longest, if any.</summary>
    public SceneObject? GetPooledObject() => _pooledObjects.Count > 0 ? Take() : _activeObjects.FirstOrDefault();

    /// <summary>Takes back an object that was handed out; false for any other.</summary>
    public bool DestroyObject(SceneObject taken)
    {
        if (!_activeObjects.Remove(taken))
            return false;
        PutAway(taken);
        return true;
    }

    /// <summary>Takes back an object, whoever made it.</summary>
    public void ReturnPooledObject(SceneObject taken)
    {
        if (_pooledObjects.Contains(taken))
        {
            Log.Warning($"'{taken.Name}' is in the pool '{PoolName}' already");
            return;
        }

        _activeObjects.Remove(taken);
        PutAway(taken);
    }

    public void Clear()
    {
        _activeObjects.ForEach(PutAway);
        _activeObjects.Clear();
    }

    public void DestroyAll()
    {
        Clear();
        _pooledObjects.ForEach(static pooled => pooled.DestroyNow());
        _pooledObjects.Clear();
    }

    private SceneObject Make()
    {
        var made = _template();
        Container.Add(made);
        made.Active = false;
        return made;
    }

    private SceneObject Take()
    {
        var taken = _pooledObjects[0];
        _pooledObjects.RemoveAt(0);
        _activeObjects.Add(taken);
        return taken;
    }

    private void PutAway(SceneObject taken)
    {
        _pooledObjects.Add(taken);
        taken.Active = false;
        taken.SetParent(Container);
    }
}

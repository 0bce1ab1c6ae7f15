using System.Collections;

namespace Oravine.Engine.Scenes;

/// <summary>
/// A named thing in the world: a place, its children and its components. Trees are built with collection
/// initialisers and come alive when they are attached to the running world.
/// </summary>
public partial class SceneObject : IEnumerable
{
    private static readonly Stack<List<SceneObject>> SpareLists = new();

    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private SceneObject? _parent;
    private bool _activeSelf = true;
    private bool _isGone;

    public SceneObject(string name = "Object") => Name = name;

    public string Name { get; set; }

    public SceneObject? Parent => _parent;

    public IReadOnlyList<SceneObject> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object's own switch; see <see cref="IsActive"/> for what it comes to.</summary>
    public bool Active
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf == value)
                return;
            _activeSelf = value;
            RefreshActive();
        }
    }

    /// <summary>In the running world, and neither this object nor one above it is switched off.</summary>
    public bool IsActive { get; private set; }

    /// <summary>True from the destroy call on; the object itself goes at the end of the frame.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>Grows whenever any object gets another place in the hierarchy.</summary>
    internal static int TreeChanges { get; private set; }

    /// <summary>Part of the running world, active or not.</summary>
    public virtual bool IsInWorld => _parent is { IsInWorld: true };

    public int SiblingIndex
    {
        get => _parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (_parent == null)
                return;
            _parent._children.Remove(this);
            _parent._children.Insert(Math.Clamp(value, 0, _parent._children.Count), this);
            TreeChanges++;
            _parent.OnChildrenChanged();
        }
    }

    /// <summary>Adds a child at the end, keeping its local placement.</summary>
    public void Add(SceneObject child) => child.SetParent(this, keepWorld: false);

    public void Add(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        component.Activate();
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    /// <summary>Moves the object below another one, or out of the world.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        if (parent == _parent)
            return;
        for (var above = parent; above != null; above = above._parent)
        {
            if (above == this)
                throw new InvalidOperationException($"'{Name}' can't be put below itself");
        }

        var (position, rotation, scale) = keepWorld ? (WorldPosition, WorldRotation, WorldScale) : default;
        var former = _parent;
        former?._children.Remove(this);
        _parent = parent;
        parent?._children.Add(this);
        TreeChanges++;
        MarkMoved();
        if (keepWorld)
        {
            WorldPosition = position;
            WorldRotation = rotation;
            WorldScale = scale;
        }

        former?.OnChildrenChanged();
        parent?.OnChildrenChanged();
        OnParentChanged();
        RefreshActive();
    }

    /// <summary>Takes a child out of the world without destroying it.</summary>
    public void Remove(SceneObject child)
    {
        if (child._parent == this)
            child.SetParent(null, keepWorld: false);
    }

    /// <summary>Destroys the object and all below it at the end of the frame; it counts as gone at once.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        MarkDestroyed();
        Stage.DestroyLater(this);
    }

    public void DestroyNow()
    {
        MarkDestroyed();
        FinishDestroy();
    }

    public IEnumerator GetEnumerator() => _children.GetEnumerator();

    public override string ToString() => Name;

    /// <summary>Called after a child came, went or changed its place.</summary>
    protected virtual void OnChildrenChanged() { }

    /// <summary>Called after the object was put below another one.</summary>
    protected virtual void OnParentChanged() { }

    /// <summary>Called after <see cref="IsActive"/> changed, before the components hear of it.</summary>
    protected virtual void OnActiveChanged() { }

    /// <summary>Called once, when the object is taken out of the world for good.</summary>
    protected virtual void OnDestroyed() { }

    internal void RefreshActive()
    {
        var isActive = _activeSelf && (_parent?.IsActive ?? IsInWorld);
        if (isActive == IsActive)
            return;

        // Hooks may switch other objects, so each call has a list of its own.
        var changed = SpareLists.TryPop(out var spare) ? spare : [];
        CollectActiveChanges(isActive, changed);

        // All creation hooks of a tree run before any other hook, parents first.
        foreach (var sceneObject in changed)
            sceneObject.OnActiveChanged();
        foreach (var sceneObject in changed)
            sceneObject.CreateComponents();
        foreach (var sceneObject in changed)
            sceneObject.SwitchComponents();
        changed.Clear();
        SpareLists.Push(changed);
    }

    internal void FinishDestroy()
    {
        if (_isGone)
            return;
        _isGone = true;
        IsDestroyed = true;
        for (var i = 0; i < _components.Count; i++)
            _components[i].FinishDestroy();
        OnDestroyed();
        while (_children.Count > 0)
            _children[0].FinishDestroy();

        IsActive = false;
        if (_parent == null)
            return;
        var parent = _parent;
        parent._children.Remove(this);
        _parent = null;
        parent.OnChildrenChanged();
    }

    internal void Drop(Component component)
    {
        component.FinishDestroy();
        _components.Remove(component);
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var child in _children)
            child.MarkDestroyed();
    }

    private void CollectActiveChanges(bool active, List<SceneObject> changed)
    {
        if (active == IsActive)
            return;
        IsActive = active;
        changed.Add(this);
        foreach (var child in _children)
            child.CollectActiveChanges(active && child._activeSelf, changed);
    }

    private void CreateComponents()
    {
        for (var i = 0; i < _components.Count && IsActive; i++)
            _components[i].Create();
    }

    private void SwitchComponents()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (IsActive)
                _components[i].Activate();
            else
                _components[i].Deactivate();
        }
    }
}

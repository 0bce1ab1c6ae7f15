using System.Diagnostics.CodeAnalysis;

namespace Oravine.Engine.Scenes;

/// <summary>Called each frame while the component is active.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Called each frame after all updates, ticks and tweens.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>Called once for each fixed step of game time.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}

/// <summary>A behaviour or an ability of one scene object.</summary>
public abstract class Component
{
    private SceneObject? _owner;
    private CancellationTokenSource? _destroy;
    private bool _enabled = true;
    private bool _created;
    private bool _started;
    private bool _destroyed;
    private bool _finished;

    // The component's place in each of the stage's call lists, or -1.
    internal int UpdateIndex = -1;
    internal int LateUpdateIndex = -1;
    internal int FixedUpdateIndex = -1;

    /// <summary>The object that carries this component.</summary>
    public SceneObject Owner => _owner ?? throw new InvalidOperationException($"{GetType().Name} is on no object yet");

    public bool HasOwner => _owner != null;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            if (_owner == null)
                return;
            if (value)
                Activate();
            else
                Deactivate();
        }
    }

    /// <summary>Enabled, on an active object of the running world.</summary>
    public bool IsLive { get; private set; }

    public bool IsDestroyed => _destroyed || _owner is { IsDestroyed: true };

    /// <summary>Cancelled when the component is destroyed.</summary>
    public CancellationToken DestroyToken => (_destroy ??= new()).Token;

    /// <summary>Takes the component off its object at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        _destroyed = true;
        Stage.DestroyLater(this);
    }

    public T? Get<T>() where T : class => Owner.Get<T>();

    public T? GetBelow<T>(bool inactive = false) where T : class => Owner.GetBelow<T>(inactive);

    public IReadOnlyList<T> GetAllBelow<T>(bool inactive = false) where T : class => Owner.GetAllBelow<T>(inactive);

    public T? GetAbove<T>(bool inactive = false) where T : class => Owner.GetAbove<T>(inactive);

    /// <summary>Once, when the object first becomes active in the running world; its whole tree stands already.</summary>
    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    /// <summary>Once, before the first update.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnDisable() { }

    /// <summary>Once, if the component was ever created.</summary>
    protected virtual void OnDestroy() { }

    internal void Attach(SceneObject owner)
    {
        if (_owner != null)
            throw new InvalidOperationException($"{GetType().Name} already belongs to '{_owner.Name}'");
        _owner = owner;
    }

    internal void Create()
    {
        if (_created || IsDestroyed)
            return;
        _created = true;
        Stage.Guard(this, static component => component.OnCreate());
    }

    internal void Activate()
    {
        if (IsLive || !_enabled || IsDestroyed || _owner is not { IsActive: true })
            return;

        Create();
        // The creation hook may have switched its own object off.
        if (IsLive || !_enabled || _owner is not { IsActive: true })
            return;
        IsLive = true;
        Stage.Enlist(this, needsStart: !_started);
        Stage.Guard(this, static component => component.OnEnable());
    }

    internal void Start()
    {
        if (_started || !IsLive || IsDestroyed)
            return;
        _started = true;
        Stage.Guard(this, static component => component.OnStart());
    }

    internal void Deactivate()
    {
        if (!IsLive)
            return;
        IsLive = false;
        Stage.Dismiss(this);
        Stage.Guard(this, static component => component.OnDisable());
    }

    internal void FinishDestroy()
    {
        if (_finished)
            return;
        _finished = true;
        _destroyed = true;
        Deactivate();
        if (_created)
            Stage.Guard(this, static component => component.OnDestroy());
        Stage.Guard(this, static component => (component._destroy ??= new()).Cancel());
    }
}

/// <summary>The test for "is there, and not destroyed".</summary>
public static class Existence
{
    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}

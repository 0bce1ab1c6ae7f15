namespace Oravine.Game.Base.Kits;

/// <summary>A component that gets an object of its own when it is first asked for, and again after that object is gone.</summary>
public abstract class AutoSingletonMono<T> : Component where T : AutoSingletonMono<T>, new()
{
    private static T? _instance;

    public static T Instance => _instance.Exists() ? _instance : Stage.Add(new SceneObject($"_VLM_{typeof(T).Name}")).Add<T>();

    /// <summary>Destroys it, so that the next use makes another.</summary>
    public void ResetStaticInstance()
    {
        Forget();
        Owner.Destroy();
    }

    /// <summary>The first one stays the instance. Derived ones call this.</summary>
    protected override void OnCreate()
    {
        if (_instance.Exists())
            return;
        _instance = (T)this;
        Platform.Quitting += Forget;
    }

    protected override void OnDestroy()
    {
        Platform.Quitting -= Forget;
        Forget();
    }

    private void Forget()
    {
        if (_instance == this)
            _instance = null;
    }
}

namespace Oravine.Game.Base.Kits;

/// <summary>A component of which the world has one: the first that stands in a scene, or a new one when it is first needed.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    private static T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance.Exists())
                return _instance;
            _instance = Stage.Find<T>() ?? Stage.Add(new SceneObject($"~{typeof(T).Name}")).Add<T>();
            _instance.Init();
            return _instance;
        }
    }

    /// <summary>The one that stands, without making one.</summary>
    public static T? Existing => _instance.Exists() ? _instance : Stage.Find<T>();

    /// <summary>Forgets the instance, so that the scenes are searched again.</summary>
    public static void Reset() => _instance = null;

    public static void Dispose()
    {
        _instance?.Owner.Destroy();
        _instance = null;
    }

    /// <summary>Called once, when the instance is first asked for.</summary>
    protected virtual void Init() { }
}

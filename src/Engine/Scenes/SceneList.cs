using System.Reflection;
using Oravine.Engine.Time;

namespace Oravine.Engine.Scenes;

/// <summary>Marks the static method that builds a scene; scenes are numbered in the order in which they are built.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(int index, string name) : MarkAttribute
{
    public int Index => index;

    public string Name => name;
}

/// <summary>The root of a loaded scene.</summary>
public sealed class Scene : SceneObject
{
    private bool _isLoaded;

    internal Scene(string name, int index) : base(name) => Index = index;

    public int Index { get; }

    public override bool IsInWorld => _isLoaded;

    internal void Open()
    {
        _isLoaded = true;
        RefreshActive();
    }
}

/// <summary>A scene on its way in. While its activation is held, progress stops at 0.9.</summary>
public sealed class SceneLoading
{
    public float Progress { get; internal set; }

    public bool AllowActivation { get; set; } = true;

    public Task<Scene> Done { get; internal set; } = null!;
}

/// <summary>The scenes of the running world.</summary>
public sealed class SceneList
{
    private static readonly Lazy<IReadOnlyList<KnownScene>> Known = new(() =>
        OwnAssemblies.MethodsWith<SceneAttribute>()
            .Select(found => new KnownScene(found.Attribute, found.Method))
            .OrderBy(found => found.Scene.Index)
            .ToList());

    private readonly List<Scene> _loaded = [];

    public SceneList()
    {
        Persistent = OpenEmpty("Persistent", -1);
        Active = OpenEmpty("Empty", -1);
    }

    /// <summary>The names of all scenes that can be loaded.</summary>
    public static IEnumerable<string> Names => Known.Value.Select(known => known.Scene.Name);

    /// <summary>Raised after a scene has come alive.</summary>
    public event Action<Scene>? SceneLoaded;

    /// <summary>Holds what survives every change of scenes.</summary>
    public Scene Persistent { get; }

    /// <summary>Where new roots go.</summary>
    public Scene Active { get; private set; }

    public IReadOnlyList<Scene> Loaded => _loaded;

    public void KeepAcrossScenes(SceneObject root) => root.SetParent(Persistent);

    /// <summary>Loads a scene; unless it is <paramref name="additive"/>, it replaces all others.</summary>
    public SceneLoading Load(int index, bool additive = false, CancellationToken token = default) =>
        Load(Known.Value.FirstOrDefault(known => known.Scene.Index == index), index.ToString(), additive, token);

    public SceneLoading Load(string name, bool additive = false, CancellationToken token = default) =>
        Load(Known.Value.FirstOrDefault(known => known.Scene.Name == name), name, additive, token);

    /// <summary>The same for a scene whose method is at hand: it needs no look through all assemblies.</summary>
    public SceneLoading Load(Func<SceneObject> build) =>
        Load(build.Method.GetCustomAttribute<SceneAttribute>() is { } scene ? new(scene, build.Method) : null, build.Method.Name, additive: false, default);

    internal void Clear()
    {
        foreach (var scene in _loaded.ToList())
            scene.DestroyNow();
        _loaded.Clear();
    }

    private SceneLoading Load(KnownScene? known, string asked, bool additive, CancellationToken token)
    {
        var loading = new SceneLoading();
        loading.Done = known != null
            ? Run(loading, known.Scene, known.Build, additive, token)
            : Task.FromException<Scene>(new ArgumentException($"No scene '{asked}'"));
        return loading;
    }

    private async Task<Scene> Run(SceneLoading loading, SceneAttribute known, MethodInfo build, bool additive, CancellationToken token)
    {
        await Wait.NextFrame(token);
        var content = (SceneObject)build.Invoke(null, null)!;
        loading.Progress = 0.9f;
        await Wait.Until(() => loading.AllowActivation, token);

        var scene = new Scene(known.Name, known.Index);
        scene.Add(content);
        if (!additive)
        {
            foreach (var former in _loaded.Where(former => former != Persistent).ToList())
            {
                _loaded.Remove(former);
                former.DestroyNow();
            }
        }

        _loaded.Add(scene);
        Active = scene;
        scene.Open();
        loading.Progress = 1f;
        SceneLoaded?.Invoke(scene);
        return scene;
    }

    private Scene OpenEmpty(string name, int index)
    {
        var scene = new Scene(name, index);
        _loaded.Add(scene);
        scene.Open();
        return scene;
    }

    // No tuple: to sort a list of those has to be compiled anew at each start.
    private sealed record KnownScene(SceneAttribute Scene, MethodInfo Build);
}

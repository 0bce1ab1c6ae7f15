using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;

namespace Oravine.Engine.Scenes;

/// <summary>Marks a static method that builds an object tree, under the key by which it is asked for.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TemplateAttribute(string key) : MarkAttribute
{
    public string Key => key;
}

/// <summary>All object trees that can be made by their key.</summary>
public static class Templates
{
    private static readonly Lazy<Dictionary<string, Func<SceneObject>>> Known = new(Scan);

    public static IEnumerable<string> Keys => Known.Value.Keys.Order(StringComparer.Ordinal);

    /// <summary>Finds the templates on a worker thread, so that the first one to be built does not wait for that.</summary>
    public static Task Prepare() => Known.IsValueCreated ? Task.CompletedTask : Task.Run(() => Known.Value);

    public static bool Has(string key) => Known.Value.ContainsKey(key);

    /// <summary>Builds a new tree that is not in the world yet.</summary>
    public static SceneObject Create(string key)
    {
        if (Known.Value.TryGetValue(key, out var build))
            return build();

        Log.Error($"No template '{key}'");
        return MakeStandIn(key);
    }

    /// <summary>Adds or replaces a template at run time.</summary>
    public static void Register(string key, Func<SceneObject> build) => Known.Value[key] = build;

    /// <summary>A pink plate with the template's name, so that a missing one is seen.</summary>
    private static Plate MakeStandIn(string key) => new(new(Palette.Pink) { Radius = 40 }, key)
    {
        Size = new(600, 200),
        Content = [new Label(key) { Inset = new(30), Style = new() { Size = 60, AutoSize = true }, RichText = false }],
    };

    private static Dictionary<string, Func<SceneObject>> Scan()
    {
        var known = new Dictionary<string, Func<SceneObject>>();
        foreach (var (method, attribute) in OwnAssemblies.MethodsWith<TemplateAttribute>())
        {
            if (!known.TryAdd(attribute.Key, method.CreateDelegate<Func<SceneObject>>()))
                Log.Error($"Two templates are called '{attribute.Key}'");
        }

        return known;
    }
}

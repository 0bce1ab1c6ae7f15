using System.Reflection;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>Marks a component's method that clips may call.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClipEventAttribute : Attribute;

internal static class ClipEvents
{
    private static readonly Dictionary<(Type, string), MethodInfo?> Known = [];

    public static void Call(SceneObject root, string method)
    {
        var isHeard = false;
        foreach (var component in root.Components.ToArray())
        {
            if (Find(component.GetType(), method) is not { } listener)
                continue;
            isHeard = true;
            Stage.Guard(component, target => listener.CreateDelegate<Action>(target)());
        }

        if (!isHeard)
            Log.Warning($"No component of '{root.Name}' hears the clip event '{method}'");
    }

    private static MethodInfo? Find(Type type, string method)
    {
        if (Known.TryGetValue((type, method), out var known))
            return known;

        MethodInfo? found = null;
        for (var place = type; place != null && found == null; place = place.BaseType)
        {
            found = place.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(candidate => candidate.Name == method && candidate.GetCustomAttribute<ClipEventAttribute>() != null);
        }

        return Known[(type, method)] = found;
    }
}

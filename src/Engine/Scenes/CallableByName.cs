using System.Reflection;

namespace Oravine.Engine.Scenes;

/// <summary>Opens a component's method to those who only know its name: clips, scenarios and other data. Without it, data reach nothing.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CallableByNameAttribute : Attribute
{
    private static readonly Dictionary<(Type, string), MethodInfo?> Known = [];

    /// <summary>The open method of that name which the class itself declares, or none.</summary>
    public static MethodInfo? Find(Type component, string name)
    {
        if (Known.TryGetValue((component, name), out var known))
            return known;

        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return Known[(component, name)] = component.GetMethods(own)
            .FirstOrDefault(method => method.Name == name && method.GetCustomAttribute<CallableByNameAttribute>() != null);
    }
}

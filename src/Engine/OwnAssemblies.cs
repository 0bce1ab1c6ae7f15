using System.Reflection;

namespace Oravine.Engine;

/// <summary>
/// The program's own assemblies, all loaded. The runtime lists only what was touched already, and scans for
/// templates, scenes and installers would silently miss the rest.
/// </summary>
public static class OwnAssemblies
{
    private static readonly Lazy<IReadOnlyList<Assembly>> Loaded = new(Load);

    public static IReadOnlyList<Assembly> All => Loaded.Value;

    /// <summary>Every static method that carries the attribute, with the attribute.</summary>
    public static IReadOnlyList<(MethodInfo Method, T Attribute)> MethodsWith<T>() where T : Attribute => Found<T>.Methods;

    private static IReadOnlyList<Assembly> Load() =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Oravine*.dll")
            .Order(StringComparer.Ordinal)
            .Select(file => Assembly.Load(AssemblyName.GetAssemblyName(file)))
            .ToList();

    // Looked for once: the game asks again at every restart.
    private static class Found<T> where T : Attribute
    {
        public static readonly IReadOnlyList<(MethodInfo Method, T Attribute)> Methods = (
            from type in All.SelectMany(assembly => assembly.GetTypes())
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            let attribute = method.GetCustomAttribute<T>()
            where attribute != null
            select (method, attribute)).ToList();
    }
}

using System.Reflection;
using Oravine.Engine.Time;

namespace Oravine.Engine;

/// <summary>
/// The program's own assemblies, all loaded. The runtime lists only what was touched already, and scans for
/// templates, scenes and installers would silently miss the rest.
/// </summary>
public static class OwnAssemblies
{
    private static readonly Lazy<IReadOnlyList<Assembly>> Loaded = new(Load);

    private static readonly Lazy<IReadOnlyList<(MethodInfo Method, object[] Marks)>> Marked = new(FindMarked);

    public static IReadOnlyList<Assembly> All => Loaded.Value;

    /// <summary>Looks through them on a worker thread, which takes longer than a frame.</summary>
    public static void Prepare() => Task.Run(static () => Marked.Value).Forget();

    /// <summary>Every static method that carries the attribute, with the attribute.</summary>
    public static IEnumerable<(MethodInfo Method, T Attribute)> MethodsWith<T>() where T : MarkAttribute =>
        from marked in Marked.Value
        from attribute in marked.Marks.OfType<T>()
        select (marked.Method, attribute);

    private static IReadOnlyList<(MethodInfo, object[])> FindMarked() =>
    [
        .. from type in All.SelectMany(assembly => assembly.GetTypes())
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where method.IsDefined(typeof(MarkAttribute), inherit: false)
           select (method, method.GetCustomAttributes(typeof(MarkAttribute), inherit: false)),
    ];

    private static IReadOnlyList<Assembly> Load() =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Oravine*.dll")
            .Order(StringComparer.Ordinal)
            .Select(file => Assembly.Load(AssemblyName.GetAssemblyName(file)))
            .ToList();
}

using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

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
    public static Task Prepare() => Task.Run(static () => Marked.Value);

    /// <summary>Every static method that carries the attribute, with the attribute.</summary>
    public static IEnumerable<(MethodInfo Method, T Attribute)> MethodsWith<T>() where T : MarkAttribute =>
        from marked in Marked.Value
        from attribute in marked.Marks.OfType<T>()
        select (marked.Method, attribute);

    private static IReadOnlyList<(MethodInfo, object[])> FindMarked() =>
    [
        .. from assembly in All
           from method in MethodsMarkedIn(assembly)
           select (method, method.GetCustomAttributes(typeof(MarkAttribute), inherit: false)),
    ];

    // Reads the assembly's own table of attributes: to ask each method would make, and keep, an object for every one there is.
    private static unsafe List<MethodInfo> MethodsMarkedIn(Assembly assembly)
    {
        var found = new List<MethodInfo>();
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            return found;

        var reader = new MetadataReader(start, length);
        var areMarks = new Dictionary<EntityHandle, bool>();
        foreach (var handle in reader.CustomAttributes)
        {
            var attribute = reader.GetCustomAttribute(handle);
            if (attribute.Parent.Kind != HandleKind.MethodDefinition)
                continue;
            if (!areMarks.TryGetValue(attribute.Constructor, out var isMark))
                areMarks[attribute.Constructor] = isMark = Resolve(attribute.Constructor)?.DeclaringType?.IsAssignableTo(typeof(MarkAttribute)) == true;
            if (isMark && Resolve(attribute.Parent) is MethodInfo { IsStatic: true } method && !found.Contains(method))
                found.Add(method);
        }

        return found;

        MethodBase? Resolve(EntityHandle method) => assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(method));
    }

    private static IReadOnlyList<Assembly> Load() =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Oravine*.dll")
            .Order(StringComparer.Ordinal)
            .Select(file => Assembly.Load(AssemblyName.GetAssemblyName(file)))
            .ToList();
}

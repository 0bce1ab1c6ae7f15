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

    private static readonly Lazy<IReadOnlyList<Type>> AllTypes = new(() => [.. All.SelectMany(assembly => assembly.GetTypes())]);

    private static readonly Lazy<IReadOnlyList<(MemberInfo Member, object[] Marks)>> Marked = new(FindMarked);

    public static IReadOnlyList<Assembly> All => Loaded.Value;

    public static IReadOnlyList<Type> Types => AllTypes.Value;

    /// <summary>Looks through them on a worker thread, which takes longer than a frame.</summary>
    public static Task Prepare() => Task.Run(static () => Marked.Value);

    /// <summary>Every static method that carries the attribute, with the attribute.</summary>
    public static IEnumerable<(MethodInfo Method, T Attribute)> MethodsWith<T>() where T : MarkAttribute =>
        from marked in Marked.Value
        where marked.Member is MethodInfo { IsStatic: true }
        from attribute in marked.Marks.OfType<T>()
        select ((MethodInfo)marked.Member, attribute);

    /// <summary>Every class that carries the attribute.</summary>
    public static IEnumerable<Type> TypesWith<T>() where T : MarkAttribute =>
        Marked.Value.Where(marked => marked.Marks.OfType<T>().Any()).Select(marked => marked.Member).OfType<Type>();

    private static IReadOnlyList<(MemberInfo, object[])> FindMarked() =>
    [
        .. from assembly in All
           from member in MarkedIn(assembly)
           select (member, member.GetCustomAttributes(typeof(MarkAttribute), inherit: false)),
    ];

    // Reads the assembly's own table of attributes: to ask every member would make, and keep, an object for each.
    private static unsafe IEnumerable<MemberInfo> MarkedIn(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            return [];

        var (module, reader) = (assembly.ManifestModule, new MetadataReader(start, length));
        var areMarks = new Dictionary<EntityHandle, bool>();
        var found = new HashSet<EntityHandle>();
        foreach (var handle in reader.CustomAttributes)
        {
            var attribute = reader.GetCustomAttribute(handle);
            if (attribute.Parent.Kind is not (HandleKind.MethodDefinition or HandleKind.TypeDefinition))
                continue;
            if (!areMarks.TryGetValue(attribute.Constructor, out var isMark))
                areMarks[attribute.Constructor] = isMark = Resolve(attribute.Constructor)?.DeclaringType?.IsAssignableTo(typeof(MarkAttribute)) == true;
            if (isMark)
                found.Add(attribute.Parent);
        }

        return found.Select(Resolve).OfType<MemberInfo>();

        MemberInfo? Resolve(EntityHandle member) => module.ResolveMember(MetadataTokens.GetToken(member));
    }

    private static IReadOnlyList<Assembly> Load() =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Oravine*.dll")
            .Order(StringComparer.Ordinal)
            .Select(file => Assembly.Load(AssemblyName.GetAssemblyName(file)))
            .ToList();
}

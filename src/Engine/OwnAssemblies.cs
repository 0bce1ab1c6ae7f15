using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using Oravine.Engine.Injection;

namespace Oravine.Engine;

/// <summary>
/// The program's own assemblies, all loaded. The runtime lists only what was touched already, and scans for
/// templates, scenes and installers would silently miss the rest.
/// </summary>
public static class OwnAssemblies
{
    private static readonly Lazy<IReadOnlyList<Assembly>> Loaded = new(Load);

    private static readonly Lazy<HashSet<(Module, int)>> Injected = new(() => [.. All.SelectMany(InjectedIn)]);

    private static readonly Lazy<ILookup<string, Heir>> Heirs = new(() => All.SelectMany(HeirsIn).Index().Select(heir => heir.Item with { Place = heir.Index }).ToLookup(heir => heir.Parent));

    private static readonly Lazy<IReadOnlyList<(MemberInfo Member, object[] Marks)>> Marked = new(FindMarked);

    public static IReadOnlyList<Assembly> All => Loaded.Value;

    /// <summary>Looks through them on a worker thread, which takes longer than a frame.</summary>
    public static Task Prepare() => Task.Run(static () => (Marked.Value, Injected.Value));

    /// <summary>Every static method that carries the attribute, with the attribute.</summary>
    public static IEnumerable<(MethodInfo Method, T Attribute)> MethodsWith<T>() where T : MarkAttribute =>
        from marked in Marked.Value
        where marked.Member is MethodInfo { IsStatic: true }
        from attribute in marked.Marks.OfType<T>()
        select ((MethodInfo)marked.Member, attribute);

    /// <summary>Every class that carries the attribute.</summary>
    public static IEnumerable<Type> TypesWith<T>() where T : MarkAttribute =>
        Marked.Value.Where(marked => marked.Marks.OfType<T>().Any()).Select(marked => marked.Member).OfType<Type>();

    /// <summary>
    /// Every type that derives from this one of the program's own or implements it, also through others. Only these are loaded:
    /// the program has so many types that to load them all would take half a second of each start.
    /// </summary>
    public static IEnumerable<Type> TypesBelow(Type ancestor)
    {
        var found = new Dictionary<string, Heir>();
        var parents = new Queue<string>([NameOf(ancestor)]);
        while (parents.TryDequeue(out var parent))
        {
            foreach (var heir in Heirs.Value[parent])
            {
                if (found.TryAdd(heir.Name, heir))
                    parents.Enqueue(heir.Name);
            }
        }

        return found.Values.OrderBy(heir => heir.Place).Select(heir => heir.Module.ResolveType(heir.Token));

        static string NameOf(Type type) => (type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!;
    }

    /// <summary>
    /// Whether a class may declare a method with <see cref="InjectAttribute"/>. To look at the methods of each class that is
    /// built would make, and keep, fifty thousand objects.
    /// </summary>
    internal static bool MayBeInjected(Type type) => !All.Contains(type.Assembly) || Injected.Value.Contains((type.Module, type.MetadataToken));

    private static IReadOnlyList<(MemberInfo, object[])> FindMarked() =>
    [
        .. from assembly in All
           from member in MarkedIn(assembly)
           select (member, member.GetCustomAttributes(typeof(MarkAttribute), inherit: false)),
    ];

    private static IEnumerable<MemberInfo> MarkedIn(Assembly assembly) =>
        MembersWith<MarkAttribute>(assembly).Members.Select(member => assembly.ManifestModule.ResolveMember(MetadataTokens.GetToken(member))).OfType<MemberInfo>();

    private static IEnumerable<(Module, int)> InjectedIn(Assembly assembly)
    {
        var (reader, members) = MembersWith<InjectAttribute>(assembly);
        return members.Where(member => member.Kind == HandleKind.MethodDefinition)
            .Select(method => (assembly.ManifestModule, MetadataTokens.GetToken(reader!.GetMethodDefinition((MethodDefinitionHandle)method).GetDeclaringType())));
    }

    // Reads the assembly's own table of attributes: to ask every member would make, and keep, an object for each.
    private static unsafe (MetadataReader? Reader, HashSet<EntityHandle> Members) MembersWith<T>(Assembly assembly) where T : Attribute
    {
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            return (null, []);

        var (module, reader) = (assembly.ManifestModule, new MetadataReader(start, length));
        var areMeant = new Dictionary<EntityHandle, bool>();
        var found = new HashSet<EntityHandle>();
        foreach (var handle in reader.CustomAttributes)
        {
            var attribute = reader.GetCustomAttribute(handle);
            if (attribute.Parent.Kind is not (HandleKind.MethodDefinition or HandleKind.TypeDefinition))
                continue;
            if (!areMeant.TryGetValue(attribute.Constructor, out var isMeant))
            {
                var type = module.ResolveMember(MetadataTokens.GetToken(attribute.Constructor))?.DeclaringType;
                areMeant[attribute.Constructor] = isMeant = type?.IsAssignableTo(typeof(T)) == true;
            }

            if (isMeant)
                found.Add(attribute.Parent);
        }

        return (reader, found);
    }

    private static unsafe IEnumerable<Heir> HeirsIn(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out var start, out var length))
            return [];

        var (module, reader) = (assembly.ManifestModule, new MetadataReader(start, length));
        var heirs = new List<Heir>();
        foreach (var handle in reader.TypeDefinitions)
        {
            var type = reader.GetTypeDefinition(handle);
            var name = NameOf(handle);
            if (!type.BaseType.IsNil)
                Add(type.BaseType);
            foreach (var role in type.GetInterfaceImplementations())
                Add(reader.GetInterfaceImplementation(role).Interface);

            void Add(EntityHandle parent) => heirs.Add(new(NameOf(parent), name, module, MetadataTokens.GetToken(handle)));
        }

        return heirs;

        string NameOf(EntityHandle handle)
        {
            switch (handle.Kind)
            {
                case HandleKind.TypeDefinition:
                    var own = reader.GetTypeDefinition((TypeDefinitionHandle)handle);
                    return Join(own.GetDeclaringType(), own.Namespace, own.Name);
                case HandleKind.TypeReference:
                    var other = reader.GetTypeReference((TypeReferenceHandle)handle);
                    return Join(other.ResolutionScope.Kind == HandleKind.TypeReference ? other.ResolutionScope : default, other.Namespace, other.Name);
                default:
                    // A generic type with its arguments: what kind of type it is stands before the type itself.
                    var parts = reader.GetBlobReader(reader.GetTypeSpecification((TypeSpecificationHandle)handle).Signature);
                    return parts.ReadSignatureTypeCode() == SignatureTypeCode.GenericTypeInstance && parts.ReadCompressedInteger() > 0 ? NameOf(parts.ReadTypeHandle()) : "";
            }
        }

        string Join(EntityHandle around, StringHandle space, StringHandle name) =>
            !around.IsNil ? $"{NameOf(around)}+{reader.GetString(name)}" : space.IsNil ? reader.GetString(name) : $"{reader.GetString(space)}.{reader.GetString(name)}";
    }

    private static IReadOnlyList<Assembly> Load() =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Oravine*.dll")
            .Order(StringComparer.Ordinal)
            .Select(file => Assembly.Load(AssemblyName.GetAssemblyName(file)))
            .ToList();

    /// <summary>A type and one that it derives from or implements, by their full names.</summary>
    private readonly record struct Heir(string Parent, string Name, Module Module, int Token, int Place = 0);
}

using System.Reflection;

namespace Oravine.Game.Base.Foundation;

/// <summary>Finds classes in the program's own code, in the order of their full names.</summary>
public static class ReflectionUtility
{
    public static IEnumerable<Type> GetImplementingTypes(
        Type baseType, bool includeBaseType = false, bool includeInterfaces = false, bool includeAbstractTypes = false) =>
        InOrder(Allowed(includeBaseType ? OwnAssemblies.TypesBelow(baseType).Append(baseType) : OwnAssemblies.TypesBelow(baseType), includeInterfaces, includeAbstractTypes)
            .Where(type => InheritsOrImplements(type, baseType)));

    public static IEnumerable<Type> GetTypesWithAttribute<T>(bool includeInterfaces = false, bool includeAbstractTypes = false)
        where T : MarkAttribute =>
        Allowed(Marked<T>.Types, includeInterfaces, includeAbstractTypes);

    /// <summary>Whether the type fits the base; an open generic class is looked for among the base classes.</summary>
    public static bool InheritsOrImplements(Type checkedType, Type baseType)
    {
        if (!baseType.IsGenericType)
            return baseType.IsAssignableFrom(checkedType);

        for (var type = checkedType; type != null; type = type.BaseType)
        {
            if (type.IsGenericType && type.GetGenericTypeDefinition() == baseType)
                return true;
        }

        return false;
    }

    // An interface counts as abstract, too.
    private static IEnumerable<Type> Allowed(IEnumerable<Type> types, bool includeInterfaces, bool includeAbstractTypes) =>
        types.Where(type => (includeInterfaces || !type.IsInterface) && (includeAbstractTypes || !type.IsAbstract));

    // Only of those that were found: thousands of types would have to spell their names.
    private static IEnumerable<Type> InOrder(IEnumerable<Type> types) => types
        .Where(type => type.FullName != null)
        .DistinctBy(type => type.FullName)
        .OrderBy(Place, StringComparer.Ordinal);

    // Bindings are found and services started in this order. LiveOps lay among the events once, and its installers keep their turn there.
    private static string Place(Type type) => type.FullName!.Replace("Oravine.Game.LiveOps.", "Oravine.Game.Events.LiveOps.", StringComparison.Ordinal);

    // Looked for once: the game asks again at every restart.
    private static class Marked<T> where T : MarkAttribute
    {
        public static readonly Type[] Types = InOrder(OwnAssemblies.TypesWith<T>()).ToArray();
    }
}

namespace Oravine.Game.Base.Foundation;

/// <summary>Finds classes in the program's own code, in the order in which their bindings are found and their services start.</summary>
/// <remarks>
/// It is that of their full names, with one exception: LiveOps, the frame on which the events stand, has its turn in the middle of them
/// and not behind the interface.
/// </remarks>
public static class ReflectionUtility
{
    private const string Frame = "Oravine.Game.LiveOps.";
    private const string FirstEventsAfterFrame = "Oravine.Game.Events.LockedBadges.";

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
        .OrderBy(static type => type.FullName!.StartsWith(Frame, StringComparison.Ordinal) ? FirstEventsAfterFrame : type.FullName, StringComparer.Ordinal)
        .ThenBy(static type => type.FullName, StringComparer.Ordinal);

    // Looked for once: the game asks again at every restart.
    private static class Marked<T> where T : MarkAttribute
    {
        public static readonly Type[] Types = InOrder(OwnAssemblies.TypesWith<T>()).ToArray();
    }
}

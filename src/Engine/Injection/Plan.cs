using System.Collections.Concurrent;
using System.Reflection;

namespace Oravine.Engine.Injection;

/// <summary>How a class is constructed and injected, read from it once.</summary>
internal sealed class Plan
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Plan> Plans = new();

    private readonly Type _type;
    private (ConstructorInvoker Invoker, Need[] Needs)? _constructor;

    private Plan(Type type)
    {
        _type = type;
        Methods = FindMethods(type).Select(method => (MethodInvoker.Create(method), Needs(method))).ToArray();
    }

    public (MethodInvoker Invoker, Need[] Needs)[] Methods { get; }

    public (ConstructorInvoker Invoker, Need[] Needs) Constructor => _constructor ??= FindConstructor();

    public static Plan Of(Type type) => Plans.GetOrAdd(type, static type => new Plan(type));

    private (ConstructorInvoker, Need[]) FindConstructor()
    {
        if (_type.IsAbstract || _type.ContainsGenericParameters)
            throw new InjectionException($"{Names.Of(_type)} is no class that can be constructed");

        var all = _type.GetConstructors(Declared);
        var candidates = all.Where(c => c.IsDefined(typeof(InjectAttribute))).ToArray();
        if (candidates.Length == 0)
            candidates = all.Where(c => c.IsPublic).ToArray();
        if (candidates.Length == 0)
            candidates = all;
        if (candidates.Length != 1)
            throw new InjectionException($"{Names.Of(_type)} has {candidates.Length} constructors to choose from; mark one with [Inject]");

        return (ConstructorInvoker.Create(candidates[0]), Needs(candidates[0]));
    }

    // Base classes first. An override runs through the method it overrides, so it is taken once.
    private static IEnumerable<MethodInfo> FindMethods(Type type)
    {
        var chain = new Stack<Type>();
        for (var current = type; current != null && current != typeof(object); current = current.BaseType)
            chain.Push(current);

        return chain
            .Where(OwnAssemblies.MayBeInjected)
            .SelectMany(level => level.GetMethods(Declared))
            .Where(method => method.IsDefined(typeof(InjectAttribute), inherit: false))
            .DistinctBy(method => method.GetBaseDefinition());
    }

    private static Need[] Needs(MethodBase method) => method.GetParameters()
        .Select(p => new Need(p.ParameterType, p.HasDefaultValue, p.HasDefaultValue ? p.DefaultValue : null))
        .ToArray();
}

/// <summary>One parameter to be filled; an optional one keeps its default when nothing answers.</summary>
internal readonly record struct Need(Type Contract, bool IsOptional, object? Default);

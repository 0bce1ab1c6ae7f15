using System.Collections.Concurrent;
using System.Reflection;

namespace Oravine.Engine.Injection;

/// <summary>The forms in which a contract may be asked for: all of it (array, list), later (Lazy) or at will (Func).</summary>
internal static class Shapes
{
    private delegate object Build(Container container, Type? requester);

    private static readonly ConcurrentDictionary<Type, Build?> Builders = new();

    public static object? TryBuild(Container container, Type contract, Type? requester) =>
        Builders.GetOrAdd(contract, FindBuilder)?.Invoke(container, requester);

    private static Build? FindBuilder(Type contract)
    {
        if (contract.IsArray)
            return Make(nameof(Array), contract.GetElementType()!);
        if (!contract.IsGenericType)
            return null;

        var shape = contract.GetGenericTypeDefinition();
        var element = contract.GetGenericArguments()[0];
        if (shape == typeof(IReadOnlyList<>) || shape == typeof(IEnumerable<>) || shape == typeof(IReadOnlyCollection<>))
            return Make(nameof(Array), element);
        if (shape == typeof(List<>) || shape == typeof(IList<>))
            return Make(nameof(List), element);
        if (shape == typeof(Lazy<>))
            return Make(nameof(Lazy), element);
        return shape == typeof(Func<>) ? Make(nameof(Func), element) : null;
    }

    private static Build? Make(string shape, Type element) => element.IsValueType
        ? null
        : typeof(Shapes).GetMethod(shape, BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(element).CreateDelegate<Build>();

    private static object Array<T>(Container container, Type? requester) =>
        System.Array.ConvertAll(container.All(typeof(T), requester), binding => (T)binding.Get());

    private static object List<T>(Container container, Type? requester) =>
        new List<T>((T[])Array<T>(container, requester));

    private static object Lazy<T>(Container container, Type? requester) =>
        new Lazy<T>(() => Get<T>(container, requester), isThreadSafe: false);

    private static object Func<T>(Container container, Type? requester) =>
        new Func<T>(() => Get<T>(container, requester));

    private static T Get<T>(Container container, Type? requester) =>
        (T)(container.Find(typeof(T), requester) ?? throw container.Failure($"Nothing answers {Names.Of(typeof(T))}"));
}

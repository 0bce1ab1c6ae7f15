using System.Collections;

namespace Oravine.Backend.Hosting;

/// <summary>Marks a class of which each backend has one. A scan finds it; others get it by constructor, as itself or by its interfaces.</summary>
internal interface IService;

/// <summary>All services of one kind, made when first enumerated, so that they may in turn depend on the service that calls them.</summary>
internal sealed class All<T>(IServiceProvider services) : IEnumerable<T> where T : IService
{
    private readonly Lazy<IEnumerable<T>> _found = new(services.GetServices<T>);

    public IEnumerator<T> GetEnumerator() => _found.Value.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Finds the services, in the order of their names.</summary>
internal static class ServiceScan
{
    private static readonly Type[] Found = typeof(IService).Assembly.GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IService)))
        .OrderBy(type => type.FullName, StringComparer.Ordinal)
        .ToArray();

    public static IServiceCollection AddScanned(this IServiceCollection services, IEnumerable<Type> others)
    {
        foreach (var type in Found.Concat(others))
        {
            services.AddSingleton(type);
            foreach (var role in type.GetInterfaces().Where(role => role.GetInterfaces().Contains(typeof(IService))))
                services.AddSingleton(role, provider => provider.GetRequiredService(type));
        }

        return services.AddSingleton(typeof(All<>));
    }
}

namespace Oravine.Game.Base.Foundation;

/// <summary>
/// Services for code that nobody injects: those that the start has registered, else those of the root container.
/// Main thread only.
/// </summary>
public static class ServiceLocator
{
    private static readonly Dictionary<Type, object?> Services = [];

    /// <summary>Registers a service under exactly this type; the first one stays.</summary>
    public static void Add<T>(T service) where T : class => Services.TryAdd(typeof(T), service);

    public static T? Get<T>() where T : class
    {
        if (Services.TryGetValue(typeof(T), out var service))
            return (T?)service;

        try
        {
            return QiroApplication.RootContext?.TryResolve<T>();
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
    }

    public static void Clear() => Services.Clear();
}

/*
 * Routes each call to a context by its name and keeps contexts of different item types in one
 * dictionary, so Get and Return check the type before they pass a call on. Contexts registered
 * before InitializeAsync wait for it, while later ones are initialised by Register itself.
 * DeinitializeAsync takes down the contexts and forgets them; an object returned after that is
 * destroyed without an error.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Kits.Pools;

/// <summary>The pool contexts by their names.</summary>
public sealed class ObjectPoolImpl : IObjectPool, IService
{
    internal const string LogTag = "client-pool";

    private readonly ILogger _logger;
    private readonly Container _container;
    private readonly Dictionary<string, ObjectPoolContext> _pools = [];
    private bool _initialized;
    /// <summary>
    /// Stays true once set, and only silences the error for a missing context in Return.
    /// </summary>
    private bool _poolDeInitialized;

    public ObjectPoolImpl(ILogger logger, IReadOnlyList<ObjectPoolContextConfiguration> configurations, Container container)
    {
        (_logger, _container) = (logger, container);
        // _initialized is still false here, so these contexts get their queues and first copies
        // only in InitializeAsync.
        foreach (var configuration in configurations)
            Register(configuration);
    }

    public Task InitializeAsync()
    {
        foreach (var pool in _pools.Values)
            pool.Initialize();
        _initialized = true;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        foreach (var pool in _pools.Values)
            pool.DeInitialize();
        _pools.Clear();
        (_initialized, _poolDeInitialized) = (false, true);
        return Task.CompletedTask;
    }

    public ObjectPoolContext<T> Register<T>(ObjectPoolConfiguration<T> configuration) where T : class
    {
        // For the same id and item type the first context wins and the new configuration is
        // ignored.
        if (_pools.GetValueOrDefault(configuration.Id) is ObjectPoolContext<T> known)
            return known;

        var context = new ObjectPoolContext<T>(_logger, configuration, _container);
        _pools[configuration.Id] = context;
        if (_initialized)
            context.Initialize();
        return context;
    }

    public T? Get<T>(string context, string id) where T : class
    {
        var found = _pools.GetValueOrDefault(context);
        // The type has to match exactly: a context registered for SceneObject does not serve a Get
        // for a component type.
        if (found is ObjectPoolContext<T> pool)
            return pool.Get(id);

        var reason = found == null ? "the context doesn't exist" : "the context is not of the correct type";
        _logger.Error($"Tried to pool {id} from context: {context} but {reason}. user experience depends on the feature.", LogTag);
        return null;
    }

    public void Return<T>(string context, T instance) where T : class
    {
        // Catches null, an object that is destroyed already, and anything that is neither a scene
        // object nor a component.
        if (Pooled.ObjectOf(instance) is not { IsDestroyed: false } sceneObject)
        {
            _logger.Error($"Tried to return a null obj to the pool: {context}, no affect on user-experience but needs to be checked.", LogTag);
            return;
        }

        // Only the matching context returns from here; the other ways out lead to the Destroy
        // below, so an object without a pool does not linger. After deinitialisation a missing
        // context matches no case and gets there unlogged.
        switch (_pools.GetValueOrDefault(context))
        {
            case ObjectPoolContext<T> pool:
                pool.Return(instance);
                return;
            case not null:
                _logger.Error("Tried to return obj to the pool, but the context is not of the correct type. user experience depends on the feature.", LogTag);
                break;
            case null when !_poolDeInitialized:
                _logger.Error($"Tried to return obj {sceneObject.Name} to the pool: {context}, but it doesn't exist in any pool. no affect on user-experience but needs to be checked.", LogTag);
                break;
        }

        sceneObject.Destroy();
    }

    public void Warmup(string context) => Find(context, "warmup")?.Warmup();

    public void Cooldown(string context) => Find(context, "cooldown")?.Cooldown();

    /// <summary>
    /// An unknown name is ignored without a log entry, unlike in Warmup and Cooldown.
    /// </summary>
    public void Remove(string context)
    {
        if (_pools.Remove(context, out var pool))
            pool.DeInitialize();
    }

    private ObjectPoolContext? Find(string context, string purpose)
    {
        if (_pools.TryGetValue(context, out var pool))
            return pool;
        _logger.Error($"Tried to {purpose} {context} but the context doesn't exist. user experience should not be affected", LogTag);
        return null;
    }
}

/// <summary>
/// Gives null for null and for any type other than the two, which Return in ObjectPoolImpl relies
/// on.
/// </summary>
internal static class Pooled
{
    /// <summary>The scene object that a pooled thing is, or that carries it.</summary>
    public static SceneObject? ObjectOf(object? pooled) => pooled as SceneObject ?? (pooled as Component)?.Owner;
}

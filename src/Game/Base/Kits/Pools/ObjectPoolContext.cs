/*
 * Creates, lends and takes back copies of the configured templates, with one queue of waiting
 * copies per element key. Warmup opens the queues and may fill them, Get takes from a queue or
 * builds a copy when it is empty, and Return finds the queue through the id recorded at creation.
 * Cooldown empties the queues but keeps them, so Get still works on a cold context while Return
 * destroys instead of queueing. Get fails for an id until Warmup or AddPoolElement has made its
 * queue.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Kits.Pools;

/// <summary>One named pool.</summary>
public abstract class ObjectPoolContext
{
    public abstract void Initialize();

    public abstract void DeInitialize();

    public abstract void Warmup();

    public abstract void Cooldown();
}

/// <summary>Keeps copies of its templates below an object of its own: a warm pool what comes back, a cold one nothing.</summary>
public sealed class ObjectPoolContext<T>(ILogger logger, ObjectPoolConfiguration<T> config, Container container) : ObjectPoolContext
    where T : class
{
    /// <summary>
    /// Holds a copy from its creation until Destroy, also while it is out, so that Return can
    /// recognise it and find its queue.
    /// </summary>
    private readonly Dictionary<T, string> _objectToId = [];
    /// <summary>
    /// Mirrors the contents of the queues for a quick test in Return; Enqueue, Get and Destroy have
    /// to keep both in step.
    /// </summary>
    private readonly HashSet<T> _waiting = [];
    private readonly Dictionary<string, Queue<T>> _pool = [];
    /// <summary>
    /// Built once from the configuration, so elements put in its list later go unseen; two elements
    /// with the same Key make ToDictionary throw.
    /// </summary>
    private Dictionary<string, ObjectPoolElement<T>>? _poolElementMap;
    private SceneObject? _poolTransform;
    private bool _isWarm;

    // Made when first needed: a feature may add to its context before the service starts.
    private Dictionary<string, ObjectPoolElement<T>> Elements => _poolElementMap ??= config.PoolElements.ToDictionary(element => element.Key);

    private SceneObject Root
    {
        get
        {
            // A holder that is gone is replaced by a new one, so copies made after DeInitialize
            // still find a parent.
            if (_poolTransform.Exists())
                return _poolTransform;
            _poolTransform = new SceneObject($"PoolContext_{config.Id}");
            Stage.Scenes.KeepAcrossScenes(_poolTransform);
            return _poolTransform;
        }
    }

    public override void Initialize() => Warmup();

    public override void DeInitialize()
    {
        _poolTransform?.Destroy();
        _poolTransform = null;
        // Also turns the context cold, so copies that are still out are destroyed if they come
        // back here.
        Cooldown();
    }

    public override void Warmup()
    {
        if (_isWarm)
            return;
        _isWarm = true;
        foreach (var element in Elements.Values)
        {
            // TryAdd keeps a queue that AddPoolElement or an earlier warm phase has left.
            _pool.TryAdd(element.Key, new());
            if (config.PoolIsWarmOnStart)
                Fill(element);
        }
    }

    public override void Cooldown()
    {
        foreach (var queue in _pool.Values)
            DestroyAll(queue);
        _isWarm = false;
    }

    /// <summary>A waiting copy, or a new one when none waits. It stays below the pool until its user moves it.</summary>
    public T? Get(string id)
    {
        if (!_pool.TryGetValue(id, out var queue))
        {
            logger.Error($"Tried to pool {id} but it doesn't exist at all in the pool context. User experience depends on the feature. Context: {config.Id}", ObjectPoolImpl.LogTag);
            return null;
        }

        // With two copies waiting, the third Get without a Return in between lands here and builds
        // another.
        if (!queue.TryDequeue(out var pooled))
        {
            if (!Elements.TryGetValue(id, out var element))
            {
                logger.Error(
                    $"Tried to pool {id} but there was no item available in pool, in that case we tried to create a new instance but couldn't find the prefab in the config. "
                        + $"User experience depends on the feature. Context: {config.Id}",
                    ObjectPoolImpl.LogTag);
                return null;
            }

            logger.Info($"Tried to pool {id} but it didn't have any objects available in pool, allocated a new one.", ObjectPoolImpl.LogTag);
            pooled = Create(element);
        }

        _waiting.Remove(pooled);
        // Set both ways: with ActivateOnGet false the user receives the copy switched off, even
        // one that was just built.
        ObjectOf(pooled).Active = config.ActivateOnGet;
        return pooled;
    }

    public void Return(T pooled)
    {
        var sceneObject = ObjectOf(pooled);
        if (!_objectToId.TryGetValue(pooled, out var id))
        {
            logger.Error($"Tried to return {sceneObject.Name} to pool but no matching id found", ObjectPoolImpl.LogTag);
            return;
        }

        // A copy that was out while RemovePoolType dropped its kind still has an id but no queue.
        if (!_pool.TryGetValue(id, out var queue))
        {
            logger.Error($"Tried to return {id} to pool but it doesn't belong to the pool to begin with", ObjectPoolImpl.LogTag);
            return;
        }

        // Queued twice, it would later be handed to two users at once.
        if (_waiting.Contains(pooled))
        {
            logger.Warning($"Tried to return {sceneObject.Name} to pool but it is there already", ObjectPoolImpl.LogTag);
            return;
        }

        if (!_isWarm)
        {
            Destroy(pooled);
            return;
        }

        sceneObject.Active = false;
        sceneObject.SetParent(Root, config.WorldPositionStays);
        Enqueue(queue, pooled);
    }

    public void AddPoolElement(ObjectPoolElement<T> element)
    {
        if (_pool.ContainsKey(element.Key))
        {
            Log.Warning($"element already exists in pool id {element.Key}", ObjectPoolImpl.LogTag);
            return;
        }

        if (!Elements.TryAdd(element.Key, element))
        {
            Log.Warning($"element already exists in poolElementMap id {element.Key}", ObjectPoolImpl.LogTag);
            return;
        }

        _pool[element.Key] = new();
        // A warm context fills at once, whatever PoolIsWarmOnStart says; a cold one leaves it to
        // Warmup, which does ask.
        if (_isWarm)
            Fill(element);
    }

    public void RemovePoolType(string id)
    {
        if (!_pool.Remove(id, out var queue))
        {
            logger.Error("tried to remove object that is not in use", ObjectPoolImpl.LogTag);
            return;
        }

        Elements.Remove(id);
        DestroyAll(queue);
    }

    private void Fill(ObjectPoolElement<T> element)
    {
        for (var i = 0; i < element.InitialAmount; i++)
        {
            var copy = Create(element);
            ObjectOf(copy).Active = false;
            Enqueue(_pool[element.Key], copy);
        }
    }

    // The copy comes alive before it is switched off, so that its creation hooks have run when it is first used.
    private T Create(ObjectPoolElement<T> element)
    {
        var copy = element.Template.Create();
        var sceneObject = ObjectOf(copy);
        // Injection comes before the copy joins Root, so its dependencies are set before anything
        // that joining sets off.
        if (config.UseInjection)
            container.InjectTree(sceneObject);
        Root.Add(sceneObject);
        _objectToId[copy] = element.Key;
        return copy;
    }

    private void Enqueue(Queue<T> queue, T pooled)
    {
        _waiting.Add(pooled);
        queue.Enqueue(pooled);
    }

    private void DestroyAll(Queue<T> queue)
    {
        while (queue.TryDequeue(out var pooled))
            Destroy(pooled);
    }

    private void Destroy(T pooled)
    {
        _waiting.Remove(pooled);
        _objectToId.Remove(pooled);
        ObjectOf(pooled).Destroy();
    }

    /// <summary>
    /// Holds only while T is a scene object or a component; for any other type the result is null
    /// and its first use throws.
    /// </summary>
    private static SceneObject ObjectOf(T pooled) => Pooled.ObjectOf(pooled)!;
}

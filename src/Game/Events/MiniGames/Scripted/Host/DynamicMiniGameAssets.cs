/*
 * Turns template keys into live scene objects for scripts, and takes the spawned ones back.
 * LoadPrefab fills a cache of loaded templates that Prewarm, Spawn and InstantiateCSharp draw on.
 * Prewarm registers the pools, and Spawn takes a copy from a pool when its key has one, otherwise
 * it builds and injects a new one. Release detaches a view and hides it, then waits for its
 * scenarios to end before the copy is pooled or destroyed. Once Dispose has set the shared flag,
 * loads and spawns are cancelled and late returns are destroyed.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Events.MiniGames.Scripted.Views;

namespace Oravine.Game.Events.MiniGames.Scripted.Host;

/// <summary>
/// The templates out of which a script builds its scenes. Each is loaded once; those that are needed in numbers wait in
/// pools. A copy that is given back is used again when all that it still plays has ended.
/// </summary>
public sealed class DynamicMiniGameAssets(DynamicMiniGameHostBridge host, IMiniGameLiveOpAssetController assets, Container instantiator, IObjectPool objectPool) : IDisposable
{
    /// <summary>
    /// Limits the different templates in one Prewarm call, while MaxCopies limits the copies of
    /// each: at most 64 × 256 = 16384 copies per call.
    /// </summary>
    private const int MaxPrewarmed = 64;
    private const int MaxCopies = 256;

    private readonly Dictionary<string, SceneTemplate> _prefabs = [];
    /// <summary>
    /// Loads still under way, so that callers asking for the same key share one task. The entry
    /// goes when the load ends; after a failure nothing is cached, and the next call tries again.
    /// </summary>
    private readonly Dictionary<string, Task<SceneTemplate>> _loadingPrefabs = [];
    /// <summary>
    /// Template key to pool id. A key without an entry is built afresh by Spawn and destroyed on
    /// release.
    /// </summary>
    private readonly Dictionary<string, string> _poolContexts = [];
    /// <summary>
    /// Copies whose release is still waiting for scenarios. It keeps a second Release from
    /// returning the same copy twice.
    /// </summary>
    private readonly HashSet<SceneObject> _releasing = [];
    private bool _disposed;

    /// <summary>Gives the function that builds a copy.</summary>
    public async Task<Func<SceneObject>> LoadPrefab(string key)
    {
        if (_disposed)
            throw new OperationCanceledException();
        if (_prefabs.TryGetValue(key, out var known))
            return known.Create;
        if (_loadingPrefabs.TryGetValue(key, out var loading))
            return (await loading).Create;
        try
        {
            // The task is stored before it is awaited, so a caller that comes during the load
            // finds it above.
            return (await (_loadingPrefabs[key] = LoadPrefabInternal(key))).Create;
        }
        finally
        {
            _loadingPrefabs.Remove(key);
        }
    }

    /// <summary>Makes copies before the game starts.</summary>
    /// <param name="counts">How many of each template.</param>
    public async Task Prewarm(JObject? counts, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        if (counts == null)
            return;
        if (counts.Count > MaxPrewarmed)
            throw new ArgumentException("Too many prewarm assets.");
        foreach (var (key, count) in counts)
        {
            token.ThrowIfCancellationRequested();
            if (count is not { Type: JTokenType.Integer } || (long)count is < 1 or > MaxCopies)
                throw new ArgumentException("Prewarm count must be an integer between 1 and 256.");
            // The token ends this wait, not the load, which goes on and still fills the cache for
            // others.
            var create = await LoadPrefab(key).WaitAsync(token);
            token.ThrowIfCancellationRequested();
            // A throwaway copy is checked before the pool exists, so a faulty template throws here
            // and not in the middle of a game.
            CheckViews(create());
            // A key that has a pool keeps it with its first amount; a later count does not enlarge
            // it.
            if (_poolContexts.ContainsKey(key))
                continue;
            // The event id is part of the pool id, so two events that use the same template key
            // get separate pools.
            var context = $"dynamic_{host.EventId}_{key}";
            objectPool.Register(new ObjectPoolConfiguration<SceneObject>
            {
                Id = context, UseInjection = true, ActivateOnGet = false, PoolIsWarmOnStart = true, WorldPositionStays = false,
                PoolElements = [new() { Id = key, Template = new(key, create), InitialAmount = (int)count }],
            });
            // Noted after registration, so that Spawn does not ask for a pool whose registration
            // has thrown.
            _poolContexts[key] = context;
        }
    }

    /// <summary>Puts a new view below one of its owner's parts; gives its id.</summary>
    public async Task<string> Spawn(DynamicMiniGameBehaviour owner, string? key, string? parent)
    {
        Guard(owner);
        key ??= "";
        // A prefab that the owner itself supplies wins over a loaded one, and its copies bypass
        // the pools even if the key has one.
        var own = owner.GetSpawnPrefab(key);
        var create = own ?? await LoadPrefab(key);
        // The owner may have been detached, or everything disposed, during the load.
        Guard(owner);
        var place = string.IsNullOrEmpty(parent) ? owner.Owner : owner.GetBinding<SceneObject>(parent);
        var context = own == null ? _poolContexts.GetValueOrDefault(key) : null;
        var instance = context == null ? Create(create) : objectPool.Get<SceneObject>(context, key)!;
        place.Add(instance);
        try
        {
            var view = instance.Get<DynamicMiniGameBehaviour>() ??
                       throw new InvalidOperationException($"DynamicMiniGame prefab {key} needs a root DynamicMiniGameBehaviour.");
            (view.IsSpawned, view.PoolKey) = (true, context == null ? null : key);
            // The spawned mark and pool key are set before this, so a failure from here on goes
            // through Release, which detaches what BindTree has already bound.
            instance.Active = true;
            view.BindTree(host);
            // A host that has failed by now must not give out an id; throwing sends the copy back
            // through the catch.
            if (host.HasFailed)
                throw new InvalidOperationException(host.Failure);
            owner.Own(view);
            return view.ViewId;
        }
        catch
        {
            // Without a spawned root view there is nothing to detach, and the copy goes straight
            // back to its pool or is destroyed.
            if (instance.Get<DynamicMiniGameBehaviour>() is { IsSpawned: true } view)
                Release(view);
            else
                GiveBack(instance, context);
            throw;
        }
    }

    /// <summary>Puts a copy without views of its own below its owner; gives the reference under which the script knows it.</summary>
    public async Task<object?> InstantiateCSharp(DynamicMiniGameBehaviour owner, string? key)
    {
        Guard(owner);
        // Taken before the wait, so that the check after it need not ask an owner that may be
        // gone.
        var lifetime = owner.LifetimeToken;
        var create = owner.GetSpawnPrefab(key) ?? await LoadPrefab(key ?? "").WaitAsync(lifetime);
        lifetime.ThrowIfCancellationRequested();
        Guard(owner);
        var instance = Create(create);
        try
        {
            if (instance.GetBelow<DynamicMiniGameBehaviour>(inactive: true) != null)
                throw new ArgumentException("Use view.spawn for prefabs containing script views.");
            // Counted before the copy is attached, so a refusal leaves the owner's tree as it was.
            owner.EnsureCSharpCapacity(instance.GetAllBelow<SceneObject>(inactive: true).Count);
            owner.Owner.Add(instance);
            return owner.OwnCSharpPrefab(instance);
        }
        catch
        {
            instance.Destroy();
            throw;
        }
    }

    /// <summary>Takes back a view that was spawned here. Others are left alone.</summary>
    public void Release(DynamicMiniGameBehaviour? view)
    {
        // Adding to the set comes last, so views that are gone or were not spawned here leave no
        // mark in it.
        if (!view.Exists() || !view.IsSpawned || !_releasing.Add(view.Owner))
            return;
        var (instance, context) = (view.Owner, view.PoolKey == null ? null : _poolContexts.GetValueOrDefault(view.PoolKey));
        try
        {
            view.DetachTree();
        }
        finally
        {
            // In the finally, so that a copy whose detaching throws is still hidden and given
            // back.
            instance.Active = false;
            ReleaseWhenSettled(instance, context).Forget();
        }
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        // Set first: waiting releases stop waiting, and a load that ends later releases its assets
        // instead of caching them.
        _disposed = true;
        foreach (var context in _poolContexts.Values)
            objectPool.Remove(context);
        _poolContexts.Clear();
        // The templates are copied into a list, because the dictionary is cleared while the
        // release still waits for the next frame.
        ReleaseTemplates([.. _prefabs.Values]).Forget();
        _prefabs.Clear();
    }

    private void Guard(DynamicMiniGameBehaviour owner)
    {
        if (_disposed || !owner.Exists() || owner.IsDetached)
            throw new OperationCanceledException();
    }

    private async Task<SceneTemplate> LoadPrefabInternal(string key)
    {
        if (!assets.TryGetAsset(key, out _))
            throw new ArgumentException($"Undeclared DynamicMiniGame prefab: {key}");
        var loaded = await assets.LoadAssets<SceneTemplate>([key]);
        if (loaded?.GetValueOrDefault(key) is { } template)
        {
            // Dispose may have run during the load and emptied the cache, so a late template is
            // released below instead of stored.
            if (!_disposed)
                return _prefabs[key] = template;
            assets.ReleaseItems(loaded.Values);
            throw new OperationCanceledException();
        }

        assets.ReleaseItems(loaded?.Values);
        throw new InvalidOperationException($"Could not load DynamicMiniGame prefab: {key}");
    }

    // Built for this alone, and never in the world.
    private static void CheckViews(SceneObject sample)
    {
        try
        {
            foreach (var view in sample.GetAllBelow<DynamicMiniGameBehaviour>(inactive: true))
            {
                // The errors of one view are joined into one message; the first view that has any
                // ends the check.
                if (view.ValidationErrors().ToList() is { Count: > 0 } errors)
                    throw new ArgumentException(string.Join("; ", errors));
            }

            // Spawn needs a view at the root, so a template without one is refused before it is
            // pooled.
            if (sample.Get<DynamicMiniGameBehaviour>() == null)
                throw new ArgumentException("Prewarmed prefab requires a script host.");
        }
        finally
        {
            sample.DestroyNow();
        }
    }

    private SceneObject Create(Func<SceneObject> create)
    {
        var instance = create();
        instantiator.InjectTree(instance);
        return instance;
    }

    private async Task ReleaseWhenSettled(SceneObject instance, string? context)
    {
        var views = instance.GetAllBelow<DynamicMiniGameBehaviour>(inactive: true);
        // Looks again in each frame. A destroyed view counts as settled, and Dispose ends the wait
        // at once.
        while (!_disposed && views.Any(view => view.Exists() && view.HasRunningScenarios))
            await Wait.NextFrame();
        // Unmarked before it is given back, since a pooled copy may be spawned again and must then
        // be releasable.
        _releasing.Remove(instance);
        if (instance.Exists())
            GiveBack(instance, context);
    }

    private void GiveBack(SceneObject instance, string? context)
    {
        // Dispose has removed the pools, so a copy that settles after it is destroyed.
        if (context != null && !_disposed)
            objectPool.Return(context, instance);
        else
            instance.Destroy();
    }

    // The last copies go at the end of this frame, and until then they show the templates' pictures.
    private async Task ReleaseTemplates(List<SceneTemplate> templates)
    {
        if (templates.Count == 0)
            return;
        await Wait.NextFrame();
        assets.ReleaseItems(templates);
    }
}

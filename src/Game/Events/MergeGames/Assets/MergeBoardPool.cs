/*
 * Keeps the views of one context in a shared object pool service, with a pool for each view type.
 * Prewarm registers a pool under an id made of the context and the type's name, and Get and
 * Release build the same id from their own type argument. Cooldown, Warmup and Remove go through
 * the ids that Prewarm has remembered.
 */
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Events.Merge.View;

namespace Oravine.Game.Events.MergeGames.Assets;

/// <summary>The views of one event's board: a pool for each kind of view.</summary>
public interface IMergeBoardPool : IPool
{
    void Prewarm<T>(IReadOnlyList<AssetPoolData<T>> assetsPoolData, bool poolIsWarmOnStart, bool activateOnGet) where T : Component;

    void Cooldown();

    void Warmup();

    void Remove();
}

/// <inheritdoc cref="IMergeBoardPool"/>
public sealed class MergeBoardPool(IObjectPool objectPoolService, string context) : IMergeBoardPool
{
    private readonly ContextTypeProvider _contextProvider = new(context);
    private readonly List<string> _activeContexts = [];

    public void Prewarm<T>(IReadOnlyList<AssetPoolData<T>> assetsPoolData, bool poolIsWarmOnStart, bool activateOnGet) where T : Component
    {
        var id = _contextProvider.GetContext<T>();
        _activeContexts.Add(id);
        objectPoolService.Register(new ObjectPoolConfiguration<T>
        {
            Id = id,
            PoolElements = [.. assetsPoolData.Select(data => new ObjectPoolElement<T> { Id = data.Key, Template = new(data.Key, data.Asset), InitialAmount = data.InitialAmount })],
            PoolIsWarmOnStart = poolIsWarmOnStart, ActivateOnGet = activateOnGet, UseInjection = true, WorldPositionStays = false,
        });
    }

    public T? Get<T>(string id) where T : class => objectPoolService.Get<T>(_contextProvider.GetContext<T>(), id);

    /// <summary>
    /// The pool follows from T, not from the instance's runtime type, so a view held in a variable
    /// of a base type would be returned under another id than the one it came from.
    /// </summary>
    public void Release<T>(T instance) where T : class
    {
        // A page that goes with the whole game takes its views along.
        if (instance is not Component { IsDestroyed: true })
            objectPoolService.Return(_contextProvider.GetContext<T>(), instance);
    }

    public void Cooldown() => _activeContexts.ForEach(objectPoolService.Cooldown);

    public void Warmup() => _activeContexts.ForEach(objectPoolService.Warmup);

    public void Remove()
    {
        _activeContexts.ForEach(objectPoolService.Remove);
        // Forgotten once removed, so that a later Cooldown or Warmup doesn't name pools that are
        // gone.
        _activeContexts.Clear();
    }
}

/// <summary>Names the pools of an event by what they hold.</summary>
public sealed class ContextTypeProvider(string context)
{
    /// <summary>
    /// For the context "spring" and MergeGameBoardView this gives "spring_MergeGameBoardView". The
    /// namespace is left out, so pooled types need different names.
    /// </summary>
    public string GetContext<T>() => $"{context}_{typeof(T).Name}";
}

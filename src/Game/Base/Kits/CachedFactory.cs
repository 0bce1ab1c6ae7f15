namespace Oravine.Game.Base.Kits;

/// <summary>Has the container build one object for each key, and keeps it. The object is not told its key.</summary>
public sealed class CachedFactory<TKey, TValue>(Container instantiator) where TKey : notnull where TValue : class
{
    private readonly Dictionary<TKey, TValue> _instances = [];

    public TValue Create(TKey key)
    {
        if (!_instances.TryGetValue(key, out var instance))
            _instances[key] = instance = instantiator.Create<TValue>();
        return instance;
    }
}

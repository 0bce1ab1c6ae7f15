namespace Oravine.Game.Base.Kits.Assets;

/// <summary>Loads each thing once for all who ask for it, and frees it when the last one has given it back.</summary>
internal sealed class SharedLoads<TKey, TLoaded>(Func<TKey, Task<TLoaded>> load, Action<TKey, TLoaded> free)
    where TKey : notnull
    where TLoaded : class
{
    private readonly Dictionary<TKey, Entry> _entries = [];
    private readonly Dictionary<TLoaded, TKey> _keys = new(ReferenceEqualityComparer.Instance);

    public async Task<TLoaded> Get(TKey key)
    {
        if (!_entries.TryGetValue(key, out var entry))
            _entries[key] = entry = new(load(key));
        entry.Holders++;
        try
        {
            var loaded = await entry.Loading;
            _keys[loaded] = key;
            return loaded;
        }
        catch
        {
            // Others who waited may have begun anew already.
            if (_entries.GetValueOrDefault(key) == entry)
                _entries.Remove(key);
            throw;
        }
    }

    /// <summary>False when it did not come from here.</summary>
    public bool Release(TLoaded loaded)
    {
        if (!_keys.TryGetValue(loaded, out var key))
            return false;
        if (--_entries[key].Holders > 0)
            return true;

        _entries.Remove(key);
        _keys.Remove(loaded);
        free(key, loaded);
        return true;
    }

    private sealed class Entry(Task<TLoaded> loading)
    {
        public Task<TLoaded> Loading => loading;

        public int Holders { get; set; }
    }
}

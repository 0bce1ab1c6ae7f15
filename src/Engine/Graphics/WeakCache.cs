namespace Oravine.Engine.Graphics;

/// <summary>Finds again what somebody still uses; what nobody holds any more goes by itself.</summary>
internal sealed class WeakCache<TKey, TValue> where TKey : notnull where TValue : class
{
    private readonly Dictionary<TKey, WeakReference<TValue>> _known = [];
    private int _nextSweep = 64;

    public TValue Get<TState>(TKey key, TState state, Func<TKey, TState, TValue> create)
    {
        if (_known.TryGetValue(key, out var found) && found.TryGetTarget(out var value))
            return value;
        if (_known.Count >= _nextSweep)
            Sweep();
        value = create(key, state);
        _known[key] = new(value);
        return value;
    }

    private void Sweep()
    {
        foreach (var (key, reference) in _known)
        {
            if (!reference.TryGetTarget(out _))
                _known.Remove(key);
        }

        _nextSweep = Math.Max(64, _known.Count * 2);
    }
}

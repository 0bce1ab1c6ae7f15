namespace Oravine.Engine.Graphics;

/// <summary>
/// Finds again what somebody still uses. What nobody holds any more goes by itself, but the last ones that were made
/// may be kept for the next who asks.
/// </summary>
internal sealed class WeakCache<TKey, TValue>(int kept = 0) where TKey : notnull where TValue : class
{
    private readonly Dictionary<TKey, WeakReference<TValue>> _known = [];
    private readonly Queue<TValue> _last = new(kept);
    private int _nextSweep = 64;

    public TValue Get<TState>(TKey key, TState state, Func<TKey, TState, TValue> create)
    {
        if (_known.TryGetValue(key, out var found) && found.TryGetTarget(out var value))
            return value;
        if (_known.Count >= _nextSweep)
            Sweep();
        value = create(key, state);
        _known[key] = new(value);
        if (kept > 0)
        {
            if (_last.Count == kept)
                _last.Dequeue();
            _last.Enqueue(value);
        }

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

namespace Oravine.Game.Interface.Widgets;

/// <summary>A list without a fixed order, from which a value is taken as quickly as it is added.</summary>
public sealed class FastRemovalNativeList<T>(int capacity) where T : unmanaged, IEquatable<T>
{
    private readonly List<T> _list = new(capacity);
    private readonly Dictionary<T, int> _indexRef = new(capacity);

    public int Length => _list.Count;

    public int Capacity => _list.Capacity;

    public void Add(T item)
    {
        _indexRef[item] = _list.Count;
        _list.Add(item);
    }

    /// <summary>The last element takes the place of the removed one.</summary>
    public void Remove(T value)
    {
        if (!_indexRef.Remove(value, out var index))
            return;
        var last = _list[^1];
        _list[index] = last;
        _list.RemoveAt(_list.Count - 1);
        if (index < _list.Count)
            _indexRef[last] = index;
    }

    public bool Contains(T item) => _indexRef.ContainsKey(item);

    public void Clear()
    {
        _list.Clear();
        _indexRef.Clear();
    }

    public IReadOnlyList<T> AsNativeList() => _list;
}

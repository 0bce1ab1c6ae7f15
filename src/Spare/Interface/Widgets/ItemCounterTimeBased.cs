namespace Oravine.Game.Interface.Widgets;

/// <summary>Counts what happened within the last while.</summary>
public sealed class ItemCounterTimeBased(int capacity)
{
    private const float CleanupInterval = 0.1f;

    private readonly Queue<float> _items = new(capacity);
    private float _lastCleanupTime = int.MinValue;

    public int Count => _items.Count;

    /// <summary>When the last one came.</summary>
    public float LastItem { get; private set; } = float.MinValue;

    public void Register(float now)
    {
        _items.Enqueue(now);
        LastItem = now;
    }

    /// <summary>Forgets what is older than the length. It may be called often; it looks ten times a second.</summary>
    public void CleanupFinished(float now, float length)
    {
        if (now - _lastCleanupTime < CleanupInterval)
            return;
        while (_items.TryPeek(out var oldest) && now - oldest >= length)
            _items.Dequeue();
        _lastCleanupTime = now;
    }
}

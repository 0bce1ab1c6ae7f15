/*
 * Keeps a set of places where queue items are blocked; callers add and remove places, then ask
 * about one before acting on a tap. The set starts empty, so nothing is blocked at first.
 */
namespace Oravine.Game.Puzzle.Model;

/// <summary>Where a queue item is.</summary>
public enum QueueItemLocation
{
    None = 0,
    Queue = 1,
    Holder = 2,
    ExtraHolder = 3,
    Treadmill = 4,
    Transitioning = 5,
}

/// <summary>Lets scenarios stop taps on queue items by the place where they are.</summary>
public interface IVedevIvuveQueueItemBlockingService
{
    void AddBlockingLocation(QueueItemLocation location);

    void RemoveBlockingLocation(QueueItemLocation location);

    void ClearAllBlockingLocations();

    bool IsBlocked(QueueItemLocation location);
}

public sealed class VedevIvuveQueueItemBlockingService : IVedevIvuveQueueItemBlockingService
{
    private readonly HashSet<QueueItemLocation> _blocked = [];

    public void AddBlockingLocation(QueueItemLocation location) => _blocked.Add(location);

    /// <summary>
    /// Blocks are not counted: after two adds of Queue, one removal frees it. Removing a place that
    /// is not blocked does nothing.
    /// </summary>
    public void RemoveBlockingLocation(QueueItemLocation location) => _blocked.Remove(location);

    public void ClearAllBlockingLocations() => _blocked.Clear();

    public bool IsBlocked(QueueItemLocation location) => _blocked.Contains(location);
}

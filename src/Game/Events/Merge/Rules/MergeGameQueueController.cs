using Newtonsoft.Json;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>Items that had no room on the board: first in, first out.</summary>
public interface IMergeGameQueueController
{
    int Count { get; }

    /// <summary>Whether taps may fill it and the player may empty it. What a scroll sweeps off the board comes in at any time.</summary>
    bool IsActive { get; }

    void SetActive(bool isActive);

    void Initialize(IMergeGameEngineActions engineActions);

    void Enqueue(string itemId, IReadOnlyList<SpawnItemData>? spawnItems, bool isSecondaryProducerOrigin);

    /// <summary>Fails when the queue is empty.</summary>
    QueuedItem DequeueNext();

    QueuedItem? PeekNext();

    QueueStateData GetState();

    void Restore(QueueStateData? stateData);
}

/// <summary>A waiting item, with what a swept spawner still holds.</summary>
public readonly record struct QueuedItem(
    [property: JsonProperty("itemId")] string ItemId,
    [property: JsonProperty("spawnItems")] IReadOnlyList<SpawnItemData>? SpawnItems,
    [property: JsonProperty("isSecondaryProducerOrigin")] bool IsSecondaryProducerOrigin);

/// <summary>The queue as a game stores it, oldest first.</summary>
public sealed class QueueStateData
{
    [JsonProperty("items")] public List<QueuedItem>? Items { get; set; }
}

/// <inheritdoc cref="IMergeGameQueueController"/>
public sealed class MergeGameQueueController : IMergeGameQueueController
{
    private readonly Queue<QueuedItem> _items = new();
    private IMergeGameEngineActions? _engineActions;

    public int Count => _items.Count;

    public bool IsActive { get; private set; }

    public void SetActive(bool isActive) => IsActive = isActive;

    public void Initialize(IMergeGameEngineActions engineActions) => _engineActions = engineActions;

    public void Enqueue(string itemId, IReadOnlyList<SpawnItemData>? spawnItems, bool isSecondaryProducerOrigin)
    {
        _items.Enqueue(new QueuedItem(itemId, spawnItems, isSecondaryProducerOrigin));
        _engineActions?.OnQueueChanged?.Invoke();
    }

    public QueuedItem DequeueNext()
    {
        if (!_items.TryDequeue(out var item))
            throw new InvalidOperationException("Cannot dequeue from an empty queue.");
        _engineActions?.OnQueueChanged?.Invoke();
        return item;
    }

    public QueuedItem? PeekNext() => _items.TryPeek(out var item) ? item : null;

    public QueueStateData GetState() => new() { Items = [.. _items] };

    public void Restore(QueueStateData? stateData)
    {
        _items.Clear();
        foreach (var item in stateData?.Items ?? [])
            _items.Enqueue(item);
    }
}

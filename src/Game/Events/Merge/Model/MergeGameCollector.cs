namespace Oravine.Game.Events.Merge.Model;

/// <summary>Remembers the entities that came into a group, or left it, until it is cleared. Those that have left play since stay in it.</summary>
public sealed class MergeGameCollector
{
    private readonly HashSet<MergeGameEntity> _known = [];
    private readonly List<MergeGameEntity> _entities = [];

    private MergeGameCollector()
    {
    }

    public int Count => _entities.Count;

    /// <summary>Each once, in the order in which they changed.</summary>
    public IReadOnlyList<MergeGameEntity> Entities => _entities;

    public static MergeGameCollector OfAdded(MergeGameGroup group)
    {
        var collector = new MergeGameCollector();
        group.Added += collector.Add;
        return collector;
    }

    public static MergeGameCollector OfRemoved(MergeGameGroup group)
    {
        var collector = new MergeGameCollector();
        group.Removed += collector.Add;
        return collector;
    }

    public void Clear()
    {
        _known.Clear();
        _entities.Clear();
    }

    private void Add(MergeGameEntity entity)
    {
        if (_known.Add(entity))
            _entities.Add(entity);
    }
}

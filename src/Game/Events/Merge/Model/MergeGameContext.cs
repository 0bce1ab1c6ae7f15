namespace Oravine.Game.Events.Merge.Model;

/// <summary>The world of one merge board: its entities, and live groups of them.</summary>
public sealed class MergeGameContext
{
    private readonly List<MergeGameEntity> _entities = [];
    private readonly Dictionary<MergeGameMatcher, MergeGameGroup> _groups = [];
    private readonly List<MergeGameGroup>[] _groupsByComponent =
        [.. Enumerable.Range(0, MergeGameComponentsLookup.TotalComponents).Select(_ => new List<MergeGameGroup>())];

    public MergeGameEntity CreateEntity()
    {
        var entity = new MergeGameEntity(_entities.Count, this);
        _entities.Add(entity);
        return entity;
    }

    /// <summary>All entities in the order of their creation, also those that have left play.</summary>
    public IReadOnlyList<MergeGameEntity> GetEntities() => _entities;

    /// <summary>The entities that fit, kept current from now on.</summary>
    public MergeGameGroup GetGroup(MergeGameMatcher matcher)
    {
        if (_groups.TryGetValue(matcher, out var known))
            return known;

        var group = new MergeGameGroup(matcher, _entities);
        _groups.Add(matcher, group);
        for (var index = 0; index < _groupsByComponent.Length; index++)
        {
            if (matcher.DependsOn(index))
                _groupsByComponent[index].Add(group);
        }
        return group;
    }

    internal void OnComponentChanged(MergeGameEntity entity, int index, ulong before)
    {
        foreach (var group in _groupsByComponent[index])
            group.Follow(entity, before);
    }
}

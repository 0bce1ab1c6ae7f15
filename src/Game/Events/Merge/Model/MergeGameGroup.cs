using System.Collections;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>The entities that fit a matcher, in the order of their creation: the first one is always the oldest.</summary>
/// <remarks>It changes with its entities, so copy it before you change them in a loop.</remarks>
public sealed class MergeGameGroup : IReadOnlyList<MergeGameEntity>
{
    private static readonly Comparer<MergeGameEntity> ByCreation = Comparer<MergeGameEntity>.Create((a, b) => a.CreationIndex.CompareTo(b.CreationIndex));

    private readonly MergeGameMatcher _matcher;
    private readonly List<MergeGameEntity> _entities;

    internal MergeGameGroup(MergeGameMatcher matcher, IEnumerable<MergeGameEntity> entities)
    {
        _matcher = matcher;
        _entities = [.. entities.Where(entity => matcher.Matches(entity.ComponentBits))];
    }

    /// <summary>An entity came in, or one that is in had a component replaced.</summary>
    public event Action<MergeGameEntity>? Added;

    /// <summary>An entity left, or one that is in had a component replaced.</summary>
    public event Action<MergeGameEntity>? Removed;

    public int Count => _entities.Count;

    public MergeGameEntity this[int index] => _entities[index];

    public List<MergeGameEntity>.Enumerator GetEnumerator() => _entities.GetEnumerator();

    IEnumerator<MergeGameEntity> IEnumerable<MergeGameEntity>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Follow(MergeGameEntity entity, ulong before)
    {
        var was = _matcher.Matches(before);
        var now = _matcher.Matches(entity.ComponentBits);
        if (was != now)
        {
            var place = _entities.BinarySearch(entity, ByCreation);
            if (now)
                _entities.Insert(~place, entity);
            else
                _entities.RemoveAt(place);
        }

        var isReplaced = was && before == entity.ComponentBits;
        if (was && !now || isReplaced)
            Removed?.Invoke(entity);
        if (now && !was || isReplaced)
            Added?.Invoke(entity);
    }
}

using System.Collections;

namespace Oravine.Game.Puzzle.Model;

/// <summary>A live, read-only view of entities in creation order; walking it makes no garbage.</summary>
public readonly struct EntityList : IReadOnlyList<Entity>
{
    private static readonly List<Entity> Empty = [];

    private readonly List<Entity>? _entities;

    internal EntityList(List<Entity>? entities) => _entities = entities;

    public int Count => _entities?.Count ?? 0;

    public Entity this[int index] => (_entities ?? Empty)[index];

    public List<Entity>.Enumerator GetEnumerator() => (_entities ?? Empty).GetEnumerator();

    IEnumerator<Entity> IEnumerable<Entity>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

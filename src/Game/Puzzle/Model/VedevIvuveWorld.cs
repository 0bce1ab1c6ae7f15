using System.Runtime.InteropServices;

namespace Oravine.Game.Puzzle.Model;

/// <summary>
/// Everything that exists in one puzzle attempt: the entities by id, the board's two grid layers, the groups,
/// and the entities by component type. Ids start at 1 and are never reused; a grid slot of 0 is empty.
/// </summary>
/// <remarks>The lists it hands out are live: copy one before destroying or changing what it holds.</remarks>
public sealed class VedevIvuveWorld
{
    private readonly List<Entity?> _entities = [null];
    private readonly Dictionary<int, List<Entity>> _groups = [];
    private readonly int[][] _layers = [[], []];

    // By component type index, in creation order: rules and views rely on that order.
    private readonly List<List<Entity>?> _byComponent = [];

    /// <summary>Something has left this place of the board, in whatever way, and no block lies there any more.</summary>
    public event Action<GridPoint>? PlaceFreed;

    /// <summary>By their ids; those that are gone are null.</summary>
    internal ReadOnlySpan<Entity?> Entities => CollectionsMarshal.AsSpan(_entities);

    public int GridWidth { get; private set; }
    public int GridHeight { get; private set; }

    public void Initialize(int width, int height)
    {
        GridWidth = width;
        GridHeight = height;
        for (var i = 0; i < _layers.Length; i++)
            _layers[i] = new int[width * height];
    }

    public Entity CreateEntity()
    {
        var entity = new Entity(_entities.Count);
        _entities.Add(entity);
        return entity;
    }

    public Entity? GetEntity(int id) => (uint)id < (uint)_entities.Count ? _entities[id] : null;

    /// <summary>Whether there is such an entity, and it has such a component.</summary>
    public bool Has<T>(int id) where T : class, IComponent => GetEntity(id)?.HasComponent<T>() == true;

    /// <summary>Forgets an entity. Its grid slot keeps the id, which then reads as empty.</summary>
    public void DestroyEntity(int id)
    {
        if (GetEntity(id) is not { } entity)
            return;

        MarkCellWaitingBelow(entity);
        var components = entity.Components;
        for (var type = 0; type < components.Length; type++)
            if (components[type] != null)
                RemoveFromIndex(type, entity);
        if (entity.TryGetComponent<GroupComponent>(out var group) && _groups.TryGetValue(group.GroupId, out var members))
            members.Remove(entity);
        _entities[id] = null;
    }

    public void DestroyGridEntity(Entity? entity)
    {
        if (entity == null)
            return;
        if (entity.TryGetComponent<PositionComponent>(out var position))
            SetCellAt(position.X, position.Y, 0, LayerOf(entity));
        DestroyEntity(entity.Id);
    }

    public Entity? GetCellAt(int x, int y, GridLayer layer)
        => IsOnBoard(x, y) ? _entities[_layers[(int)layer][x + y * GridWidth]] : null;

    public void SetCellAt(int x, int y, int entityId, GridLayer layer)
    {
        if (!IsOnBoard(x, y))
            return;
        _layers[(int)layer][x + y * GridWidth] = entityId;
        if (entityId == 0 && GetCellAt(x, y, GridLayer.Layer1) == null)
            PlaceFreed?.Invoke(new(x, y));
    }

    public void GetAllCellsAt(int x, int y, List<Entity> result)
    {
        if (GetCellAt(x, y, GridLayer.Layer1) is { } cell)
            result.Add(cell);
        if (GetCellAt(x, y, GridLayer.Layer2) is { } overlay)
            result.Add(overlay);
    }

    public List<Entity> GetAllCellsAt(int x, int y)
    {
        var result = new List<Entity>(2);
        GetAllCellsAt(x, y, result);
        return result;
    }

    public void RegisterEntityToGroup(int groupId, Entity entity)
    {
        if (!_groups.TryGetValue(groupId, out var members))
            _groups[groupId] = members = [];
        members.Add(entity);
    }

    /// <summary>The group's live member list, or null when no such group is registered.</summary>
    public List<Entity>? GetEntitiesInGroup(int groupId) => _groups.GetValueOrDefault(groupId);

    public void UnregisterGroup(int groupId) => _groups.Remove(groupId);

    public void UnregisterEntityFromGroup(int groupId, Entity entity)
    {
        if (!_groups.TryGetValue(groupId, out var members))
            return;
        members.Remove(entity);
        if (members.Count == 0)
            _groups.Remove(groupId);
    }

    /// <summary>Gives the entity a component, in place of the one it has of the same concrete type.</summary>
    public void AddComponentToEntity<T>(int entityId, T component) where T : class, IComponent
    {
        if (GetEntity(entityId) is not { } entity)
            return;
        var type = ComponentType.Of(component.GetType());
        if (entity.Set(type, component))
            AddToIndex(type, entity);
    }

    public void RemoveComponentFromEntity<T>(int entityId) where T : class, IComponent
    {
        var type = ComponentType<T>.Index;
        if (GetEntity(entityId) is { } entity && entity.Remove(type))
            RemoveFromIndex(type, entity);
    }

    public int CountEntitiesWithComponent<T>() where T : class, IComponent => GetEntitiesWithComponent<T>().Count;

    public EntityList GetEntitiesWithComponent<T>() where T : class, IComponent
    {
        var type = ComponentType<T>.Index;
        return new EntityList(type < _byComponent.Count ? _byComponent[type] : null);
    }

    public bool IsOnBoard(int x, int y) => (uint)x < (uint)GridWidth && (uint)y < (uint)GridHeight;

    internal static GridLayer LayerOf(Entity entity)
        => entity.TryGetComponent<GridLayerComponent>(out var layer) ? layer.Layer : GridLayer.Layer1;

    // A collectable's cell stays covered for as long as the overlay over it is seen to go.
    private void MarkCellWaitingBelow(Entity overlay)
    {
        if (LayerOf(overlay) != GridLayer.Layer2
            || !overlay.TryGetComponent<PositionComponent>(out var position)
            || !overlay.TryGetComponent<GroupComponent>(out var group))
            return;

        var cell = GetCellAt(position.X, position.Y, GridLayer.Layer1);
        if (cell?.HasComponent<WaitsForOverlayRemovalComponent>() == true)
            AddComponentToEntity(cell.Id, new OverlayRevealPendingComponent { OverlayGroupId = group.GroupId });
    }

    private void AddToIndex(int type, Entity entity)
    {
        while (_byComponent.Count <= type)
            _byComponent.Add(null);
        var entities = _byComponent[type] ??= [];
        if (entities.Count == 0 || entities[^1].Id < entity.Id)
            entities.Add(entity);
        else
            entities.Insert(~IndexOf(entities, entity), entity);
    }

    private void RemoveFromIndex(int type, Entity entity)
    {
        var entities = _byComponent[type]!;
        entities.RemoveAt(IndexOf(entities, entity));
    }

    private static int IndexOf(List<Entity> entities, Entity entity) => entities.BinarySearch(entity, ById.Instance);

    private sealed class ById : IComparer<Entity>
    {
        public static readonly ById Instance = new();

        public int Compare(Entity? x, Entity? y) => x!.Id.CompareTo(y!.Id);
    }
}

/*
 * Answers questions about the board from groups that are fetched once, at construction, and then
 * follow the entities, so answers reflect the current state without a new search through the
 * context. The matchers settle which components are present; what depends on a value, such as a
 * lock type or an id, is tested here on each call. Methods that return a list give a copy, so
 * callers may change the entities while they loop over it. Methods that return one entity give the
 * oldest match, or null.
 */
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Model;

/// <inheritdoc cref="IMergeGameQuery"/>
public sealed class MergeGameQuery(MergeGameContext context) : IMergeGameQuery
{
    /// <summary>
    /// Position is part of this condition and the next, which lets First read it without asking
    /// whether it is there.
    /// </summary>
    private readonly MergeGameGroup _items = context.GetGroup(AllOf(Position, OnBoard, Item).NoneOf(Destroyed));
    private readonly MergeGameGroup _cells = context.GetGroup(AllOf(Position, OnBoard, Cell).NoneOf(Destroyed));
    /// <summary>
    /// Destroyed is not excluded, so a collected resource stays listed when it gets that flag.
    /// </summary>
    private readonly MergeGameGroup _collectedResources = context.GetGroup(AllOf(Resource, Collected));
    private readonly MergeGameGroup _collectableResources = context.GetGroup(AllOf(Resource, OnBoard, Collectable).NoneOf(Destroyed));
    /// <summary>
    /// Producers and spawners need not be on the board to be listed.
    /// </summary>
    private readonly MergeGameGroup _producers = context.GetGroup(Produce.NoneOf(Destroyed));
    private readonly MergeGameGroup _spawners = context.GetGroup(Spawn.NoneOf(Destroyed));
    /// <summary>
    /// Takes in items that are off the board or destroyed, so a lookup by id can still find them.
    /// </summary>
    private readonly MergeGameGroup _everyItem = context.GetGroup(AllOf(Id, Item));
    private readonly MergeGameGroup _coveredAreas = context.GetGroup(AllOf(Area, Covered));

    public List<MergeGameEntity> GetAllItemsEntities(Func<MergeGameEntity, bool>? predicate = null) => _items.GetEntitiesList(predicate);

    public List<MergeGameEntity> GetAllCellEntities(Func<MergeGameEntity, bool>? predicate = null) => _cells.GetEntitiesList(predicate);

    public MergeGameEntity? GetItemEntityByPosition(BoardElementPosition position, Func<MergeGameEntity, bool>? predicate = null) =>
        First(_items, position, predicate);

    public MergeGameEntity? GetItemEntityByEntityId(int id, Func<MergeGameEntity, bool>? predicate = null) =>
        _everyItem.GetFirstElement(entity => entity.id.Id == id && (predicate == null || predicate(entity)));

    /// <summary>
    /// Several items can share an item id. The group does not require ItemId, hence the check
    /// before it is read.
    /// </summary>
    public MergeGameEntity? GetItemEntityByItemId(string id, Func<MergeGameEntity, bool>? predicate = null) =>
        _everyItem.GetFirstElement(entity => entity.hasItemId && entity.itemId.Id == id && (predicate == null || predicate(entity)));

    public MergeGameEntity? GetCellEntityByPosition(BoardElementPosition position, Func<MergeGameEntity, bool>? predicate = null) =>
        First(_cells, position, predicate);

    public MergeGameEntity? GetFirstItemEntity(Func<MergeGameEntity, bool>? predicate = null) => _items.GetFirstElement(predicate);

    public MergeGameEntity? GetFirstCellEntity(Func<MergeGameEntity, bool>? predicate = null) => _cells.GetFirstElement(predicate);

    public List<MergeGameEntity> GetCollectedResourcesEntities(Func<MergeGameEntity, bool>? predicate = null) =>
        _collectedResources.GetEntitiesList(predicate);

    /// <summary>
    /// A lock type is a value inside a component, which a matcher cannot see, so it is tested here.
    /// </summary>
    public List<MergeGameEntity> GetUnclaimedResourcesEntities(Func<MergeGameEntity, bool>? predicate = null) =>
        _collectableResources.GetEntitiesList(entity => IsFree(entity) && !entity.isCovered && (predicate == null || predicate(entity)));

    public List<MergeGameEntity> GetSpawnersEntities(Func<MergeGameEntity, bool>? predicate = null) => _spawners.GetEntitiesList(predicate);

    public List<MergeGameEntity> GetProducerEntities(Func<MergeGameEntity, bool>? predicate = null) => _producers.GetEntitiesList(predicate);

    /// <summary>
    /// Matches the exact type: an item in a LockedBox is left out, although IsLocked is true for
    /// it.
    /// </summary>
    public List<MergeGameEntity> GetLockedItemsEntities() => _items.GetEntitiesList(item => item is { hasLock: true, @lock.Type: CellType.Locked });

    public List<MergeGameEntity> GetLockedBoxEntities() => _items.GetEntitiesList(item => item is { hasLock: true, @lock.Type: CellType.LockedBox });

    /// <summary>
    /// A position without a cell is not empty, since the pattern fails on null.
    /// </summary>
    public bool IsEmptyCell(BoardElementPosition position) =>
        First(_items, position, null) == null && First(_cells, position, null) is { isUnavailable: false } cell && IsFree(cell);

    public bool IsAreaCovered(int areaIndex) => _coveredAreas.GetFirstElement(entity => entity.area.Index == areaIndex) != null;

    /// <summary>
    /// Use the result only when this returns true; without covered areas it is int.MaxValue.
    /// Entities in areas 3, 2 and 5 give 2.
    /// </summary>
    public bool TryGetLowestCoveredAreaIndex(out int areaIndex)
    {
        areaIndex = int.MaxValue;
        foreach (var entity in _coveredAreas)
            areaIndex = Math.Min(areaIndex, entity.area.Index);
        return _coveredAreas.Count > 0;
    }

    /// <summary>
    /// Locked and covered items count too. Items without an id are dropped first, because a
    /// dictionary takes no null key.
    /// </summary>
    public Dictionary<string, int> GetBoardItemsMap() =>
        _items.Where(item => item is { hasItemId: true, itemId.Id: not null }).CountBy(item => item.itemId.Id!).ToDictionary();

    private static bool IsFree(MergeGameEntity entity) => entity is { hasLock: true, @lock.Type: CellType.Free };

    /// <summary>
    /// Call it only with groups whose matcher requires Position.
    /// </summary>
    private static MergeGameEntity? First(MergeGameGroup group, BoardElementPosition position, Func<MergeGameEntity, bool>? predicate)
    {
        foreach (var entity in group)
        {
            if (entity.position.Position == position && (predicate == null || predicate(entity)))
                return entity;
        }
        return null;
    }
}

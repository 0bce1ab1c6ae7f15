/*
 * Answers lookups by walking a group from its oldest entity to its newest, so a single result is
 * the oldest match and a list keeps that order. The group is read live: a predicate that makes
 * entities enter or leave it can break the walk with an exception. The lookups by place also serve
 * groups of mixed content, so they check the kind of entity and that it has a position before they
 * compare.
 */
namespace Oravine.Game.Events.Merge.Model;

/// <summary>Looks into a group by place.</summary>
public static class MergeGameGroupExtension
{
    /// <summary>A copy of the group, which stays as it is while its entities change.</summary>
    public static List<MergeGameEntity> GetEntitiesList(this MergeGameGroup group, Func<MergeGameEntity, bool>? predicate = null)
    {
        var entities = new List<MergeGameEntity>();
        foreach (var entity in group)
        {
            if (predicate == null || predicate(entity))
                entities.Add(entity);
        }
        return entities;
    }

    public static MergeGameEntity? GetFirstElement(this MergeGameGroup group, Func<MergeGameEntity, bool>? predicate = null)
    {
        foreach (var entity in group)
        {
            if (predicate == null || predicate(entity))
                return entity;
        }
        return null;
    }

    public static MergeGameEntity? GetCellAtPosition(this MergeGameGroup group, BoardElementPosition? position)
    {
        foreach (var entity in group)
        {
            if (entity.isCell && entity.hasPosition && entity.position.Position == position)
                return entity;
        }
        return null;
    }

    public static MergeGameEntity? GetItemAtPosition(this MergeGameGroup group, BoardElementPosition? position)
    {
        foreach (var entity in group)
        {
            if (entity.isItem && entity.hasPosition && entity.position.Position == position)
                return entity;
        }
        return null;
    }

    /// <summary>
    /// Needs a group that holds both cells and items to see both; a place with neither gives false.
    /// </summary>
    public static bool IsPositionUnavailable(this MergeGameGroup group, BoardElementPosition? position) =>
        group.GetCellAtPosition(position) is { isUnavailable: true } || group.GetItemAtPosition(position) is { isUnavailable: true };
}

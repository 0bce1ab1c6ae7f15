using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>What an entity gets from the definition of its item, and how its lock, its area and its waits change.</summary>
public static class MergeGameEntityExtension
{
    public static bool TryAddComponent(this MergeGameEntity entity, ItemIdCapability? capability) =>
        WhenEnabled(capability, on => entity.AddItemId(on.Id));

    public static bool TryAddComponent(this MergeGameEntity entity, NameCapability? capability) =>
        WhenEnabled(capability, on => entity.AddName(on.Name));

    public static bool TryAddComponent(this MergeGameEntity entity, AssetCapability? capability) =>
        WhenEnabled(capability, on => entity.AddAsset(on.AssetKey));

    public static bool TryAddComponent(this MergeGameEntity entity, LocalizationCapability? capability) =>
        WhenEnabled(capability, on => entity.AddLocalization(on.LocalizationKey));

    public static bool TryAddComponent(this MergeGameEntity entity, RemoveCapability? capability) =>
        WhenEnabled(capability, on => entity.isRemovable = on.IsRemovable);

    public static bool TryAddComponent(this MergeGameEntity entity, MergeCapability? capability) =>
        WhenEnabled(capability, on => entity.AddMerge(on.MergeType, on.SpecificMergeItem));

    public static bool TryAddComponent(this MergeGameEntity entity, InteractionConstraintCapability? capability) =>
        WhenEnabled(capability, on => entity.AddInteractionConstraint(on.DisableDragging));

    public static bool TryAddComponent(this MergeGameEntity entity, ResourceCapability? capability) => WhenEnabled(capability, on =>
    {
        entity.isResource = true;
        entity.isCollectable = HasRewards(on);
    });

    public static bool TryAddComponent(this MergeGameEntity entity, CollectableCapability? capability) =>
        WhenEnabled(capability, on => entity.isCollectable = on.IsCollectable);

    // Producers and spawners count on lists of their own; the definitions stay as they are.
    public static bool TryAddComponent(this MergeGameEntity entity, SpawnCapability? capability) =>
        WhenEnabled(capability, on => entity.AddSpawn([.. (on.Items ?? []).Select(item => item.Clone())], on.Type));

    public static bool TryAddComponent(this MergeGameEntity entity, ProduceCapability? capability) =>
        WhenEnabled(capability, on => entity.AddProduce([.. (on.Items ?? []).Select(item => item.Clone())]));

    public static bool TryAddComponent(this MergeGameEntity entity, UpgradeItemCapability? capability) => WhenEnabled(capability, _ =>
    {
        entity.isResource = true;
        entity.isCollectable = true;
        entity.isUpgradeItem = true;
    });

    /// <summary>Puts the entity into a hidden area, which covers it. False for no area, or when it is in one already.</summary>
    public static bool TryAddArea(this MergeGameEntity? entity, int areaIndex)
    {
        if (entity == null || areaIndex < 1 || entity.hasArea)
            return false;
        entity.AddArea(areaIndex);
        entity.isCovered = true;
        return true;
    }

    /// <summary>Adds reasons to wait for an animation, or takes them away; an entity without any no longer waits.</summary>
    public static void SetAnimationPending(this MergeGameEntity entity, AnimationPendingReason reason, bool isPending)
    {
        var current = entity.hasAnimationPending ? entity.animationPending.Reasons : AnimationPendingReason.None;
        var next = isPending ? current | reason : current & ~reason;
        if (next == AnimationPendingReason.None)
        {
            if (entity.hasAnimationPending)
                entity.RemoveAnimationPending();
        }
        else if (next != current)
        {
            entity.ReplaceAnimationPending(next);
        }
    }

    /// <summary>Whether an item of this kind can be collected, as its entity would say.</summary>
    public static bool IsCollectableResource(this BoardItemData itemData)
    {
        if (itemData.UpgradeItemCapability is { Enabled: true })
            return true;
        if (itemData.ResourceCapability is not { Enabled: true } resource)
            return false;
        return itemData.CollectableCapability is { Enabled: true } collectable ? collectable.IsCollectable : HasRewards(resource);
    }

    /// <summary>Loosens the lock by one step, as a merge beside it does. A lock that stays as it is counts as changed too.</summary>
    public static bool TryToUnlock(this MergeGameEntity? entity)
    {
        if (entity is not { hasLock: true })
            return false;
        entity.ReplaceLock(entity.@lock.Type switch
        {
            CellType.Box => CellType.Free,
            CellType.LockedBox => CellType.Locked,
            var type => type,
        });
        return true;
    }

    /// <summary>Lets only a free entity be dragged.</summary>
    public static bool TryToSetInteractionConstraint(this MergeGameEntity? entity)
    {
        if (entity is not { hasInteractionConstraint: true, hasLock: true })
            return false;
        entity.ReplaceInteractionConstraint(entity.@lock.Type != CellType.Free);
        return true;
    }

    public static bool IsBox(this MergeGameEntity entity) => entity.hasLock && entity.@lock.Type is CellType.Box or CellType.LockedBox;

    public static bool IsLocked(this MergeGameEntity entity) => entity.hasLock && entity.@lock.Type is CellType.Locked or CellType.LockedBox;

    private static bool HasRewards(ResourceCapability capability) => capability.Rewards is JContainer { HasValues: true };

    private static bool WhenEnabled<T>(T? capability, Action<T> apply) where T : BaseCapability
    {
        if (capability is not { Enabled: true })
            return false;
        apply(capability);
        return true;
    }
}

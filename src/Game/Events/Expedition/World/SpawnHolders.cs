using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>A place on the map where an item stands.</summary>
public interface IInteractionItemSpawnHolder
{
    bool IsHiddenByFog { get; }

    Vector3 Position { get; }

    /// <summary>Holds the effects of an interaction.</summary>
    SceneObject? EffectContainer { get; }

    /// <summary>Holds the item; its scale is a part of the chapter's layout.</summary>
    SceneObject? ItemContainer { get; }

    void SetAsHiddenByFog(bool isHiddenByFog);

    /// <summary>Lets the item bar the way of the character, or not.</summary>
    void SetAvailableBlocksEnabled(bool enabled);
}

/// <summary>What the spawn holders of both maps have in common.</summary>
public abstract class InteractionItemSpawnHolder : Component, IInteractionItemSpawnHolder
{
    public bool IsHiddenByFog { get; private set; }

    public Vector3 Position => Owner.WorldPosition;

    public SceneObject? EffectContainer { get; init; }

    public SceneObject? ItemContainer { get; init; }

    public virtual void SetAsHiddenByFog(bool isHiddenByFog) => IsHiddenByFog = isHiddenByFog;

    public abstract void SetAvailableBlocksEnabled(bool enabled);

    protected void Place(Vector3 position, bool hasScale, Vector3 scale)
    {
        Owner.WorldPosition = position;
        if (hasScale)
            ItemContainer?.Scale = scale;
    }
}

/// <summary>A spawn of a chapter whose items follow each other in a line.</summary>
public class ExpeditionSpawnHolder : InteractionItemSpawnHolder
{
    /// <summary>How the character walks here.</summary>
    public ExpeditionMovementConfig MovementConfig { get; init; } = new();

    public override void SetAvailableBlocksEnabled(bool enabled)
    {
    }

    public void UpdateFromSavedConfig(SavedExpeditionSpawnHolder savedConfig)
    {
        Place(savedConfig.SpawnPosition, savedConfig.ItemContainerSaved, savedConfig.ItemContainerScale);
        MovementConfig.UpdateFromSavedConfig(savedConfig.MovementConfig, Owner);
    }
}

/// <summary>A spawn of a chapter with forks.</summary>
public class NonLinearSpawnHolder : InteractionItemSpawnHolder
{
    private NavMeshObstacleHelper? _obstacles;

    /// <summary>Bars the way past this spawn while its item stands.</summary>
    public SceneObject? RoadBlock { get; init; }

    public override void SetAsHiddenByFog(bool isHiddenByFog)
    {
        base.SetAsHiddenByFog(isHiddenByFog);
        _obstacles?.ResetObstacleComponents();
    }

    public override void SetAvailableBlocksEnabled(bool enabled) => (_obstacles ??= new(Owner)).SetAvailableBlocksEnabled(enabled);

    public void SetRoadBlockEnabled(bool enabled) => RoadBlock?.Active = enabled;

    public void UpdateFromSavedConfig(NonLinearSavedExpeditionSpawnHolder savedConfig)
    {
        Place(savedConfig.SpawnPosition, savedConfig.ItemContainerSaved, savedConfig.ItemContainerScale);
        SetRoadBlockEnabled(savedConfig.IsRoadBlockEnabled);
    }
}

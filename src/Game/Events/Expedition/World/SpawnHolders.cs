namespace Oravine.Game.Events.Expedition.World;

/// <summary>A place on the map where an item stands.</summary>
public interface IInteractionItemSpawnHolder
{
    bool IsHiddenByFog { get; }

    Vector3 Position { get; }

    /// <summary>Holds the item; its scale is a part of the chapter's layout.</summary>
    SceneObject? ItemContainer { get; }
}

/// <summary>What the spawn holders of both maps have in common.</summary>
public abstract class InteractionItemSpawnHolder : Component, IInteractionItemSpawnHolder
{
    public bool IsHiddenByFog { get; protected set; }

    public Vector3 Position => Owner.WorldPosition;

    public SceneObject? ItemContainer { get; init; }
}

/// <summary>A spawn of a chapter whose items follow each other in a line.</summary>
public class ExpeditionSpawnHolder : InteractionItemSpawnHolder
{
    /// <summary>How the character walks here.</summary>
    public ExpeditionMovementConfig MovementConfig { get; init; } = new([]);
}

/// <summary>A spawn of a chapter with forks.</summary>
public class NonLinearSpawnHolder : InteractionItemSpawnHolder
{
    /// <summary>Bars the way past this spawn while its item stands.</summary>
    public SceneObject? RoadBlock { get; init; }
}

public sealed record ExpeditionMovementConfig(List<ExpeditionMovementPointConfig> MovementPointConfigs);

/// <param name="Duration">In seconds.</param>
/// <param name="ForceTimeBasedMovement">The way takes the duration, however long it is.</param>
public sealed record ExpeditionMovementPointConfig(
    string? AnimationName, float Duration, SceneObject TargetPoint, Ease EaseType, bool ForceTimeBasedMovement = false, bool SkipWaypointWithoutInteractable = true)
{
    public bool WithoutMoving { get; init; }
}

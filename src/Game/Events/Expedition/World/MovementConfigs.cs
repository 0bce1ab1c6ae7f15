using Oravine.Game.Events.Expedition.Looks;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>One leg of a walk that was laid down for the character.</summary>
public sealed class ExpeditionMovementPointConfig
{
    public string? AnimationName { get; set; }

    /// <summary>In seconds. It counts towards the time of the whole walk, also where the leg takes its own time.</summary>
    public float Duration { get; set; }

    public SceneObject? TargetPoint { get; set; }

    public Ease EaseType { get; set; } = Ease.Linear;

    /// <summary>The leg takes its duration, however long the way is.</summary>
    public bool ForceTimeBasedMovement { get; set; }

    /// <summary>Left out when the character only passes the item.</summary>
    public bool SkipWaypointWithoutInteractable { get; set; } = true;

    /// <summary>Only the animation plays.</summary>
    public bool WithoutMoving { get; set; }

    public void UpdateFromSavedConfig(SavedExpeditionMovementPointConfig savedConfig, SceneObject? point)
    {
        (AnimationName, Duration, EaseType) = (savedConfig.AnimationName, savedConfig.Duration, savedConfig.EaseType);
        (ForceTimeBasedMovement, SkipWaypointWithoutInteractable) = (savedConfig.ForceTimeBasedMovement, savedConfig.SkipWaypointWithoutInteractable);
        TargetPoint = point ?? TargetPoint;
        TargetPoint?.WorldPosition = savedConfig.TargetPointPosition;
    }

    public void UpdateDuration(float duration, bool forceTimeBasedMovement) => (Duration, ForceTimeBasedMovement) = (duration, forceTimeBasedMovement);
}

/// <summary>A walk from point to point.</summary>
public sealed class ExpeditionMovementConfig
{
    public List<ExpeditionMovementPointConfig> MovementPointConfigs { get; set; } = [];

    /// <summary>Takes on a saved walk. Points that it no longer has are only switched off.</summary>
    public void UpdateFromSavedConfig(SavedExpeditionMovementConfig savedConfig, SceneObject spawnHolder)
    {
        var existing = MovementPointConfigs;
        var saved = savedConfig.SavedMovementPointConfigs;
        var parent = existing.Count > 0 ? existing[0].TargetPoint?.Parent : null;
        if (parent == null)
            spawnHolder.Add(parent = new SceneObject("MovementPoints"));

        List<ExpeditionMovementPointConfig> legs = [];
        foreach (var (index, leg) in saved.Index())
        {
            var config = index < existing.Count ? existing[index] : new();
            config.UpdateFromSavedConfig(leg, config.TargetPoint.Exists() ? null : MakePoint(leg.TargetPointName, parent));
            legs.Add(config);
        }

        foreach (var dropped in existing.Skip(saved.Count))
            dropped.TargetPoint?.Active = false;
        MovementPointConfigs = legs;
    }

    private static SceneObject MakePoint(string? name, SceneObject parent)
    {
        var point = new SceneObject(string.IsNullOrEmpty(name) ? "Point" : name);
        parent.Add(point);
        return point;
    }
}

/// <summary>One step of what an item does with the character.</summary>
public sealed record ExpeditionActionMovementSequenceItem(CharacterAction Action, ExpeditionMovementConfig? MovementConfig);

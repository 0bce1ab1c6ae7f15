namespace Oravine.Game.Events.Expedition.World;

/// <summary>How the particles of an interaction look.</summary>
public sealed record InteractionEffectSettings(string? EffectName);

/// <summary>The thing in the world that stands for an interaction, in its present state.</summary>
public class ExpeditionItemStateHolder : Component, ICameraTarget
{
    public string? InteractionId { get; set; }

    public bool IsActivityObstacleItem { get; init; }

    /// <summary>Where the item's tooltip opens.</summary>
    public SceneObject? ToolTipContainer { get; init; }

    public InteractionEffectSettings? InteractionEffectSettings { get; init; }

    public InteractionEffectSettings? OveralayEffectSettings { get; init; }

    /// <summary>The character's animation, when this state has one of its own.</summary>
    public string? ReplacedCharacterInteraction { get; init; }

    public Vector3 Position => Owner.WorldPosition;
}

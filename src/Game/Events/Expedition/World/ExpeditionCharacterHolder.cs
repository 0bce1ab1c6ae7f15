using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The root of the character.</summary>
public class ExpeditionCharacterHolder : Component
{
    public CameraTarget? CameraTarget { get; init; }

    /// <summary>What the marker of a character outside the display points at.</summary>
    public SceneObject? PositionIndicatorTarget { get; init; }

    /// <summary>Seconds for each unit of a walk that was laid down.</summary>
    public float DefaultMoveSpeed { get; init; } = 0.5f;

    public Ease DefaultEaseType { get; init; } = Ease.Linear;

    public CharacterAnimatorConfig? AnimatorConfig { get; init; }

    /// <summary>Plays the character's clips.</summary>
    public ISkeleton? Skeleton { get; init; }

    public NavMeshAgent? NavMeshAgent { get; init; }

    public ExpeditionFreeMoveConfig FreeMoveConfig { get; init; } = new();

    public ScenarioBase? CurrencyThrowScenario { get; init; }

    /// <summary>The clip with which the scenario above is played.</summary>
    public string CurrencyThrowAnimationName { get; init; } = "Generic reward Throw";
}

/// <summary>How the character goes where the player taps. Distances are in units of the world.</summary>
public sealed record ExpeditionFreeMoveConfig
{
    /// <summary>A way this long or longer is not walked: the character appears at its end.</summary>
    public float MaxDistanceAllowedToWalk { get; init; } = 25;

    /// <summary>How far from a spawn the ground is looked for.</summary>
    public float MaxDestinationSampleDistance { get; init; } = 25;

    /// <summary>How far around a spawn that can't be reached other places are tried.</summary>
    public float SampleOriginOffsetFromSpawn { get; init; } = 2;

    /// <summary>A character that is nearer to its item stays where it is.</summary>
    public float MinInteractionTeleportDistance { get; init; } = 3;

    public ScenarioBase? PreTeleportScenario { get; init; }

    public ScenarioBase? PostTeleportScenario { get; init; }
}

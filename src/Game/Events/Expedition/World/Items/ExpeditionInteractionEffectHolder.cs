using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.World.Items;

/// <summary>What is seen around an item while the character works on it.</summary>
public sealed class ExpeditionInteractionEffectHolder : Component
{
    public ScenarioBase? InInteractionScenario { get; init; }

    public ScenarioBase? ProcessInteractionScenario { get; init; }

    public ScenarioBase? OutInteractionScenario { get; init; }

    public ExpeditionParticleEffectExtensionComponent? ParticleEffectExtensionComponent { get; init; }
}

/// <summary>Marks the place where the player has tapped the ground.</summary>
public sealed class ExpeditionNonLinearClickEffect : Component
{
    public ScenarioBase? ReachablePointScenario { get; init; }

    public ScenarioBase? UnreachablePointScenario { get; init; }

    public void ShowEffectAtPosition(Vector3 targetPosition, bool isPointReachable)
    {
        Owner.WorldPosition = targetPosition;
        (isPointReachable ? ReachablePointScenario : UnreachablePointScenario).ExecuteSafe();
    }
}

using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.World.Items;

/// <summary>What an item, such as a gate, does with the character.</summary>
public sealed class ExpeditionItemInteractionAnimationsHolder : Component
{
    /// <summary>Leads the character into the item.</summary>
    public ExpeditionMovementConfig? EnterMovementConfig { get; init; }

    public IReadOnlyDictionary<string, ScenarioBase?> Scenarios { get; init; } = new Dictionary<string, ScenarioBase?>();

    public IReadOnlyDictionary<string, ExpeditionInteractionItemSequence> Sequences { get; init; } =
        new Dictionary<string, ExpeditionInteractionItemSequence>();

    /// <summary>Its first point is moved before it is walked.</summary>
    public ExpeditionMovementConfig? DynamicMovementConfig { get; init; }

    public Task TryRunScenarioByName(string scenarioKey) => Scenarios.GetValueOrDefault(scenarioKey).ExecuteCommandsSafe();

    public ExpeditionMovementConfig? GetMovementConfigForPosition(Vector3 position, float duration)
    {
        if (DynamicMovementConfig is { MovementPointConfigs: [{ TargetPoint: { } target } first, ..] })
        {
            target.WorldPosition = position;
            first.UpdateDuration(duration, forceTimeBasedMovement: true);
        }

        return DynamicMovementConfig;
    }
}

/// <summary>Walks the character leg by leg, each with its own action.</summary>
public sealed record ExpeditionInteractionItemSequence(IReadOnlyList<ExpeditionActionMovementSequenceItem?> Sequence)
{
    public ScenarioBase? PreSequenceScenario { get; init; }

    public ScenarioBase? PostSequenceScenario { get; init; }

    /// <summary>Where the character is put before it begins.</summary>
    public SceneObject? StartPositionTransform { get; init; }

    public async Task RunFullSequenceWithCharacterController(INonLinearCharacterController? characterController)
    {
        if (characterController == null)
            return;

        if (StartPositionTransform.Exists())
            characterController.SetNavMeshAgentPosition(StartPositionTransform.WorldPosition);
        await PreSequenceScenario.ExecuteCommandsSafe();
        foreach (var item in Sequence)
        {
            if (item?.MovementConfig is { MovementPointConfigs.Count: > 0 } movement)
                await characterController.MoveWithConfigAsync(movement, item.Action);
        }

        await PostSequenceScenario.ExecuteCommandsSafe();
    }
}

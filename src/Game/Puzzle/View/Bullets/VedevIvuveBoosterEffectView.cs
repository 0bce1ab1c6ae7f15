using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Puzzle.View.Bullets;

/// <summary>What a booster adds to a shooter while it acts on it.</summary>
public sealed class VedevIvuveBoosterEffectView : Component
{
    public ScenarioBase? InScenario { get; init; }

    public ScenarioBase? OutScenario { get; init; }

    public Task PlayInScenario() => InScenario.ExecuteCommandsSafe();

    public Task PlayOutScenario() => OutScenario.ExecuteCommandsSafe();
}

using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>Comes for a moment when the tree has grown.</summary>
public sealed class TreeOfLifeProgressiveRewardIndicationView : Component
{
    public ScenarioBase? ShowScenario { get; init; }

    public ScenarioBase? HideScenario { get; init; }

    public Task Show() => ShowScenario.ExecuteCommandsSafe();

    public Task Hide() => HideScenario.ExecuteCommandsSafe();
}

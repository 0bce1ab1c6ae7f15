using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>The sounds of a board.</summary>
public sealed class SfxComponentView : InitializableComponentView
{
    public ScenarioBase? MergeSfxScenario { get; init; }

    public ScenarioBase? RemoveSfxScenario { get; init; }

    public ScenarioBase? ResourceCollectionSfxScenario { get; init; }

    public ScenarioBase? SpawnersSpawnSfxScenario { get; init; }

    public override void Initialize()
    {
    }

    public override void Reset()
    {
    }

    public Task PlayMergeSfxScenario() => MergeSfxScenario.ExecuteCommandsSafe();

    public Task PlayRemoveSfxScenario() => RemoveSfxScenario.ExecuteCommandsSafe();

    public Task PlayResourceCollectionSfxScenario() => ResourceCollectionSfxScenario.ExecuteCommandsSafe();

    public Task PlaySpawnerSpawnSfxScenario() => SpawnersSpawnSfxScenario.ExecuteCommandsSafe();
}

using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>The tree in one of its stages.</summary>
/// <param name="effectContainer">Where the effect of its arrival plays.</param>
public sealed class TreeOfLifeStageAssetView(SceneObject? effectContainer) : Component
{
    /// <summary>Which of the library's effects plays when it arrives.</summary>
    public int ResourceGeneratorEffectIndex { get; set; }

    public ScenarioBase? ScenarioIn { get; init; }

    public ScenarioBase? ScenarioOut { get; init; }

    public ScenarioBase? ScenarioGeneratingState { get; init; }

    public ScenarioBase? ScenarioFullState { get; init; }

    public void InstantiateEffect(SceneTemplate? effect)
    {
        if (effectContainer.Exists() && effect != null)
            effectContainer.Add(effect.Create());
    }

    public Task RunInScenario() => ScenarioIn.ExecuteCommandsSafe();

    public Task RunOutScenario() => ScenarioOut.ExecuteCommandsSafe();

    public Task RunGeneratingStateScenario() => ScenarioGeneratingState.ExecuteCommandsSafe();

    public Task RunGeneratorFullStateScenario() => ScenarioFullState.ExecuteCommandsSafe();

    public void StopAnimations()
    {
        foreach (var scenario in (ScenarioBase?[])[ScenarioIn, ScenarioOut, ScenarioGeneratingState, ScenarioFullState])
            scenario.CancelExecutionSafe();
    }

    /// <summary>Takes the whole tree away, not only this component.</summary>
    public new void Destroy()
    {
        StopAnimations();
        ExpeditionParticleTeardownHelper.ClearAndDestroy(Owner);
    }
}

using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.World.Fog;

/// <summary>One bank of fog.</summary>
public sealed class ExpeditionFogHolder : Component
{
    /// <summary>By which an interaction can ask for it to lift.</summary>
    public string FogName { get; init; } = "";

    public IReadOnlyList<InteractionItemSpawnHolder?> HiddenSpawns { get; init; } = [];

    /// <summary>The spawns whose interaction lifts it.</summary>
    public IReadOnlyList<InteractionItemSpawnHolder?> RevealSpawns { get; init; } = [];

    public ScenarioBase? FogRemovalScenario { get; init; }

    public void RemoveImmediately()
    {
        if (this.Exists())
            Owner.Active = false;
    }
}

using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Tunes colours for the space in which the renderer mixes them.</summary>
public sealed class ColorSpaceUnifier : Component
{
    public ScenarioBase? LinearSpaceScenario { get; init; }

    public ScenarioBase? GammaSpaceScenario { get; init; }

    public void Execute() => (Drawing.ColorSpace == ColorSpace.Linear ? LinearSpaceScenario : GammaSpaceScenario).ExecuteSafe();

    protected override void OnStart() => Execute();
}

using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>One step of a tutorial. Its scenario shows it; whoever sees that the player has done it moves the tutorial on.</summary>
public sealed class TutorialStep(ScenarioBase? startScenario = null) : Component
{
    public void StartStep() => startScenario.ExecuteScenarioWithToken(DestroyToken).Forget("GenericTutorial");
}

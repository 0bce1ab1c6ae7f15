using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>One step of a tutorial. Its scenario shows it; whoever sees that the player has done it moves the tutorial on.</summary>
public sealed class TutorialStep(ScenarioBase? startScenario = null) : Component
{
    private const string LogTag = "GenericTutorial";

    public void StartStep() => Play().Forget(LogTag);

    private async Task Play()
    {
        try
        {
            await startScenario.ExecuteScenarioWithToken(DestroyToken);
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"Something went wrong with starting a tutorial step: {e.Message}", LogTag);
        }
    }
}

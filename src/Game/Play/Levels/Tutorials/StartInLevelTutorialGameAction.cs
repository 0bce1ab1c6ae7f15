using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Play.Levels.Tutorials;

/// <summary>Opens a tutorial of the configuration, and is done when its view has closed.</summary>
public sealed class StartInLevelTutorialGameAction(InLevelTutorialGameActionData data, int priority)
    : LevelTutorialGameAction(priority, data.TutorialViewPrefab, data.FeatureToggleName)
{
    protected override async Task<SceneObject?> Load()
    {
        var tutorial = await base.Load();
        if (tutorial == null)
            Logger?.Error("Could not start in level tutorial, data or tutorial view prefab is null", InLevelTutorialFlowService.LogTag);
        else if (tutorial.Get<TutorialView>() == null)
            Logger?.Error($"Could not start in level tutorial, tutorial prefab named {tutorial.Name} does not contain TutorialView component!", InLevelTutorialFlowService.LogTag);
        return tutorial;
    }
}

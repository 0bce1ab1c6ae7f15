using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Introduces a blocker.</summary>
public abstract class BlockerTutorialController(
    FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, string tutorialId, Func<VedevIvuveWorld, bool> isIn, string? address = null)
    : VedevIvuveTriggerTutorialBase<VedevIvuveLevelInitializedSignal>(tutorials, tutorialId, address)
{
    protected override bool ShouldShowTutorial() => puzzle.CurrentLevelState?.World is { } world && isIn(world);

    protected static bool HasView(VedevIvuveWorld world, string viewType) =>
        world.GetEntitiesWithComponent<ViewComponent>().Any(entity => entity.GetComponent<ViewComponent>().ViewTypeId == viewType);

    protected static bool HasExtraLayer(VedevIvuveWorld world, string viewType) =>
        world.GetEntitiesWithComponent<ExtraLayerViewComponent>().Any(entity => entity.GetComponent<ExtraLayerViewComponent>().ViewTypeId == viewType);
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Introduces a blocker.</summary>
public abstract class BlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, string tutorialId, string? address = null)
    : VedevIvuveTriggerTutorialBase<VedevIvuveLevelInitializedSignal>(tutorials, tutorialId, address)
{
    protected VedevIvuveWorld? World => puzzle.CurrentLevelState?.World;

    protected abstract bool IsIn(VedevIvuveWorld world);

    protected override bool ShouldShowTutorial() => World is { } world && IsIn(world);

    protected override GameAction CreateTutorialAction(IAsset tutorialAsset) => new BlockerTutorialAction(GetActionPriority(), tutorialAsset, GetTutorialId());
}

/// <summary>Introduces a blocker that is seen from the start.</summary>
public abstract class BoardBlockerTutorialController(
    FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, string tutorialId, Func<VedevIvuveWorld, bool> isIn, string? address = null)
    : BlockerTutorialController(tutorials, puzzle, tutorialId, address)
{
    protected override bool IsIn(VedevIvuveWorld world) => isIn(world);

    protected static bool HasView(VedevIvuveWorld world, string viewType) =>
        world.GetEntitiesWithComponent<ViewComponent>().Any(entity => entity.GetComponent<ViewComponent>().ViewTypeId == viewType);
}

/// <summary>Reports when the blocker's lesson appears, and when it is closed.</summary>
public sealed class BlockerTutorialAction(int priority, IAsset? tutorialAsset, string tutorialId) : VedevIvuveGenericTutorialAction(priority, tutorialAsset, tutorialId)
{
    private IAppCycleAnalyticsService _analytics = null!;
    private IReadOnlyPlayerProgress _player = null!;

    [Inject]
    public void Inject(IAppCycleAnalyticsService analytics, IReadOnlyPlayerProgress player) => (_analytics, _player) = (analytics, player);

    protected override void OnShown()
    {
        base.OnShown();
        Report(isShown: true);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Report(isShown: false);
    }

    private void Report(bool isShown) => _analytics.SendTutorialStepEvent(TutorialId, _player.Progress, isShown);
}

using Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>The lessons of the boards. In the order of their bindings, several that come with one level are queued.</summary>
[RootInstaller]
public sealed class PuzzleTutorialsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        var settings = TutorialSettings.Load();
        bind.Instance(settings);
        foreach (var (address, lessons) in settings.Tutorials)
            Templates.Register(address, () => LessonTemplates.Build(address, lessons));

        bind.Single<TutorialTargets>();
        bind.Single<VedevIvuveTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveLevelTutorialFlowService>().AsInterfaces();
        bind.Single<VedevIvuveLevelTutorialFlowController>().AsInterfaces();
        bind.Single<FirstEncounterTutorials>();

        bind.Single<VedevIvuveHolderThreeMachinesTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveAddSlotTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveHolderMergeTutorialController>().AsInterfaces();
        bind.Single<VedevIvuvePropellerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveClawTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveIceBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveCrateBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveHiddenShooterTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveConnectedShootersTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveLockedQueueTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveWeightBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveJokerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveExtraSkateboardTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveFireworkTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveGateBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveFlippingJellyTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveChainBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveBricksBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveHiddenPixelBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveMergedPixelBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveRemovableWallBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveColorChangingBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveCupcakeTrayBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveHalfJellyBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveAccordionBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveNestingJellyBlockerTutorialController>().AsInterfaces();
        bind.Single<VedevIvuveBlockedHolderSlotTutorialController>().AsInterfaces();
    }
}

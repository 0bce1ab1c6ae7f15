using Oravine.Game.Play.Boosters.InLevel;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Play.Boosters.Propeller;
using Oravine.Game.Play.Boosters.ShooterPicker;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Creation;
using Oravine.Game.Puzzle.Rules.Analytics;
using Oravine.Game.Puzzle.Rules.Blockers;
using Oravine.Game.Puzzle.Rules.Deadlocks;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.Rules.Replays;
using Oravine.Game.Puzzle.Rules.Shooting;
using Oravine.Game.Puzzle.Rules.Treadmill;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>
/// The puzzle's rules. The order of the bindings is behaviour: in it the services start, stop and hear the same signal,
/// and the treadmill moves before anybody looks for a win.
/// </summary>
[RootInstaller]
public sealed class VedevIvuveInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(_ => VedevIvuveConfiguration.Load());
        bind.Single<ComponentParsersFactory>();
        bind.Single<EntityCreatorRegistry>().AsInterfaces();
        bind.Single<VedevIvuveLevelLoader>();
        bind.Single<BoardLoop>().AsInterfacesAndSelf().Order(-100);
        bind.Single<BoardDoor>().AsInterfacesAndSelf();
        bind.Single<BoardReplay>();

        bind.Single<DamageSystem>().AsInterfacesAndSelf();
        bind.Single<UnlockSystem>().AsInterfaces();
        bind.Single<TreadmillEndLoop>().AsInterfaces();
        bind.Single<TreadmillController>().AsInterfacesAndSelf();
        bind.Single<TreadmillPlacement>().AsInterfacesAndSelf();
        bind.Single<TreadmillTrays>().AsInterfacesAndSelf();
        bind.Single<TreadmillLandings>().AsInterfacesAndSelf();
        bind.Single<TreadmillFiring>().AsInterfacesAndSelf();
        bind.Single<ShooterFiringSystem>();
        bind.Single<BulletFlights>().AsInterfacesAndSelf();
        bind.Single<BoardClock>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveAnimationsScheduler>().AsInterfaces().Order(-99);
        bind.Single<VedevIvuveGoalController>().AsInterfaces();
        bind.Single<VedevIvuveGridController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveMachineQueueController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveConnectedShootersController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveColorMatcherController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveMachineDestroyerController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveMachineQueueViewController>().AsInterfaces();
        bind.Single<KeyFlights>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveHolderController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveUILockService>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveTutorialUILockService>().AsInterfaces();
        bind.Single<VedevIvuveForceAllCellsClearedService>().AsInterfaces();
        bind.Single<VedevIvuveQueueItemBlockingService>().AsInterfaces();
        bind.Single<MachineTaps>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveUnlockController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuvePairedBlockerController>().AsInterfacesAndSelf();
        bind.Single<SelectableMachines>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveToggledLockedController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveHiddenPixelController>().AsInterfaces();
        bind.Single<OverlayRevealSystem>().AsInterfaces();
        bind.Single<CollectableSystem>().AsInterfaces();
        bind.Single<HolderUnlockSystem>().AsInterfaces();
        bind.Single<VedevIvuveColorPhasesController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveNestingJellyController>().AsInterfaces();
        bind.Single<VedevIvuveBlockerCupcakeTrayController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveBlockerCrateController>().AsInterfacesAndSelf();
        bind.Single<PropellerStateProvider>().AsInterfacesAndSelf();
        bind.Single<PropellerTargets>();
        bind.Single<VedevIvuveShooterPickerBoosterController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuvePropellerBoosterController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveBoosterController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveWinStreakController>().AsInterfaces();
        bind.Single<PreBoosterProviderContainer>().AsInterfaces();
        bind.Single<VedevIvuveExtraTrayPreBoosterController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuveJokerPreBoosterController>().AsInterfacesAndSelf();
        bind.Single<FireworkTargets>();
        bind.Single<VedevIvuveFireworkPreBoosterController>().AsInterfacesAndSelf();
        bind.Single<VedevIvuvePreBoostersController>().AsInterfaces();
        bind.Single<BlockerRemover>();
        bind.Single<VedevIvuveAutoRemoveBlockerController>().AsInterfaces();
        bind.Single<VedevIvuveAnalyticsService>().AsInterfaces();
        bind.Single<VedevIvuveAnalyticsTimeTracker>().AsInterfaces();
        bind.Single<VedevIvuveInLevelTutorialAnalyticsController>().AsInterfaces();
        bind.Single<VedevIvuvePlayOnController>().AsInterfaces();
        bind.Single<VedevIvuveController>().AsInterfacesAndSelf();
    }
}

using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

public sealed class VedevIvuveIceBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(tutorials, puzzle, targets, "VedevIvuveIceBlockerTutorial", static item => Wears(item, ViewTypeIds.Ice));

public sealed class VedevIvuveCrateBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(tutorials, puzzle, targets, "VedevIvuveCrateTutorial", static item => Wears(item, ViewTypeIds.Crate));

public sealed class VedevIvuveHiddenShooterTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(
        tutorials, puzzle, targets, "VedevIvuveHiddenShooterTutorial",
        static item => item.HasComponent<HiddenShooterComponent>() && item.HasComponent<ShooterComponent>());

public sealed class VedevIvuveLockedQueueTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(tutorials, puzzle, targets, "VedevIvuveLockedQueueTutorial", static item => Is(item, ViewTypeIds.Lock));

public sealed class VedevIvuveWeightBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(tutorials, puzzle, targets, "VedevIvuveWeightTutorial", static item => Is(item, ViewTypeIds.Weight));

public sealed class VedevIvuveFlippingJellyTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(
        tutorials, puzzle, targets, "VedevIvuveLockedJelliesTutorial",
        static item => item.HasComponent<ToggledComponent>() && Is(item, ViewTypeIds.FlippingJellyMachine));

public sealed class VedevIvuveHalfJellyBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(tutorials, puzzle, targets, "VedevIvuveHalfJellyTutorial", static item => Is(item, ViewTypeIds.PairShooter));

public sealed class VedevIvuveNestingJellyBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(
        tutorials, puzzle, targets, "VedevIvuveNestingJellyBlockerTutorial",
        static item => item.HasComponent<ColorPhasesComponent>() && item.HasComponent<ShooterComponent>(),
        "VedevIvuveNestingJellyTutorial");

public sealed class VedevIvuveBlockedHolderSlotTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveHolderBlockerTutorial", static world => world.CountEntitiesWithComponent<HolderLockComponent>() > 0);

public sealed class VedevIvuveConnectedShootersTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle, TutorialTargets targets)
    : QueueBlockerTutorialController(
        tutorials, puzzle, targets, "VedevIvuveConnectedShootersTutorial",
        static item => item.HasComponent<ShooterComponent>() && item.HasComponent<GroupComponent>())
{
    // A shooter under ice or in a crate has a group of its own.
    protected override bool IsInView(VedevIvuveWorld world, Entity item) =>
        world.GetEntitiesInGroup(item.GetComponent<GroupComponent>().GroupId) is { Count: > 1 } group
        && group.TrueForAll(member => !member.HasComponent<ShooterComponent>() || base.IsInView(world, member));
}

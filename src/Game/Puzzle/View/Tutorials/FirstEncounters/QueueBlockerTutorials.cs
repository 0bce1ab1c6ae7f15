using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

public sealed class VedevIvuveIceBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveIceBlockerTutorial", static world => HasExtraLayer(world, ViewTypeIds.Ice));

public sealed class VedevIvuveCrateBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveCrateTutorial", static world => HasExtraLayer(world, ViewTypeIds.Crate));

public sealed class VedevIvuveHiddenShooterTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveHiddenShooterTutorial", static world => world.GetEntitiesWithComponent<HiddenShooterComponent>().Any(static item => item.HasComponent<ShooterComponent>()));

public sealed class VedevIvuveLockedQueueTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveLockedQueueTutorial", static world => HasView(world, ViewTypeIds.Lock));

public sealed class VedevIvuveWeightBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveWeightTutorial", static world => HasView(world, ViewTypeIds.Weight));

public sealed class VedevIvuveFlippingJellyTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveLockedJelliesTutorial", static world => world.GetEntitiesWithComponent<ToggledComponent>().Any(static jelly => jelly.TryGetComponent<ViewComponent>(out var view) && view.ViewTypeId == ViewTypeIds.FlippingJellyMachine));

public sealed class VedevIvuveHalfJellyBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveHalfJellyTutorial", static world => HasView(world, ViewTypeIds.PairShooter));

public sealed class VedevIvuveNestingJellyBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveNestingJellyBlockerTutorial", static world => world.GetEntitiesWithComponent<ColorPhasesComponent>().Any(static item => item.HasComponent<ShooterComponent>()), "VedevIvuveNestingJellyTutorial");

public sealed class VedevIvuveBlockedHolderSlotTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveHolderBlockerTutorial", static world => world.CountEntitiesWithComponent<HolderLockComponent>() > 0);

public sealed class VedevIvuveConnectedShootersTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BlockerTutorialController(tutorials, puzzle, "VedevIvuveConnectedShootersTutorial", AreAnyConnected)
{
    // A shooter under ice or in a crate has a group of its own.
    private static bool AreAnyConnected(VedevIvuveWorld world) => world.GetEntitiesWithComponent<ShooterComponent>()
        .Any(shooter => shooter.TryGetComponent<GroupComponent>(out var group) && world.GetEntitiesInGroup(group.GroupId) is { Count: > 1 });
}

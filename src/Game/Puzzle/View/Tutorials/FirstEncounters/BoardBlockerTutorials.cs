using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

public sealed class VedevIvuveGateBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveGateBlockerTutorial", static world => HasView(world, ViewTypeIds.Gate));

public sealed class VedevIvuveChainBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveChainBlockerTutorial", static world => HasView(world, ViewTypeIds.Chain));

public sealed class VedevIvuveBricksBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveBricksWallTutorial", static world => HasView(world, ViewTypeIds.BlockedArea));

public sealed class VedevIvuveHiddenPixelBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveMysteryCubesTutorial", static world => world.CountEntitiesWithComponent<HiddenPixelComponent>() > 0);

public sealed class VedevIvuveMergedPixelBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveCubeBlockTutorial", static world => HasView(world, ViewTypeIds.MergedPixel));

public sealed class VedevIvuveRemovableWallBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveHedgeTutorial", static world => HasView(world, ViewTypeIds.RemovableWall));

public sealed class VedevIvuveColorChangingBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(
        tutorials, puzzle, "VedevIvuveColorChangingBlockerTutorial",
        static world => world.GetEntitiesWithComponent<ColorPhasesComponent>().Any(static item => !item.HasComponent<ShooterComponent>()),
        "VedevIvuveColorChangingTutorial");

public sealed class VedevIvuveCupcakeTrayBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveCupcakeBoxTutorial", static world => HasView(world, ViewTypeIds.CupcakeTrayBlocker));

public sealed class VedevIvuveAccordionBlockerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuveController puzzle)
    : BoardBlockerTutorialController(tutorials, puzzle, "VedevIvuveAccordionBlockerTutorial", static world => HasView(world, ViewTypeIds.Accordion), "VedevIvuveAccordionTutorial");

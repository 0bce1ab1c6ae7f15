using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Warns a beginner when the holder begins to fill.</summary>
public sealed class VedevIvuveHolderThreeMachinesTutorialController(
    FirstEncounterTutorials tutorials, IVedevIvuveTutorialController beginners, IConfigDefaultsService configDefaults)
    : VedevIvuveTriggerTutorialBase<VedevIvuveHolderMachineAddedSignal, int>(tutorials, "VedevIvuveHolderTutorial", priority: 2)
{
    protected override bool ShouldShowTutorial(int machineCount) =>
        beginners.IsGameFtueEnabled && machineCount >= configDefaults.GetClientDefault("min_shooters_in_holder_tutorial", 3);
}

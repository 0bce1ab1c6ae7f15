using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Warns a beginner when the holder begins to fill.</summary>
public sealed class VedevIvuveHolderThreeMachinesTutorialController(
    FirstEncounterTutorials tutorials, VedevIvuveTutorialController beginners, IConfigDefaultsService configDefaults)
    : VedevIvuveTriggerTutorialBase(tutorials, "VedevIvuveHolderTutorial", priority: 2)
{
    private int _machineCount;

    public override Task InitializeAsync()
    {
        SignalBus.Get<VedevIvuveHolderMachineAddedSignal>().Subscribe(OnMachineAdded);
        return Task.CompletedTask;
    }

    public override Task DeinitializeAsync()
    {
        SignalBus.Get<VedevIvuveHolderMachineAddedSignal>().Unsubscribe(OnMachineAdded);
        return Task.CompletedTask;
    }

    protected override bool ShouldShowTutorial() =>
        beginners.IsGameFtueEnabled && _machineCount >= configDefaults.GetClientDefault("min_shooters_in_holder_tutorial", 3);

    private void OnMachineAdded(int machineCount)
    {
        _machineCount = machineCount;
        OnSignalReceived();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Marks the queue items that the shooter picker can take: the free ones for which the treadmill has room.</summary>
public sealed class SelectableMachines(VedevIvuveConnectedShootersController connectedShooters, VedevIvuvePairedBlockerController pairs)
    : IVedevIvuveService
{
    private VedevIvuveLevelState _state = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>().Subscribe(Mark);
        SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>().Subscribe(Unmark);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>().Unsubscribe(Mark);
        SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>().Unsubscribe(Unmark);
        _state = null!;
    }

    public IEnumerable<int> Find() => _state.MachineQueue.SelectMany(column => column).Where(IsSelectable);

    private void Mark() => SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Invoke(Find().ToHashSet());

    private static void Unmark() => SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>().Invoke(null);

    private bool IsSelectable(int machineId)
    {
        var members = connectedShooters.GetConnectedMachines(machineId);
        if (IsLocked(machineId))
            return false;

        // Half of a pair goes straight to its other half and needs no room.
        return pairs.TryFindPartner(machineId, out _)
            || !members.Exists(IsLocked) && members.Count <= _state.MaxTreadmillMachines - _state.TreadmillMachineCount.Value;
    }

    private bool IsLocked(int machineId) => _state.World.Has<LockedComponent>(machineId);
}

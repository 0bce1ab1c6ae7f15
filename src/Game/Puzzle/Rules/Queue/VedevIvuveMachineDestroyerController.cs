using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Takes shooters out of the level. It ignores those that still have bullets.</summary>
public sealed class VedevIvuveMachineDestroyerController(VedevIvuveConnectedShootersController connectedShooters, ILogger logger)
    : IMachineDestroyer, IVedevIvuveService
{
    private const string Tag = "MachineDestroyer";

    private VedevIvuveLevelState? _state;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => _state = state;

    public void DeinitializeLevel() => _state = null;

    public void DestroyMachine(
        int machineId, VedevIvuveMachineDestroyAnimationType animationType, VedevIvuveMachineDestroyLocation? forcedLocation = null)
    {
        if (FindMachine(machineId) is not { } machine)
            return;
        if (!machine.TryGetComponent<GroupComponent>(out var group) || !connectedShooters.IsGlueShooterGroup(group.GroupId))
            DestroySingleMachine(_state!, machineId, animationType, forcedLocation);
        else if (AreAllConnectedMachinesEmpty(group.GroupId))
            DestroyGluedGroup(_state!, group.GroupId, animationType);
    }

    public void DestroyMachineAndDisconnectFromGroup(int machineId, VedevIvuveMachineDestroyAnimationType animationType)
    {
        if (FindMachine(machineId) is not { } machine)
            return;
        if (machine.TryGetComponent<GroupComponent>(out var group) && connectedShooters.IsGlueShooterGroup(group.GroupId))
        {
            // Without its group nobody would know that it holds a place on the treadmill.
            if (!_state!.TreadmillMachines.Contains(machineId) && IsMachineBeingAddedToConveyor(_state, machine))
                _state.TreadmillMachineCount.Value--;
            _state.World.RemoveComponentFromEntity<GroupComponent>(machineId);
            SignalBus.Get<VedevIvuveMachineDisconnectedFromGroupSignal>().Invoke(machineId, group.GroupId);
        }
        DestroySingleMachine(_state!, machineId, animationType, null);
    }

    public bool AreAllConnectedMachinesEmpty(int groupId)
    {
        foreach (var machine in _state!.World.GetEntitiesWithComponent<ShooterComponent>())
            if (machine.GetComponent<ShooterComponent>().Amount.Value > 0
                && machine.TryGetComponent<GroupComponent>(out var group)
                && group.GroupId == groupId)
                return false;
        return true;
    }

    public bool AreAllConnectedMachinesEmptyByMachineId(int machineId)
        => _state!.World.GetEntity(machineId) is not { } machine
            || machine.TryGetComponent<GroupComponent>(out var group) && AreAllConnectedMachinesEmpty(group.GroupId);

    private Entity? FindMachine(int machineId)
    {
        if (_state == null)
            logger.Warning($"Cannot destroy machine {machineId} - level state not initialized", Tag);
        else if (_state.World.GetEntity(machineId) is { } machine)
            return machine;
        else
            logger.Warning($"Cannot destroy machine {machineId} - entity not found", Tag);
        return null;
    }

    private void DestroyGluedGroup(VedevIvuveLevelState state, int groupId, VedevIvuveMachineDestroyAnimationType animationType)
    {
        var members = new List<int>();
        foreach (var machine in state.World.GetEntitiesWithComponent<GroupComponent>())
            if (machine.GetComponent<GroupComponent>().GroupId == groupId)
                members.Add(machine.Id);
        foreach (var id in members)
            DestroySingleMachine(state, id, animationType, null);
        SignalBus.Get<VedevIvuveConnectedGroupDestroyedSignal>().Invoke(groupId);
    }

    private void DestroySingleMachine(
        VedevIvuveLevelState state,
        int machineId,
        VedevIvuveMachineDestroyAnimationType animationType,
        VedevIvuveMachineDestroyLocation? forcedLocation)
    {
        if (state.World.GetEntity(machineId) is not { } machine
            || machine.TryGetComponent<ShooterComponent>(out var shooter) && shooter.Amount.Value > 0)
            return;

        var location = VedevIvuveMachineDestroyLocation.Queue;
        if (state.MachineHolder.Remove(machineId))
            location = VedevIvuveMachineDestroyLocation.Holder;
        SignalBus.Get<VedevIvuveRemoveItemFromQueueSignal>().Invoke(machineId);
        if (state.ExtraHolder.Remove(machineId))
            location = VedevIvuveMachineDestroyLocation.ExtraHolder;

        if (state.TreadmillMachines.Remove(machineId))
        {
            state.TreadmillMachineCount.Value--;
            location = VedevIvuveMachineDestroyLocation.Treadmill;
        }
        else if (IsMachineBeingAddedToConveyor(state, machine))
            state.TreadmillMachineCount.Value--;

        state.UpdateTotalMachineCount();
        SignalBus.Get<VedevIvuveDestroyMachineSignal>()
            .Invoke(new VedevIvuveDestroyMachineSignalPayload(machineId, animationType, forcedLocation ?? location));
        state.World.DestroyEntity(machineId);

        if (animationType != VedevIvuveMachineDestroyAnimationType.Merger
            && (forcedLocation ?? location) is VedevIvuveMachineDestroyLocation.Holder or VedevIvuveMachineDestroyLocation.ExtraHolder)
            SignalBus.Get<VedevIvuveHolderReorderedSignal>().Invoke();
    }

    // The others of a glued group hold their places on the treadmill from the moment of the tap.
    private bool IsMachineBeingAddedToConveyor(VedevIvuveLevelState state, Entity machine)
        => machine.HasComponent<ShooterComponent>()
            && machine.TryGetComponent<GroupComponent>(out var group)
            && state.MachineGroupsBeingAddedToConveyor.Contains(group.GroupId)
            && connectedShooters.IsConnected(machine.Id);
}

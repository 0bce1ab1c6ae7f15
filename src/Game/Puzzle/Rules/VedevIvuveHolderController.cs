using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>The holder: it takes in shooters that come back from a lap, says when it is full, and hands tapped ones out.</summary>
public sealed class VedevIvuveHolderController(
    IConnectedShooters connectedShooters,
    IMachineDestroyer machineDestroyer,
    IVedevIvuveUILockService uiLock,
    IReadOnlyList<IShooterPickingBooster> pickingBoosters) : IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private VedevIvuveLevelState _state = null!;

    // While set, this controller holds the input lock.
    private bool _isHolderFull;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveTryToPlaceMachineSignal>(), ActivateMachineFromHolderIfExists)
            .On(SignalBus.Get<VedevIvuvePlayOnActivatedSignal>(), UnlockUIOnContinue)
            .On(SignalBus.Get<VedevIvuveDestroyMachineSignal>(), OnMachineDestroyed);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        UnlockUIOnContinue();
        _state = null!;
    }

    /// <summary>Takes in a shooter that has finished its lap; false when there is no place, and it has to ride on.</summary>
    public bool ReturnMachineToHolder(int machineId)
    {
        var holder = _state.MachineHolder;
        if (holder.Contains(machineId))
            return true;

        var capacity = _state.UsableHolderCapacity;
        if (holder.Count >= capacity)
        {
            AnnounceFullHolder(machineId);
            return false;
        }

        holder.Add(machineId);
        _state.UpdateTotalMachineCount();
        _state.MachinesReturnedToHolder.Add(machineId);
        if (holder.Count == capacity)
            _state.HolderReachedFullCount++;

        if (HasMergeOptions())
            SignalBus.Get<VedevIvuveHolderMergeAvailableSignal>().Invoke(null);
        SignalBus.Get<VedevIvuveHolderMachineAddedSignal>().Invoke(holder.Count);
        SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>().Invoke(machineId);
        return true;
    }

    public void OnMachinePlacedOnTreadmill(int machineId)
    {
        if (_state.MachineHolder.Remove(machineId))
            _state.UpdateTotalMachineCount();
    }

    public bool HasMergeOptions() => VedevIvuveMergeUtility.HasMergeOptions(_state, connectedShooters);

    public List<MergeInfo> MergeMachinesByColor()
        => VedevIvuveMergeUtility.MergeMachinesByColor(_state, connectedShooters, machineDestroyer);

    // The level fails over this, so it is told once, and never when the board is clear: those who still ride have won.
    private void AnnounceFullHolder(int machineId)
    {
        if (_isHolderFull || _state.RemainingCells.Value == 0)
            return;
        _isHolderFull = true;
        uiLock.Lock(this);
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(machineId);
    }

    private void ActivateMachineFromHolderIfExists(int machineId)
    {
        foreach (var booster in pickingBoosters)
            if (booster.IsActive)
                return;

        if (_state.MachineHolder.Contains(machineId))
            SignalBus.Get<VedevIvuveMachineClickedSignal>().Invoke(VedevIvuveMachineClickedSignal.Source.Holder, machineId);
        else if (_state.ExtraHolder.Contains(machineId))
            SignalBus.Get<VedevIvuveMachineClickedSignal>().Invoke(VedevIvuveMachineClickedSignal.Source.ExtraHolder, machineId);
    }

    // A shooter that never came back has needed one tap only.
    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload machine)
    {
        if (!_state.MachinesReturnedToHolder.Contains(machine.EntityId))
            _state.ShootersOneClickRemoved++;
    }

    private void UnlockUIOnContinue()
    {
        if (!_isHolderFull)
            return;
        _isHolderFull = false;
        uiLock.Release(this);
    }
}

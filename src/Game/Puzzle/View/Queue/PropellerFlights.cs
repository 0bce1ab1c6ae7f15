using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Holder;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>Shows how the propeller carries a shooter over the board, lets it fire round about, and brings it back if it is still needed.</summary>
public sealed class PropellerFlights(
    VedevIvuveMachinesView machines, VedevIvuveMachineQueueView queue, VedevIvuveHolderView holder, VedevIvuveGridView grid) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private VedevIvuveMachineView? _flying;

    public void Initialize()
    {
        _subscriptions
            .On(SignalBus.Get<VedevIvuvePropellerLiftsSignal>(), OnLifts)
            .On(SignalBus.Get<VedevIvuveBulletFiredSignal>(), OnBulletFired)
            .On(SignalBus.Get<VedevIvuvePropellerReturnsSignal>(), OnReturns)
            .On(SignalBus.Get<VedevIvuvePropellerBoosterEndedSignal>(), OnEnded);
    }

    public void Cleanup()
    {
        _subscriptions.Clear();
        _flying = null;
    }

    private void OnLifts(int machineId, VedevIvuveCellData? firstTarget)
    {
        _flying = machines.GetMachine(machineId);
        _flying?.TakeOff(grid.GridCenterWorldPosition, firstTarget is { } cell ? grid.GetCellWorldPosition(cell.X, cell.Y) : null);
    }

    private void OnBulletFired(VedevIvuveBulletFiredSignalPayload bullet)
    {
        if (_flying?.EntityId == bullet.MachineId)
            _flying.AimAt(grid.GetCellWorldPosition(bullet.TargetCell.X, bullet.TargetCell.Y));
    }

    private void OnReturns(int machineId, float seconds) => _flying?.FlyBack(seconds);

    private void OnEnded()
    {
        if (_flying is not { } machine)
            return;
        _flying = null;
        machine.EndFlight();

        // Its row may have moved on meanwhile.
        holder.UpdateHolderPositions();
        queue.CloseUp();
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Keeps the queue's columns: only a head may go, and what moves up to the head is revealed or, if a key, used.</summary>
public sealed class VedevIvuveMachineQueueController(
    IVedevIvuveMachineQueueViewController queueMoves,
    IReadOnlyList<IShooterPickingBooster> pickingBoosters) : IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private VedevIvuveLevelState _state = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _subscriptions
            .On(SignalBus.Get<VedevIvuveTryToPlaceMachineSignal>(), OnTryToPlaceMachine)
            .On(SignalBus.Get<VedevIvuveMachineBecameHeadSignal>(), OnMachineBecameHead)
            .On(SignalBus.Get<VedevIvuveRemoveItemFromQueueSignal>(), OnRemoveItemFromQueue)
            .On(SignalBus.Get<VedevIvuveLevelStartedSignal>(), OnLevelStarted);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _state = null!;
    }

    // Nothing leaves before a key that heads its column from the start, so nobody would ever announce it.
    private void OnLevelStarted(VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        foreach (var column in state.MachineQueue)
            if (column.Count > 0)
                OnMachineBecameHead(column[0]);
    }

    private void OnTryToPlaceMachine(int machineId)
    {
        foreach (var booster in pickingBoosters)
            if (booster.IsActive)
                return;
        if (_state.MachineQueue.Find(column => column.Contains(machineId)) is not { } queue)
            return;

        if (!_state.World.Has<FireworkComponent>(machineId))
            _state.TotalShootersTapped++;
        if (queue[0] == machineId)
            SignalBus.Get<VedevIvuveMachineClickedSignal>().Invoke(VedevIvuveMachineClickedSignal.Source.Queue, machineId);
        else
            SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Invoke(machineId, MachineClickDeniedReason.NotAtHead);
    }

    private void OnMachineBecameHead(int machineId)
    {
        if (!_state.World.Has<UnlockComponent>(machineId))
            return;
        var column = _state.MachineQueue.FindIndex(column => column.Count > 0 && column[0] == machineId);
        if (column >= 0)
            queueMoves.HandleKeyActivationAsync(machineId, column, fromShooterPicker: false).Forget();
    }

    private void OnRemoveItemFromQueue(int machineId)
    {
        if (_state.MachineQueue.Find(column => column.Contains(machineId)) is not { } column)
            return;
        var wasHead = column[0] == machineId;
        column.Remove(machineId);
        if (!wasHead || column.Count == 0)
            return;

        _state.RevealHiddenShooter(column[0]);
        SignalBus.Get<VedevIvuveMachineBecameHeadSignal>().Invoke(column[0]);
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Moves columns up when something has left them, sends keys to what they open and takes away opened queue locks.</summary>
public sealed class VedevIvuveMachineQueueViewController(
    BoardClock clock,
    VedevIvuveConfiguration configuration,
    KeyFlights keyFlights,
    ILogger logger) : IVedevIvuveMachineQueueViewController, IVedevIvuveService
{
    private const string KeyTag = "VedevIvuveKeyActivation";

    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private readonly HashSet<int> _activatingKeys = [];
    private HashSet<int> _crateGroupIds = [];
    private VedevIvuveLevelState _state = null!;

    // The columns whose locks are on their way out, one entry for each lock; they move up when it is gone.
    private readonly List<int> _lockRemovalColumns = [];

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        _crateGroupIds = [.. layout.FindCrateGroupIds()];
        _subscriptions
            .On(SignalBus.Get<VedevIvuveUnlockCompletedSignal>(), OnUnlockCompleted)
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), (_, _) => ShiftColumns())
            .On(SignalBus.Get<VedevIvuveDestroyMachineSignal>(), OnMachineDestroyed)
            .On(SignalBus.Get<VedevIvuvePropellerBoosterEndedSignal>(), ShiftColumns)
            .On(SignalBus.Get<VedevIvuveDeadlockPlayOnActivatedSignal>(), ShiftColumns);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _activatingKeys.Clear();
        _lockRemovalColumns.Clear();
        _state = null!;
    }

    public async Task HandleKeyActivationAsync(int keyEntityId, int columnIndex, bool fromShooterPicker)
    {
        var state = _state;
        var column = state.MachineQueue[columnIndex];
        if (!state.World.Has<UnlockComponent>(keyEntityId)
            || !column.Contains(keyEntityId)
            || !_activatingKeys.Add(keyEntityId))
            return;

        try
        {
            keyFlights.Begin(keyEntityId, isPicked: fromShooterPicker);
            await clock.Board.Wait(configuration.ShootersAnimationsConfiguration.KeyActivationQueueUnlockDelay);

            // The items before the key may have left meanwhile.
            var wasHead = column.FirstOrDefault() == keyEntityId;
            if (!column.Remove(keyEntityId))
                return;

            state.UpdateTotalMachineCount();
            if (wasHead || fromShooterPicker)
                await ShiftColumn(columnIndex);
            if (wasHead)
                AnnounceHead(column);
            SignalBus.Get<VedevIvuveKeyActivationCompletedSignal>().Invoke();
        }
        catch (Exception error)
        {
            logger.Error($"HandleKeyActivationAsync failed for key {keyEntityId}: {error}", KeyTag);
        }
        finally
        {
            _activatingKeys.Remove(keyEntityId);
        }
    }

    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed)
    {
        if (destroyed.DestroyLocation != VedevIvuveMachineDestroyLocation.Treadmill
            && !clock.Has(VedevIvuvePauseReason.PropellerBooster))
            ShiftColumns();
    }

    private void ShiftColumns()
    {
        for (var column = 0; column < _state.MachineQueue.Count; column++)
            if (!_lockRemovalColumns.Contains(column))
                SignalBus.Get<VedevIvuveQueueColumnShiftedSignal>().Invoke(column);
    }

    // The next step waits only until the items have set off; their moves end on their own.
    private Task ShiftColumn(int column)
    {
        SignalBus.Get<VedevIvuveQueueColumnShiftedSignal>().Invoke(column);
        return clock.Movement.Wait(configuration.ShootersAnimationsConfiguration.ProgressInQueueNextDelay);
    }

    private void OnUnlockCompleted(int groupId)
    {
        if (!_crateGroupIds.Contains(groupId))
        {
            RemoveQueueLocks(groupId).Forget();
            return;
        }

        foreach (var column in _state.MachineQueue)
            if (column.Count > 0 && IsOfGroup(column[0], groupId) && _state.World.GetEntity(column[0])!.HasComponent<ShooterComponent>())
                SignalBus.Get<VedevIvuveMachineBecameHeadSignal>().Invoke(column[0]);
    }

    private async Task RemoveQueueLocks(int groupId)
    {
        var state = _state;
        for (var index = 0; index < state.MachineQueue.Count; index++)
        {
            var column = state.MachineQueue[index];
            var lockId = column.FindLast(id => IsOfGroup(id, groupId) && state.World.GetEntity(id)!.HasComponent<DestroyOnUnlockedComponent>());
            if (lockId == 0)
                continue;

            column.Remove(lockId);
            _lockRemovalColumns.Add(index);
            try
            {
                await clock.Board.Wait(configuration.ShootersAnimationsConfiguration.QueueLockRemovalDuration);
                SignalBus.Get<VedevIvuveDestroyMachineSignal>().Invoke(new VedevIvuveDestroyMachineSignalPayload(
                    lockId, VedevIvuveMachineDestroyAnimationType.Normal, VedevIvuveMachineDestroyLocation.Queue));
                state.UpdateTotalMachineCount();
                state.World.DestroyEntity(lockId);
                await ShiftColumn(index);
                AnnounceHead(column);
            }
            finally
            {
                _lockRemovalColumns.Remove(index);
            }
        }
    }

    private void AnnounceHead(List<int> column)
    {
        if (column.Count == 0)
            return;
        _state.RevealHiddenShooter(column[0]);
        SignalBus.Get<VedevIvuveMachineBecameHeadSignal>().Invoke(column[0]);
    }

    private bool IsOfGroup(int machineId, int groupId)
        => _state.World.GetEntity(machineId) is { } machine
            && machine.TryGetComponent<GroupComponent>(out var group)
            && group.GroupId == groupId;
}

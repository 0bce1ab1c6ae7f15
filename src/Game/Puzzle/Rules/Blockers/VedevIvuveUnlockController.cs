using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Counts what the layout's unlock conditions ask for, and opens the group of each condition that is met.</summary>
public sealed class VedevIvuveUnlockController(ILogger logger) : IVedevIvuveService
{
    private readonly Subscriptions _subscriptions = new() { IsGuarded = false };
    private readonly OrderedDictionary<int, UnlockConditionData> _conditions = [];
    private readonly HashSet<int> _leftQueue = [];
    private HashSet<int> _crateGroupIds = [];
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        _crateGroupIds = [.. layout.FindCrateGroupIds()];
        foreach (var condition in layout.UnlockConditions)
        {
            condition.Progress.Value = 0;
            _conditions[condition.Id] = condition;
        }
        _subscriptions
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnMachinePlacedOnTreadmill)
            .On(SignalBus.Get<VedevIvuveDestroyMachineSignal>(), OnMachineDestroyed)
            .On(SignalBus.Get<VedevIvuveCellDamagedSignal>(), OnCellDamaged);
    }

    public void DeinitializeLevel()
    {
        _subscriptions.Clear();
        _conditions.Clear();
        _leftQueue.Clear();
        _world = null!;
    }

    public void ForceUnlockCondition(int conditionId)
    {
        if (!_conditions.TryGetValue(conditionId, out var condition))
            return;
        condition.Progress.Value = condition.Goal;
        Unlock(conditionId);
    }

    private void OnMachinePlacedOnTreadmill(Source source, int machineId)
    {
        if (source is not (Source.Queue or Source.ShooterPicker))
            return;
        _leftQueue.Add(machineId);
        CountRemovedMachine(_world.GetEntity(machineId));
    }

    // A shooter that is emptied while it waits in the queue has left it too. Half of a pair that flies from the queue to its
    // other half is reported as destroyed in the queue, but was counted when it set off.
    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed)
    {
        if (destroyed.DestroyLocation == VedevIvuveMachineDestroyLocation.Queue && !_leftQueue.Contains(destroyed.EntityId))
            CountRemovedMachine(_world.GetEntity(destroyed.EntityId));
    }

    // Crates count shooters by themselves.
    private void CountRemovedMachine(Entity? machine)
    {
        if (machine != null && !machine.HasComponent<JokerComponent>())
            Count(condition => !_crateGroupIds.Contains(condition.Id) && condition.MatchesQueueRemovedShooter(machine));
    }

    // Every hit on a grouped cell counts as a destroyed cell; an ungrouped one counts when it goes.
    private void OnCellDamaged(VedevIvuveCellDamagedPayload damage)
    {
        if (damage.GroupId == 0 && !damage.Destroyed)
            return;
        if (damage is { GroupDestroyed: true, GroupCellsDestroyed: { } cells })
            foreach (var cell in cells)
                Count(condition => condition.MatchesDestroyedCell(cell.ColorIndex));
        else
            Count(condition => condition.MatchesDestroyedCell(damage.CellColorId));
    }

    private void Count(Func<UnlockConditionData, bool> matches)
    {
        for (var i = 0; i < _conditions.Count; i++)
        {
            var (id, condition) = _conditions.GetAt(i);
            if (condition.Progress.Value >= condition.Goal || !matches(condition))
                continue;
            condition.Progress.Value++;
            logger.Info($"Unlock condition {id} progress: {condition.Progress.Value}/{condition.Goal}", "VedevIvuveUnlock");
            if (condition.Progress.Value >= condition.Goal)
                Unlock(id);
        }
    }

    private void Unlock(int groupId)
    {
        SignalBus.Get<VedevIvuveUnlockCompletedSignal>().Invoke(groupId);

        var unlocked = new List<int>();
        foreach (var item in _world.GetEntitiesWithComponent<LockedComponent>())
            if (item.HasComponent<QueueItemComponent>() && item.TryGetComponent<GroupComponent>(out var group) && group.GroupId == groupId)
                unlocked.Add(item.Id);
        foreach (var id in unlocked)
        {
            _world.RemoveComponentFromEntity<LockedComponent>(id);
            _world.RemoveComponentFromEntity<ExtraLayerViewComponent>(id);
        }

        if (_world.GetEntitiesInGroup(groupId)?.FindAll(member => member.HasComponent<GridLayerComponent>()) is not { Count: > 0 } blockers)
            return;
        foreach (var blocker in blockers)
            _world.DestroyGridEntity(blocker);
        _world.UnregisterGroup(groupId);
        GroupRemoval.Announce(groupId, blockers);
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Crates over shooters: each opens when enough shooters of its colour have gone.</summary>
public sealed class VedevIvuveBlockerCrateController(VedevIvuveConnectedShootersController connectedShooters, ILogger logger)
    : IVedevIvuveService
{
    private readonly OrderedDictionary<int, UnlockConditionData> _crateConditionsByGroupId = [];
    private readonly NestingJellyPhases _jellyPhases = new();
    private VedevIvuveLevelState _state = null!;

    // The shooter whose hit last destroyed a cell: what goes elsewhere because of it is shown as its work.
    private int _lastContributingShooterId;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        var crateGroupIds = layout.FindCrateGroupIds();
        foreach (var condition in layout.UnlockConditions)
            if (crateGroupIds.Contains(condition.Id))
            {
                condition.Progress.Value = 0;
                _crateConditionsByGroupId[condition.Id] = condition;
            }
        LogWrongCrates();

        _jellyPhases.Subscribe(state.World, OnNestingJellyPhaseFinished);
        SignalBus.Get<VedevIvuveDestroyMachineSignal>().Subscribe(OnMachineDestroyed);
        SignalBus.Get<VedevIvuveCellDamagedSignal>().Subscribe(OnCellDamaged);
    }

    public void DeinitializeLevel()
    {
        _jellyPhases.Unsubscribe();
        SignalBus.Get<VedevIvuveDestroyMachineSignal>().Unsubscribe(OnMachineDestroyed);
        SignalBus.Get<VedevIvuveCellDamagedSignal>().Unsubscribe(OnCellDamaged);
        _crateConditionsByGroupId.Clear();
        _lastContributingShooterId = 0;
        _state = null!;
    }

    /// <summary>The shooter in the crate of a group, while it is covered.</summary>
    public static Entity? FindCrateShooter(VedevIvuveWorld world, int groupId) => world.GetEntitiesInGroup(groupId)?.Find(member
        => member.HasComponent<QueueItemComponent>() && IsInCrate(member));

    public static bool IsInCrate(Entity shooter)
        => shooter.TryGetComponent<ExtraLayerViewComponent>(out var cover) && cover.ViewTypeId == ViewTypeIds.Crate;

    /// <summary>Frees the shooter in a crate.</summary>
    public static void OpenCrate(VedevIvuveWorld world, int groupId)
    {
        if (FindCrateShooter(world, groupId) is not { } shooter)
            return;
        SignalBus.Get<VedevIvuveUnlockCompletedSignal>().Invoke(groupId);
        world.RemoveComponentFromEntity<LockedComponent>(shooter.Id);
        world.RemoveComponentFromEntity<ExtraLayerViewComponent>(shooter.Id);
        SignalBus.Get<VedevIvuveCrateRemovedSignal>().Invoke(groupId, shooter.Id);
    }

    private void OnCellDamaged(VedevIvuveCellDamagedPayload damage)
    {
        if (damage is { Destroyed: true, ShooterEntityId: > 0 })
            _lastContributingShooterId = damage.ShooterEntityId;
    }

    // Two halves that merge in the holder are no destroyed shooter.
    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed)
    {
        var isHalfJellyMerge = destroyed is
        {
            AnimationType: VedevIvuveMachineDestroyAnimationType.None,
            DestroyLocation: VedevIvuveMachineDestroyLocation.Holder,
        };
        if (!isHalfJellyMerge
            && _state.World.GetEntity(destroyed.EntityId) is { } machine
            && !machine.HasComponent<JokerComponent>()
            && machine.TryGetComponent<ColorComponent>(out var color))
            ApplyClear(machine, color.ColorIndex, destroyed.DestroyLocation == VedevIvuveMachineDestroyLocation.Treadmill);
    }

    private void OnNestingJellyPhaseFinished(Entity jelly, VedevIvuveShooterColorLayerChangedPayload change)
        => ApplyClear(jelly, change.OldColorIndex, _state.TreadmillMachines.Contains(jelly.Id));

    private void ApplyClear(Entity machine, int colorIndex, bool wasOnTreadmill)
    {
        foreach (var (groupId, condition) in _crateConditionsByGroupId.ToArray())
        {
            if (condition.Progress.Value >= condition.Goal || condition.ColorIndex < 0 || condition.ColorIndex != colorIndex)
                continue;

            // A glued shooter counts when nobody in its group has a bullet left.
            if (!connectedShooters.IsConnected(machine.Id))
                Advance(groupId, condition, ContributingShooter(machine.Id, wasOnTreadmill));
            else if (connectedShooters.GetConnectedMachines(machine.Id).TrueForAll(member => member == machine.Id || _state.BulletsOf(member) <= 0))
                Advance(groupId, condition, ContributingShooter(machine.Id, wasOnTreadmill: false));
        }
    }

    private void Advance(int groupId, UnlockConditionData condition, int contributingShooterId)
    {
        condition.Progress.Value++;
        SignalBus.Get<VedevIvuveBlockerDamagedSignal>()
            .Invoke(contributingShooterId, new VedevIvuveBlockerDamagedPayload(ViewTypeIds.Crate, groupId));
        if (condition.Progress.Value < condition.Goal)
            return;
        _crateConditionsByGroupId.Remove(groupId);
        OpenCrate(_state.World, groupId);
    }

    private int ContributingShooter(int machineId, bool wasOnTreadmill)
    {
        if (wasOnTreadmill)
            return machineId;
        return _state.TreadmillMachines.Contains(_lastContributingShooterId) ? _lastContributingShooterId : 0;
    }

    private void LogWrongCrates()
    {
        foreach (var item in _state.World.GetEntitiesWithComponent<ExtraLayerViewComponent>())
            if (!IsInCrate(item))
                continue;
            else if (item.HasComponent<HiddenShooterComponent>())
                logger.Error($"Crate blocker cannot cover a hidden shooter (entity {item.Id})", "CrateBlocker");
            else if (item.HasComponent<ToggledComponent>())
                logger.Error($"Crate blocker cannot cover a locked jelly (entity {item.Id})", "CrateBlocker");
    }
}

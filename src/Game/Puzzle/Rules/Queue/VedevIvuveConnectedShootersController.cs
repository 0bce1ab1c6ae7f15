using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>The glued groups: two to five queue items that share a group and can only be taken together.</summary>
public sealed class VedevIvuveConnectedShootersController(ILogger logger) : IConnectedShooters, IVedevIvuveService
{
    private readonly Dictionary<int, int> _entityIdToGroupId = [];
    private readonly Dictionary<int, List<int>> _groupIdToEntityIds = [];
    private VedevIvuveLevelState _state = null!;

    /// <summary>The members of every glued group in their order, as they stand now.</summary>
    public IReadOnlyDictionary<int, List<int>> Groups => _groupIdToEntityIds;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        BuildGroups();
        SignalBus.Get<VedevIvuveConnectedGroupDestroyedSignal>().Subscribe(OnGroupDestroyed);
        SignalBus.Get<VedevIvuveMachineDisconnectedFromGroupSignal>().Subscribe(OnMachineDisconnected);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveConnectedGroupDestroyedSignal>().Unsubscribe(OnGroupDestroyed);
        SignalBus.Get<VedevIvuveMachineDisconnectedFromGroupSignal>().Unsubscribe(OnMachineDisconnected);
        _entityIdToGroupId.Clear();
        _groupIdToEntityIds.Clear();
        _state = null!;
    }

    /// <summary>True for the former members of a destroyed group too.</summary>
    public bool IsConnected(int machineId) => _entityIdToGroupId.ContainsKey(machineId);

    /// <summary>The machine's group, or -1.</summary>
    public int GetGroupId(int machineId) => _entityIdToGroupId.GetValueOrDefault(machineId, -1);

    public List<int> GetConnectedMachines(int machineId)
        => _entityIdToGroupId.TryGetValue(machineId, out var group) && _groupIdToEntityIds.TryGetValue(group, out var members)
            ? [.. members]
            : [machineId];

    public List<int> GetEntityIdsByGroupId(int groupId) => _groupIdToEntityIds.TryGetValue(groupId, out var members) ? [.. members] : [];

    public bool IsGlueShooterGroup(int groupId) => _groupIdToEntityIds.ContainsKey(groupId);

    public bool IsAnyConnectedMachineLocked(int machineId) => GetConnectedMachines(machineId)
        .Exists(member => member != machineId && _state.World.Has<LockedComponent>(member));

    /// <summary>Whether the whole group can go: in each column, nothing but groups that are going stands before its first member.</summary>
    public bool AreAllConnectedMachinesAvailable(int machineId)
    {
        var members = GetConnectedMachines(machineId);
        if (members.Count == 1)
            return true;
        foreach (var column in _state.MachineQueue)
        {
            var first = column.FindIndex(members.Contains);
            if (first >= 0 && !IsMachineAvailable(column[first]))
                return false;
        }
        return true;
    }

    public bool IsMachineAvailable(int machineId)
    {
        if (_state.World.GetEntity(machineId) == null)
            return false;
        foreach (var column in _state.MachineQueue)
            if (column.IndexOf(machineId) is >= 0 and var index)
                return column.GetRange(0, index).TrueForAll(IsGoing);
        return _state.MachineHolder.Contains(machineId)
            || _state.ExtraHolder.Contains(machineId)
            || _state.TreadmillMachines.Contains(machineId);
    }

    private bool IsGoing(int machineId)
        => _state.World.GetEntity(machineId) is { } machine
            && machine.TryGetComponent<GroupComponent>(out var group)
            && _state.MachineGroupsBeingAddedToConveyor.Contains(group.GroupId);

    private void BuildGroups()
    {
        var found = new OrderedDictionary<int, List<Entity>>();
        foreach (var item in _state.World.GetEntitiesWithComponent<QueueItemComponent>())
        {
            if (!item.TryGetComponent<GroupComponent>(out var group))
                continue;
            if (!found.TryGetValue(group.GroupId, out var members))
                found.Add(group.GroupId, members = []);
            members.Add(item);
        }

        foreach (var (groupId, members) in found)
        {
            // Ice, crates and locks have groups of one: that is how their condition finds them.
            if (members is [var single] && single.HasComponent<LockedComponent>())
                continue;
            if (members.Count is < 2 or > 5)
            {
                logger.Warning($"Glue group {groupId} has invalid size {members.Count}, skipping", "ConnectedShooters");
                continue;
            }
            _groupIdToEntityIds[groupId] = [.. members.OrderBy(item => item.GetComponent<GroupComponent>().SequenceIndex).Select(item => item.Id)];
            foreach (var item in members)
                _entityIdToGroupId[item.Id] = groupId;
        }
    }

    private void OnGroupDestroyed(int groupId) => _groupIdToEntityIds.Remove(groupId);

    private void OnMachineDisconnected(int machineId, int groupId)
    {
        _entityIdToGroupId.Remove(machineId);
        if (!_groupIdToEntityIds.TryGetValue(groupId, out var members))
            return;

        members.Remove(machineId);
        if (members.Count > 1)
            return;

        // The last one left is a plain shooter again.
        foreach (var last in members)
        {
            _entityIdToGroupId.Remove(last);
            _state.World.RemoveComponentFromEntity<GroupComponent>(last);
        }
        _groupIdToEntityIds.Remove(groupId);
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Blockers;

/// <summary>Cupcake trays on the board: every destroyed shooter takes a cupcake of its colour, and an empty tray goes.</summary>
public sealed class VedevIvuveBlockerCupcakeTrayController : IVedevIvuveService
{
    private readonly OrderedDictionary<int, CupcakeTrayComponent> _trays = [];
    private readonly NestingJellyPhases _jellyPhases = new();
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        foreach (var corner in _world.GetEntitiesWithComponent<CupcakeTrayComponent>())
            if (corner.TryGetComponent<GroupComponent>(out var group))
                _trays[group.GroupId] = corner.GetComponent<CupcakeTrayComponent>();
        _jellyPhases.Subscribe(_world, (jelly, change) => RemoveCupcake(change.OldColorIndex, jelly.Id));
        SignalBus.Get<VedevIvuveDestroyMachineSignal>().Subscribe(OnMachineDestroyed);
    }

    public void DeinitializeLevel()
    {
        _jellyPhases.Unsubscribe();
        SignalBus.Get<VedevIvuveDestroyMachineSignal>().Unsubscribe(OnMachineDestroyed);
        _trays.Clear();
        _world = null!;
    }

    /// <summary>Takes a whole tray away at once.</summary>
    public void AutoRemoveCupcakeTray(int groupId)
    {
        _trays.Remove(groupId);
        if (_world.GetEntitiesInGroup(groupId) is not { Count: > 0 } members)
            return;
        foreach (var member in members.ToArray())
            _world.DestroyGridEntity(member);
        _world.UnregisterGroup(groupId);
        SignalBus.Get<VedevIvuveCupcakeTrayDestroyedSignal>().Invoke(groupId);
    }

    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed)
    {
        if (_world.GetEntity(destroyed.EntityId) is { } machine
            && !machine.HasComponent<JokerComponent>()
            && machine.TryGetComponent<ColorComponent>(out var color))
            RemoveCupcake(color.ColorIndex, machine.Id);
    }

    private void RemoveCupcake(int colorIndex, int machineId)
    {
        foreach (var (groupId, tray) in _trays.ToArray())
        {
            var unit = tray.Units.FindIndex(unit => !unit.IsRemoved && unit.ColorIndex == colorIndex);
            if (unit >= 0)
            {
                tray.Units[unit].IsRemoved = true;
                SignalBus.Get<VedevIvuveCupcakeUnitRemovedSignal>().Invoke(groupId, new VedevIvuveCupcakeRemovedPayload(unit));
                SignalBus.Get<VedevIvuveCupcakeRemovedSignal>().Invoke(machineId);
            }
            if (tray.Units.TrueForAll(cupcake => cupcake.IsRemoved))
                AutoRemoveCupcakeTray(groupId);
            if (unit >= 0)
                return;
        }
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>
/// Makes room when the player goes on after a full holder: everything on the treadmill comes off it, and the holder
/// keeps all but one of its places filled; the rest waits in the extra holder.
/// </summary>
public sealed class VedevIvuvePlayOnController(IConnectedShooters connectedShooters) : IVedevIvuveService
{
    private VedevIvuveLevelState _state = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Subscribe(OnPlayOnActivated);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuvePlayOnActivatedSignal>().Unsubscribe(OnPlayOnActivated);
        _state = null!;
    }

    /// <summary>The machines in their order, but with those that are glued together side by side.</summary>
    public List<int> GetMachinesInGroupedOrder(List<int> machines)
    {
        var ordered = new List<int>();
        foreach (var id in machines)
            foreach (var member in (List<int>)[.. connectedShooters.GetConnectedMachines(id), id])
                if (machines.Contains(member) && !ordered.Contains(member))
                    ordered.Add(member);
        return ordered;
    }

    private void OnPlayOnActivated()
    {
        var machines = GetMachinesInGroupedOrder([.. _state.MachineHolder, .. _state.TreadmillMachines]);
        var kept = Math.Clamp(_state.UsableHolderCapacity - 1, 0, machines.Count);
        var moved = machines.GetRange(kept, machines.Count - kept);

        // End the laps of all shooters on the treadmill; the views lay both rows out anew.
        foreach (var id in _state.TreadmillMachines)
            _state.World.RemoveComponentFromEntity<TreadmillProgressComponent>(id);
        _state.TreadmillMachines.Clear();
        _state.TreadmillMachineCount.Value = 0;
        _state.MachineHolder.Clear();
        _state.MachineHolder.AddRange(machines.GetRange(0, kept));
        _state.ExtraHolder.AddRange(moved);

        _state.UpdateTotalMachineCount();
        SignalBus.Get<VedevIvuveMachinesMovedToExtraHolderSignal>().Invoke(moved);
    }
}

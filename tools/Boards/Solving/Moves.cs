using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Tools.Boards.Solving;

/// <summary>A shooter that can be sent now, with the friends that are glued to it.</summary>
internal readonly record struct Move(LevelTap Tap, int MachineId, List<int> Members);

/// <summary>Lists the taps that count at this moment of a level.</summary>
internal sealed class Moves(LevelRun run)
{
    private readonly VedevIvuveConnectedShootersController _connected = run.Container.Resolve<VedevIvuveConnectedShootersController>();
    private readonly MachineTaps _taps = run.Container.Resolve<MachineTaps>();

    public IEnumerable<Move> All()
    {
        if (run.State.TreadmillMachineCount.Value >= run.State.MaxTreadmillMachines || run.State.MachineGroupsBeingAddedToConveyor.Count > 0)
            yield break;
        foreach (var (tap, machineId) in Taps())
            if (_connected.GetConnectedMachines(machineId) is var members && CanGo(machineId, members))
                yield return new Move(tap, machineId, members);
    }

    /// <summary>The fireworks that lie at the head of a column. They need no place on the treadmill.</summary>
    public IEnumerable<LevelTap> Fireworks()
        => from one in Taps()
           where run.State.World.GetEntity(one.MachineId)?.TryGetComponent<FireworkComponent>(out var firework) == true && !firework.IsActivated
           select one.Tap;

    private IEnumerable<(LevelTap Tap, int MachineId)> Taps()
    {
        var state = run.State;
        for (var slot = 0; slot < state.MachineHolder.Count; slot++)
            yield return (new LevelTap('h', slot, run.Time), state.MachineHolder[slot]);
        for (var slot = 0; slot < state.ExtraHolder.Count; slot++)
            yield return (new LevelTap('e', slot, run.Time), state.ExtraHolder[slot]);
        for (var column = 0; column < state.MachineQueue.Count; column++)
            if (state.MachineQueue[column] is [var head, ..])
                yield return (new LevelTap('q', column, run.Time), head);
    }

    private bool CanGo(int machineId, List<int> members)
    {
        var state = run.State;
        if (state.World.GetEntity(machineId)?.HasComponent<ShooterComponent>() != true)
            return false;
        foreach (var member in members)
            if (state.World.GetEntity(member) is not { } one
                || one.HasComponent<LockedComponent>()
                || state.TreadmillMachines.Contains(member)
                || _taps.IsReturningToHolder(member))
                return false;
        return state.TreadmillMachineCount.Value + members.Count <= state.MaxTreadmillMachines
            && _connected.AreAllConnectedMachinesAvailable(machineId);
    }
}

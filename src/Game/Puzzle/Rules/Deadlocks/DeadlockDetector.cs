using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Treadmill;
using Oravine.Game.Puzzle.Rules.Blockers;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Puzzle.Rules.Deadlocks;

/// <summary>Looks whether blockers leave the player without a move, and which. Their order decides which of them goes first.</summary>
internal sealed class DeadlockDetector(
    VedevIvuveLevelState state,
    VedevIvuveLevelLayout layout,
    VedevIvuveColorMatcherController colorMatcher,
    VedevIvuveConnectedShootersController connectedShooters)
{
    private static readonly TreadmillEdge[] AllEdges = [TreadmillEdge.Bottom, TreadmillEdge.Right, TreadmillEdge.Top, TreadmillEdge.Left];

    /// <summary>Blocked heads alone are no reason to fail: a shooter that is out may still hit something.</summary>
    public BlockerMap? FindFailingDeadlock()
    {
        if (FindCoveringTrays() is { } trays)
            return trays;
        if (CanAnyMachineHit() || FindBlockedHeads() is not { } heads)
            return null;
        if (FindNestedJellies() is { Count: > 0 } jellies)
            heads.Insert(0, DeadlockType.NestedJellyBlocker, [.. jellies, .. heads.Remove(DeadlockType.NestedJellyBlocker, out var more) ? more : []]);
        return heads;
    }

    /// <summary>Blocked heads alone are reason enough to help the player.</summary>
    public BlockerMap? FindRemovableDeadlock()
    {
        if (FindCoveringTrays() is { } trays)
            return trays;
        if (FindBlockedHeads() is not { } heads)
            return null;
        return FindNestedJellies() is { Count: > 0 } jellies && !CanAnyMachineHit()
            ? new BlockerMap { [DeadlockType.NestedJellyBlocker] = jellies }
            : heads;
    }

    // Cupcake trays, when every coloured cell that is left lies under a lock.
    private BlockerMap? FindCoveringTrays()
    {
        var trays = new List<int>();
        foreach (var corner in state.World.GetEntitiesWithComponent<CupcakeTrayComponent>())
            trays.Add(corner.Id);
        if (trays.Count == 0)
            return null;

        var hasColor = false;
        for (var x = 0; x < state.GridWidth; x++)
            for (var y = 0; y < state.GridHeight; y++)
            {
                var cells = state.World.GetAllCellsAt(x, y);
                if (!cells.Exists(cell => cell.HasComponent<ColorComponent>()))
                    continue;
                hasColor = true;
                if (!cells.Exists(cell => cell.HasComponent<LockedComponent>()))
                    return null;
            }
        return hasColor ? new BlockerMap { [DeadlockType.CupcakeBlocker] = trays } : null;
    }

    // With nothing to hit there is nobody who fails to hit it.
    private bool CanAnyMachineHit()
    {
        var colors = FindTargetableColors();
        return colors.Count == 0 || MachinesOut().Any(id => state.BulletsOf(id) > 0
            && state.World.GetEntity(id) is { } machine
            && (machine.HasComponent<JokerComponent>()
                || machine.TryGetComponent<ColorComponent>(out var color)
                    && colors.Any(cell => colorMatcher.CanMachineShootCell(color.ColorIndex, cell))));
    }

    private HashSet<int> FindTargetableColors()
    {
        var colors = new HashSet<int>();
        var lines = new List<int>();
        foreach (var edge in AllEdges)
        {
            TreadmillFiringOrder.GetColumnOrRowRange(edge, state.GridWidth, state.GridHeight, lines);
            foreach (var line in lines)
                if (TreadmillFiringOrder.GetFirstCellOnEdge(edge, line, state.GridWidth, state.GridHeight, IsOccupied) is { } first
                    && !state.World.GetAllCellsAt(first.X, first.Y).Exists(cell => cell.HasComponent<LockedComponent>())
                    && state.World.GetCellAt(first.X, first.Y, GridLayer.Layer1) is { } target
                    && target.TryGetComponent<ColorComponent>(out var color))
                    colors.Add(color.ColorIndex);
        }
        return colors;
    }

    private List<int> FindNestedJellies()
        => [.. MachinesOut().Where(id => state.World.GetEntity(id) is { } machine && IsNestedJelly(machine))];

    private IEnumerable<int> MachinesOut() => state.ExtraHolder.Concat(state.MachineHolder).Concat(state.TreadmillMachines);

    private bool IsOccupied(int x, int y)
        => state.World.GetCellAt(x, y, GridLayer.Layer2) != null || state.World.GetCellAt(x, y, GridLayer.Layer1) != null;

    // Null when some column's head can be taken; empty columns neither help nor block.
    private BlockerMap? FindBlockedHeads()
    {
        var blockers = new BlockerMap();
        foreach (var column in state.MachineQueue)
        {
            if (column.Count == 0 || state.World.GetEntity(column[0]) is not { } head)
                continue;
            if (IsPickable(head))
                return null;

            var blocker = connectedShooters.GetConnectedMachines(head.Id).Find(IsLocked) is > 0 and var locked ? locked : head.Id;
            var type = TypeOf(state.World.GetEntity(blocker)!);
            if (!blockers.TryGetValue(type, out var ids))
                blockers.Add(type, ids = []);
            ids.Add(blocker);
        }
        return blockers;
    }

    private bool IsPickable(Entity head)
        => head.HasComponent<NonBlockingQueueItemComponent>()
            || head.HasComponent<ShooterComponent>()
                && !head.HasComponent<LockedComponent>()
                && !connectedShooters.IsAnyConnectedMachineLocked(head.Id)
                && connectedShooters.AreAllConnectedMachinesAvailable(head.Id);

    private bool IsLocked(int machineId) => state.World.Has<LockedComponent>(machineId);

    private DeadlockType TypeOf(Entity item)
    {
        if (VedevIvuveBlockerCrateController.IsInCrate(item))
            return DeadlockType.CrateBlocker;
        if (IsNestedJelly(item))
            return DeadlockType.NestedJellyBlocker;
        if (item.HasComponent<ToggledComponent>() && item.HasComponent<LockedComponent>())
            return DeadlockType.LockedJellyBlocker;
        if (!item.TryGetComponent<GroupComponent>(out var group)
            || layout.UnlockConditions.Find(condition => condition.Id == group.GroupId) is not { } condition)
            return DeadlockType.Unknown;
        if (condition.Condition == UnlockConditionType.DestroyCells)
            return DeadlockType.ConeBlocker;
        return condition.ColorIndex >= 0 ? DeadlockType.WeightBlocker : DeadlockType.IceBlocker;
    }

    private static bool IsNestedJelly(Entity item) => item.HasComponent<ColorPhasesComponent>() && item.HasComponent<ShooterComponent>();
}

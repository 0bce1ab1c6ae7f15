using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Shooting;

/// <summary>Settles what a hit does to a cell and its group. All of it has happened before the damage is announced.</summary>
public sealed class DamageSystem(IMachineDestroyer machineDestroyer, IActivePropellerProvider propeller) : IVedevIvuveService
{
    private VedevIvuveLevelState _state = null!;

    private VedevIvuveWorld World => _state.World;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => _state = state;

    public void DeinitializeLevel() => _state = null!;

    /// <summary>False while anything at this place is locked.</summary>
    public bool CanDamageCell(int x, int y, bool bypassLockChecks)
        => bypassLockChecks || !IsLocked(x, y, GridLayer.Layer1) && !IsLocked(x, y, GridLayer.Layer2);

    /// <summary>One hit; null when there was nothing that could take it.</summary>
    public VedevIvuveCellDamagedPayload? DamageCell(int x, int y, int shooterEntityId, int shooterColorId)
    {
        if (!CanDamageCell(x, y, propeller.PropellerBypassLockChecks)
            || World.GetCellAt(x, y, GridLayer.Layer1) is not { } cell
            || !cell.TryGetComponent<DamageComponent>(out var damage))
            return null;

        // A plain cell may name a group, and joins none.
        var group = cell.TryGetComponent<GroupComponent>(out var named) && World.GetEntitiesInGroup(named.GroupId)?.Contains(cell) == true ? named : null;
        var health = group != null ? VedevIvuveWorldUtilities.GetGroupHealth(World, group.GroupId) : HealthOf(cell);
        var remainingHealth = damage.Type == DamageType.DestroyEntireGroup ? 0 : health - 1;
        var isDestroyed = remainingHealth < 1;
        var payload = new VedevIvuveCellDamagedPayload(
            x, y, 1, remainingHealth, isDestroyed, shooterEntityId, shooterColorId,
            CellColorId: cell.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : -1,
            GroupId: group?.GroupId ?? 0,
            ViewTypeId: cell.TryGetComponent<ViewComponent>(out var view) ? view.ViewTypeId : null,
            InitialGroupSize: group == null ? 0 : World.GetEntitiesInGroup(group.GroupId)?.Count ?? 0);

        var groupCells = Apply(damage.Type, cell, group);
        if (groupCells != null || isDestroyed && payload.GroupId > 0)
            payload = payload with { GroupDestroyed = true, GroupCellsDestroyed = groupCells };

        SignalBus.Get<VedevIvuveCellDamagedSignal>().Invoke(payload);
        return payload;
    }

    // Returns the cells that went together, when the type takes the whole group.
    private List<VedevIvuveCellData>? Apply(DamageType type, Entity cell, GroupComponent? group)
    {
        switch (type)
        {
            // A cell that names no group is one by itself.
            case DamageType.DestroyCell:
            case DamageType.DestroyEntireGroup when group == null:
                DamageAndDestroyIfNeeded(cell);
                break;
            case DamageType.DestroyTail when group != null:
                DamageTail(group.GroupId);
                break;
            case DamageType.DestroyEntireGroup:
                return DestroyGroup(cell, group!.GroupId);
            case DamageType.DestroyGroupWhenHealthDepleted when group != null:
                DamageMergedCell(cell, group.GroupId);
                break;
        }
        return null;
    }

    // The cell with the highest sequence index goes, wherever the group was hit.
    private void DamageTail(int groupId)
    {
        Entity? tail = null;
        var highest = -1;
        foreach (var member in World.GetEntitiesInGroup(groupId) ?? [])
            if (member.GetComponent<GroupComponent>().SequenceIndex is var index && index > highest)
                (tail, highest) = (member, index);

        if (tail != null && tail.TryGetComponent<PositionComponent>(out var position) && DamageAndDestroyIfNeeded(tail))
            SignalBus.Get<VedevIvuveTailCellDestroyedSignal>().Invoke(position.X, position.Y);
    }

    private void DamageMergedCell(Entity cell, int groupId)
    {
        if (!cell.TryGetComponent<HealthComponent>(out var health))
            return;
        health.Health--;
        if (VedevIvuveWorldUtilities.GetGroupHealth(World, groupId) > 0)
            return;
        foreach (var member in CopyGroup(groupId))
            DestroyCell(member);
    }

    private List<VedevIvuveCellData>? DestroyGroup(Entity hitCell, int groupId)
    {
        var members = CopyGroup(groupId);
        if (members.Length == 0)
            return null;

        var cells = new List<VedevIvuveCellData>();
        var cellsByColor = new OrderedDictionary<int, int>();
        foreach (var member in members)
            if (member.TryGetComponent<PositionComponent>(out var position) && member.TryGetComponent<ColorComponent>(out var color))
            {
                cells.Add(new VedevIvuveCellData(position.X, position.Y, color.ColorIndex));
                cellsByColor[color.ColorIndex] = cellsByColor.GetValueOrDefault(color.ColorIndex) + 1;
            }

        // The bullet that hit has paid for one cell.
        if (hitCell.TryGetComponent<ColorComponent>(out var hitColor) && cellsByColor.ContainsKey(hitColor.ColorIndex))
            cellsByColor[hitColor.ColorIndex]--;

        foreach (var member in members)
            DamageAndDestroyIfNeeded(member);
        World.UnregisterGroup(groupId);

        foreach (var (color, count) in cellsByColor)
            for (var i = 0; i < count; i++)
                if (!ShootersDeductBalancingUtility.TryDeductSingleBullet(_state, color, machineDestroyer, skipJokers: true, propeller))
                    break;
        return cells;
    }

    private bool DamageAndDestroyIfNeeded(Entity cell)
    {
        if (cell.TryGetComponent<HealthComponent>(out var health) && --health.Health > 0)
            return false;
        DestroyCell(cell);
        return true;
    }

    private void DestroyCell(Entity cell)
    {
        if (!cell.TryGetComponent<PositionComponent>(out var position))
            return;
        if (cell.TryGetComponent<GroupComponent>(out var group))
            World.UnregisterEntityFromGroup(group.GroupId, cell);
        World.DestroyEntity(cell.Id);
        World.SetCellAt(position.X, position.Y, 0, GridLayer.Layer1);
        _state.RemainingCells.Value--;
        _state.CellsDestroyed.Value++;
    }

    // Group lists change while their members go.
    private Entity[] CopyGroup(int groupId) => World.GetEntitiesInGroup(groupId)?.ToArray() ?? [];

    private bool IsLocked(int x, int y, GridLayer layer) => World.GetCellAt(x, y, layer)?.HasComponent<LockedComponent>() ?? false;

    private static int HealthOf(Entity cell) => cell.TryGetComponent<HealthComponent>(out var health) ? health.Health : 1;
}

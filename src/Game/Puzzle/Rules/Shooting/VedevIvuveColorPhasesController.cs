using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Rules.Shooting;

/// <summary>Gives a colour-changing group its next colour when the present one has taken its hits.</summary>
public sealed class VedevIvuveColorPhasesController : IVedevIvuveService
{
    private readonly Dictionary<int, GroupPhase> _groups = [];
    private VedevIvuveWorld _world = null!;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _world = state.World;
        foreach (var cell in _world.GetEntitiesWithComponent<ColorPhasesComponent>())
            if (cell.TryGetComponent<GroupComponent>(out var group) && cell.GetComponent<ColorPhasesComponent>().Phases is { Count: > 0 } phases)
                _groups[group.GroupId] = new GroupPhase(phases);
        SignalBus.Get<VedevIvuveCellDamagedSignal>().Subscribe(OnCellDamaged);
    }

    public void DeinitializeLevel()
    {
        SignalBus.Get<VedevIvuveCellDamagedSignal>().Unsubscribe(OnCellDamaged);
        _groups.Clear();
        _world = null!;
    }

    public int GetRemainingHitsInCurrentPhase(int groupId)
        => _groups.TryGetValue(groupId, out var group) ? group.Current.HitsCount - group.Hits : 0;

    private void OnCellDamaged(VedevIvuveCellDamagedPayload damage)
    {
        if (damage.GroupId <= 0 || !_groups.TryGetValue(damage.GroupId, out var group))
            return;

        group.Hits++;
        if (group.Hits < group.Current.HitsCount || group.Index + 1 >= group.Phases.Count)
            return;

        group.Index++;
        group.Hits = 0;
        ApplyNewPhaseColor(damage.GroupId, group.Current.ColorIndex);
    }

    private void ApplyNewPhaseColor(int groupId, int newColorIndex)
    {
        if (_world.GetEntitiesInGroup(groupId) is not { } cells)
            return;
        foreach (var cell in cells)
            if (cell.TryGetComponent<ColorComponent>(out var color))
                color.ColorIndex = newColorIndex;
        SignalBus.Get<VedevIvuveColorPhaseChangedSignal>().Invoke(new VedevIvuveColorPhaseChangedPayload(groupId, newColorIndex));
    }

    private sealed class GroupPhase(List<ColorPhase> phases)
    {
        public List<ColorPhase> Phases => phases;
        public int Index { get; set; }
        public int Hits { get; set; }
        public ColorPhase Current => phases[Index];
    }
}

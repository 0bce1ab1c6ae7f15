using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Model.Treadmill;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Puzzle.Rules.Treadmill;

/// <summary>
/// Lets shooters fire as they pass: at the first cell of each column or row that they see from their edge,
/// if it has their colour, and once for each column and row in a lap.
/// </summary>
public sealed class TreadmillFiring(
    VedevIvuveGridController grid,
    VedevIvuveColorMatcherController colorMatcher,
    ShooterFiringSystem firing) : IVedevIvuveService
{
    // Behind a corner a shooter looks back this far, for this part of the lap.
    private const float CatchUpDistance = 2f;
    private const float CornerTolerance = 0.05f;

    private VedevIvuveLevelState _state = null!;
    private Func<int, int, bool> _isOccupied = null!;

    /// <summary>The running level's treadmill and board in the world.</summary>
    public TreadmillTrack Track { get; private set; } = new(1, 1);

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _state = state;
        var world = state.World;
        _isOccupied = (x, y) => world.GetCellAt(x, y, GridLayer.Layer1) != null || world.GetCellAt(x, y, GridLayer.Layer2) != null;
        if (!Track.Fits(state.GridWidth, state.GridHeight))
            Track = new TreadmillTrack(state.GridWidth, state.GridHeight);
    }

    public void DeinitializeLevel() => _state = null!;

    /// <summary>Fires at what the shooter has passed since its last look; at the end of a lap, at all that is left of its edge.</summary>
    internal void CheckAlignmentAndFire(TreadmillMachine machine, bool isLapOver)
    {
        if (machine.IsPaired || !machine.HasBullets)
            return;

        var progress = machine.Progress.PathProgress.Value;
        var from = machine.LastPosition ?? Track.Path.EvaluatePosition(0);
        var to = Track.Path.EvaluatePosition(progress);
        var edge = Track.EdgeAt(progress);
        var lastEdge = Track.EdgeAt(machine.LastProgress);
        machine.LastProgress = progress;
        machine.LastPosition = to;

        // A corner was turned: what lay ahead on the old edge is behind now.
        if (edge != lastEdge)
            FireAt(machine, lastEdge, (int)MathF.Ceiling(Track.CellsAlong(lastEdge, from)), int.MaxValue);

        var passedBefore = Track.CellsAlong(edge, from);
        if (isLapOver)
        {
            FireAt(machine, edge, (int)MathF.Ceiling(passedBefore), int.MaxValue);
            return;
        }

        var passed = Track.CellsAlong(edge, to);
        if (progress - Track.StartOf(edge) < CornerTolerance)
            passedBefore = Math.Min(passedBefore, passed - CatchUpDistance / Track.CellSize);
        FireAt(machine, edge, (int)MathF.Floor(passedBefore) + 1, (int)MathF.Floor(passed));
    }

    // Lines are counted in the order in which a shooter passes them.
    private void FireAt(TreadmillMachine machine, TreadmillEdge edge, int first, int last)
    {
        var count = edge is TreadmillEdge.Bottom or TreadmillEdge.Top ? _state.GridWidth : _state.GridHeight;
        for (var i = Math.Max(first, 0); i <= Math.Min(last, count - 1) && machine.HasBullets; i++)
        {
            var line = edge is TreadmillEdge.Bottom or TreadmillEdge.Right ? i : count - 1 - i;
            if (!machine.FiredAt.Contains((edge, line)) && FindTarget(machine, edge, line) is { } target)
            {
                // A shot that a lock turns away costs no bullet, but the line is done.
                firing.TryFireBullet(_state, machine.Id, target, machine.Progress.PathProgress.Value, VedevIvuveMachineDestroyAnimationType.Normal);
                machine.FiredAt.Add((edge, line));
            }
        }
    }

    private VedevIvuveCellData? FindTarget(TreadmillMachine machine, TreadmillEdge edge, int line)
    {
        if (TreadmillFiringOrder.GetFirstCellOnEdge(edge, line, _state.GridWidth, _state.GridHeight, _isOccupied) is not { } cell
            || !HasShootableCell(cell)
            || grid.GetCellData(cell.X, cell.Y, CellQueryMode.AllLayers) is not { } target)
            return null;
        return machine.IsJoker || machine.Color is { } color && colorMatcher.CanMachineShootCell(color.ColorIndex, target.ColorIndex)
            ? target
            : null;
    }

    // What lies on top decides: an overlay without a colour shields the cell below.
    private bool HasShootableCell(GridPoint cell)
    {
        var top = _state.World.GetCellAt(cell.X, cell.Y, GridLayer.Layer2) ?? _state.World.GetCellAt(cell.X, cell.Y, GridLayer.Layer1);
        return top!.HasComponent<ColorComponent>();
    }
}

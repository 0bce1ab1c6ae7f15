using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>Finds the square of the board where a firework does most.</summary>
public sealed class FireworkTargets(VedevIvuveGridController grid, DamageSystem damage)
{
    /// <summary>The square's middle and its cells that can be hit; none when no square has any.</summary>
    public (GridPoint Center, IReadOnlyList<VedevIvuveCellData> Cells) FindBestTargetArea(VedevIvuveLevelState state, int size)
    {
        // What is hidden stays so for as long as there is anything else.
        var best = Squares(state, size)
            .Where(square => square.Cells.Count > 0)
            .GroupBy(square => (IsClean: !square.HidesColors, square.Cells.Count))
            .OrderByDescending(squares => squares.Key)
            .FirstOrDefault()?.ToList();
        if (best == null)
            return (new(Math.Max(state.GridWidth / 2, 1), Math.Max(state.GridHeight / 2, 1)), []);
        var chosen = best[state.Chance.Next(best.Count)];
        return (new(chosen.Start.X + size / 2, chosen.Start.Y + size / 2), chosen.Cells);
    }

    private IEnumerable<(GridPoint Start, List<VedevIvuveCellData> Cells, bool HidesColors)> Squares(VedevIvuveLevelState state, int size)
    {
        for (var top = 0; top <= state.GridHeight - size; top++)
            for (var left = 0; left <= state.GridWidth - size; left++)
            {
                var (cells, hidesColors) = (new List<VedevIvuveCellData>(), false);
                for (var y = top; y < top + size; y++)
                    for (var x = left; x < left + size; x++)
                    {
                        hidesColors |= state.World.GetCellAt(x, y, GridLayer.Layer1)?.HasComponent<HiddenPixelComponent>() == true;
                        if (IsPlainCell(state.World, x, y) && grid.GetCellData(x, y, CellQueryMode.AllLayers) is { } cell)
                            cells.Add(cell);
                    }
                yield return (new(left, top), cells, hidesColors);
            }
    }

    // Blockers are not for fireworks.
    private bool IsPlainCell(VedevIvuveWorld world, int x, int y)
        => damage.CanDamageCell(x, y, bypassLockChecks: false)
            && world.GetCellAt(x, y, GridLayer.Layer2) == null
            && world.GetCellAt(x, y, GridLayer.Layer1) is { } cell
            && !cell.HasComponent<ViewComponent>()
            && !cell.HasComponent<GroupComponent>();
}

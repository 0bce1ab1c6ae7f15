using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Play.Boosters.Propeller;

/// <summary>Knows what a shooter hits from above the board: cells of its colour, round and round the edges of what is left of the picture.</summary>
public sealed class PropellerTargets(
    VedevIvuveGridController grid,
    VedevIvuveColorMatcherController colorMatcher,
    VedevIvuveColorPhasesController colorPhases,
    DamageSystem damageSystem)
{
    // How deep an edge reaches into the board: a fifth of it, but at least this.
    private const int LeastDepth = 3;

    /// <summary>Whether the board has a hit for each of the shooter's bullets; locked cells count too.</summary>
    public bool CanBeFullyCleared(VedevIvuveLevelState state, Entity machine)
    {
        var bullets = machine.GetComponent<ShooterComponent>().Amount.Value;
        var countedGroups = new HashSet<int>();
        foreach (var target in FindTargets(state, machine))
        {
            // A group of several colours takes as many hits as its present one has left, however many cells it covers.
            var group = state.World.GetCellAt(target.X, target.Y, GridLayer.Layer1)!.TryGetComponent<GroupComponent>(out var own) ? own.GroupId : 0;
            if (colorPhases.GetRemainingHitsInCurrentPhase(group) is > 0 and var hits)
                bullets -= countedGroups.Add(group) ? hits : 0;
            else
                bullets--;
            if (bullets <= 0)
                return true;
        }
        return false;
    }

    /// <summary>
    /// The next cells to fire at, one for each bullet at most. Cells under a lock are only taken when there are no
    /// others; the flag tells so.
    /// </summary>
    public List<VedevIvuveCellData> GetTargetCellsRoundRobin(VedevIvuveLevelState state, Entity machine, out bool areBlocked)
    {
        var targets = FindTargets(state, machine).Where(cell => !IsIndestructible(state, cell)).ToLookup(cell => damageSystem.CanDamageCell(cell.X, cell.Y, bypassLockChecks: false));
        areBlocked = !targets[true].Any() && targets[false].Any();
        var (width, height) = (state.GridWidth, state.GridHeight);
        var round = GoRound(targets[!areBlocked], width, height, Math.Max(Math.Min(width, height) / 5, LeastDepth));
        if (round.Count == 0)
            round = GoRound(targets[!areBlocked], width, height, Math.Max(width, height));
        return round[..Math.Min(round.Count, machine.GetComponent<ShooterComponent>().Amount.Value)];
    }

    private IEnumerable<VedevIvuveCellData> FindTargets(VedevIvuveLevelState state, Entity machine)
    {
        var colors = machine.HasComponent<JokerComponent>()
            ? null
            : colorMatcher.GetValidCellColorIndices(machine.GetComponent<ColorComponent>().ColorIndex);
        for (var x = 0; x < state.GridWidth; x++)
            for (var y = 0; y < state.GridHeight; y++)
                if (grid.GetCellData(x, y, CellQueryMode.Layer1Only) is { } cell && colors?.Contains(cell.ColorIndex) != false)
                    yield return cell;
    }

    private static bool IsIndestructible(VedevIvuveLevelState state, VedevIvuveCellData cell)
        => state.World.GetCellAt(cell.X, cell.Y, GridLayer.Layer1)!.TryGetComponent<DamageComponent>(out var damage) && damage.Type == DamageType.None;

    // Bottom, right, top and left: of each line the cell nearest to the edge, without those that an edge before has taken.
    private static List<VedevIvuveCellData> GoRound(IEnumerable<VedevIvuveCellData> cells, int width, int height, int depth)
    {
        var (round, left) = (new List<VedevIvuveCellData>(), cells.ToHashSet());
        void TakeEdge(Func<VedevIvuveCellData, int> distance, Func<VedevIvuveCellData, int> line)
        {
            List<VedevIvuveCellData> edge =
                [.. left.Where(cell => distance(cell) <= depth).GroupBy(line).OrderBy(cells => cells.Key).Select(cells => cells.MinBy(distance))];
            round.AddRange(edge);
            left.ExceptWith(edge);
        }

        TakeEdge(cell => cell.Y, cell => cell.X);
        TakeEdge(cell => width - 1 - cell.X, cell => cell.Y);
        TakeEdge(cell => height - 1 - cell.Y, cell => -cell.X);
        TakeEdge(cell => cell.X, cell => -cell.Y);
        return round;
    }
}

using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>Finds places for fireworks in the queue: not over a joker, and never between glued shooters of one column.</summary>
internal static class FireworkPlaces
{
    // The rows that the player sees first, and those further back.
    private static readonly (int First, int Last) Top = (0, 2);
    private static readonly (int First, int Last) Deep = (3, 5);

    private const int Attempts = 11;

    /// <summary>A random column, and the row in it.</summary>
    public static (int Column, int Row) Find(VedevIvuveLevelState state, VedevIvuveFireworkPreBoosterConfigData config, bool isDeep)
    {
        var firstDeep = Math.Max(config.BubbleStreakDeepRowMin, Deep.First);
        var lastDeep = Math.Max(Math.Max(config.BubbleStreakDeepRowMax, Deep.Last), firstDeep);
        var preferred = isDeep ? state.Chance.Next(firstDeep, lastDeep + 1) : Math.Clamp(config.InitialQueueRow, Top.First, Top.Last);
        for (var attempt = 1; ; attempt++)
        {
            var index = state.Chance.Next(state.MachineQueue.Count);
            var column = state.MachineQueue[index];
            var row = NonSplittingRow(state, column, preferred);
            if (attempt == Attempts || !IsJoker(state, column, row))
                return (index, row);
            if (row + 1 <= Top.Last && !IsJoker(state, column, row + 1))
                return (index, NonSplittingRow(state, column, row + 1));
        }
    }

    private static int NonSplittingRow(VedevIvuveLevelState state, List<int> column, int preferred)
    {
        preferred = Math.Min(preferred, column.Count);
        if (KeepsGroupsWhole(state, column, preferred))
            return preferred;
        var (first, last) = preferred <= Top.Last ? Top : Deep;
        var row = Enumerable.Range(first, last - first + 1)
            .Where(row => row <= column.Count && KeepsGroupsWhole(state, column, row))
            .OrderBy(row => Math.Abs(row - preferred))
            .Select(row => (int?)row)
            .FirstOrDefault();
        return row ?? preferred;
    }

    private static bool KeepsGroupsWhole(VedevIvuveLevelState state, List<int> column, int row)
    {
        var groupsBefore = column.Take(row).Select(GroupOf).Where(group => group > 0).ToHashSet();
        return !column.Skip(row).Any(id => groupsBefore.Contains(GroupOf(id)));

        int GroupOf(int id) => state.World.GetEntity(id)!.TryGetComponent<GroupComponent>(out var group) ? group.GroupId : 0;
    }

    private static bool IsJoker(VedevIvuveLevelState state, List<int> column, int row) => row < column.Count && state.World.Has<JokerComponent>(column[row]);
}

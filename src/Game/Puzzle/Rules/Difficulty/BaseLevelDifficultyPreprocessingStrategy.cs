using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>
/// Takes a share of one kind of blocker out of a layout. The same layout, share and seed always lose the same ones.
/// </summary>
public abstract class BaseLevelDifficultyPreprocessingStrategy
{
    private Random _random = new(0);

    public abstract string StrategyName { get; }

    /// <summary>What the log calls it.</summary>
    public virtual string Title => $"{char.ToUpperInvariant(StrategyName[0])}{StrategyName[1..].Replace('_', ' ')}";

    public void SetSeed(int seed) => _random = new Random(seed);

    public abstract VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams);

    public abstract void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams);

    /// <summary>Half a blocker rounds to the even number.</summary>
    protected static int CalculateRemovalCount(int totalCount, int percentage) =>
        totalCount == 0 || percentage < 1 ? 0 : (int)Math.Round(totalCount * Math.Min(percentage, 100) / 100.0, MidpointRounding.ToEven);

    protected static float? CalculateReductionPercentage(VedevIvuveLevelDifficultyPreprocessingStats stats, int configPercentage)
    {
        if (configPercentage < 0)
            return null;
        return stats.BlockersRemovedCount == 0 ? 0 : configPercentage / 100f;
    }

    /// <summary>Reduces a share of the groups. One stands where its member farthest from the head does.</summary>
    protected VedevIvuveLevelDifficultyPreprocessingStats ReduceGroups(List<int> groupIds, int percentage, VedevIvuveLevelLayout layout, Action<int> reduce)
    {
        var count = CalculateRemovalCount(groupIds.Count, percentage);
        Select(groupIds, count, groupId => layout.Entities.Where(element => element.HasGroupId(groupId)).Min(RowOf)).ForEach(reduce);
        return new(count);
    }

    /// <summary>Reduces a share of single elements.</summary>
    protected VedevIvuveLevelDifficultyPreprocessingStats ReduceEntities(List<EntityLayoutData> entities, int percentage, Action<EntityLayoutData> reduce)
    {
        var count = CalculateRemovalCount(entities.Count, percentage);
        SelectEntities(entities, count).ForEach(reduce);
        return new(count);
    }

    protected List<EntityLayoutData> SelectEntities(List<EntityLayoutData> entities, int count) => Select(entities, count, RowOf);

    private static int RowOf(EntityLayoutData element) => element.Position?.Y ?? 0;

    // Takes from the front, the middle and the back of the queue in turn, so that the level gets easier all the way.
    private List<T> Select<T>(List<T> candidates, int count, Func<T, int> rowOf)
    {
        if (count <= 0 || candidates.Count == 0)
            return [];

        var placed = candidates.ConvertAll(candidate => (Candidate: candidate, Row: rowOf(candidate)));
        var (front, back) = (placed.Max(entry => entry.Row), placed.Min(entry => entry.Row));
        var rows = front - back + 1;
        var middleStart = front - (rows + 2) / 3;
        var backStart = middleStart - (rows + 1) / 3;

        List<T>[] sections =
        [
            Shuffle(placed.Where(entry => entry.Row > middleStart)),
            Shuffle(placed.Where(entry => entry.Row <= middleStart && entry.Row > backStart)),
            Shuffle(placed.Where(entry => entry.Row <= backStart)),
        ];
        return Enumerable.Range(0, candidates.Count)
            .SelectMany(round => sections.Where(section => round < section.Count).Select(section => section[round]))
            .Take(count)
            .ToList();
    }

    // Front rows come first; only those of one row change places.
    private List<T> Shuffle<T>(IEnumerable<(T Candidate, int Row)> section) => section
        .GroupBy(entry => entry.Row)
        .OrderByDescending(row => row.Key)
        .SelectMany(row => row.OrderBy(_ => _random.Next()))
        .Select(entry => entry.Candidate)
        .ToList();
}

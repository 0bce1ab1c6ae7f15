using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>Takes weights out of the queue, with what would have lifted them.</summary>
public sealed class WeightBlockerDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "weight";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams) =>
        ReduceGroups(layout.FindWeightGroupIds(), difficultyParams.WeightDecreasePercentage, layout, group =>
        {
            layout.Entities.RemoveAll(element => element.IsWeightBlocker() && element.HasGroupId(group));
            layout.UnlockConditions.RemoveAll(condition => condition.Id == group);
        });

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.WeightDecreasePercentage, analyticsData.WeightRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.WeightDecreasePercentage), stats.BlockersRemovedCount);
}

/// <summary>Lets glued shooters go one by one.</summary>
public sealed class ConnectedBlockerDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "connected";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams) =>
        ReduceGroups(layout.FindConnectedShooterGroupIds(), difficultyParams.ConnectedDecreasePercentage, layout, group =>
        {
            foreach (var shooter in layout.Entities.Where(element => element.ElementType == ElementTypes.Shooter && element.HasGroupId(group)))
                shooter.RemoveComponents(ConfigurationNames.BlockerGroup);
        });

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.ConnectedDecreasePercentage, analyticsData.ConnectedRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.ConnectedDecreasePercentage), stats.BlockersRemovedCount);
}

/// <summary>Takes as many left as right halves of pairs out of the queue, those that stand free first.</summary>
public sealed class YinYangDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "yin_yang";

    public override string Title => "Yin-yang";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams)
    {
        var halves = layout.FindPairShooterEntities();
        var (left, right) = (halves.FindAll(half => SideOf(half) == "left"), halves.FindAll(half => SideOf(half) == "right"));
        var count = CalculateRemovalCount(Math.Min(left.Count, right.Count), difficultyParams.YinYangDecreasePercentage);
        foreach (var half in SelectWithCoveringPriority(left, count).Concat(SelectWithCoveringPriority(right, count)).ToList())
            layout.Entities.Remove(half);
        return new(count);
    }

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.YinYangDecreasePercentage, analyticsData.YinYangRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.YinYangDecreasePercentage), stats.BlockersRemovedCount);

    private static string SideOf(EntityLayoutData half) =>
        half.Components.Find(component => component.Name == ConfigurationNames.Pair)!.GetProperty("side", "");

    private List<EntityLayoutData> SelectWithCoveringPriority(List<EntityLayoutData> halves, int count)
    {
        static bool IsCovered(EntityLayoutData half) => half.HasComponent(ConfigurationNames.Locked) || half.HasComponent(ConfigurationNames.Hidden);
        var chosen = SelectEntities(halves.FindAll(half => !IsCovered(half)), count);
        return [.. chosen, .. SelectEntities(halves.FindAll(IsCovered), count - chosen.Count)];
    }
}

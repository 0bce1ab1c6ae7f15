using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>Shows shooters that would only be seen at the head.</summary>
public sealed class HiddenBlockerDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "hidden";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams)
    {
        var hidden = layout.FindHiddenShooters();
        var count = CalculateRemovalCount(hidden.Count, difficultyParams.HiddenDecreasePercentage);
        foreach (var shooter in SelectEntities(hidden, count))
            shooter.RemoveComponents(ConfigurationNames.Hidden);
        return new(count);
    }

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.HiddenDecreasePercentage, analyticsData.HiddenRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.HiddenDecreasePercentage), stats.BlockersRemovedCount);
}

/// <summary>Opens flipping jellies for good.</summary>
public sealed class LockedJellyDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "locked_jelly";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams)
    {
        var jellies = layout.FindLockedJellyEntities();
        var count = CalculateRemovalCount(jellies.Count, difficultyParams.LockedJellyDecreasePercentage);
        foreach (var jelly in SelectEntities(jellies, count))
            jelly.RemoveComponents(ConfigurationNames.Toggled, ConfigurationNames.Locked, ConfigurationNames.BlockerView, ConfigurationNames.ExtraLayerView);
        return new(count);
    }

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.LockedJellyDecreasePercentage, analyticsData.LockedJellyRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.LockedJellyDecreasePercentage), stats.BlockersRemovedCount);
}

/// <summary>Thaws shooters.</summary>
public sealed class IceBlockerDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "ice";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams)
    {
        var groups = layout.FindIceCubeGroupIds();
        var count = CalculateRemovalCount(groups.Count, difficultyParams.IceCubeDecreasePercentage);
        foreach (var group in SelectGroups(groups, count, layout))
            layout.FreeShootersOfGroup(group);
        return new(count);
    }

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.IceCubeDecreasePercentage, analyticsData.IceRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.IceCubeDecreasePercentage), stats.BlockersRemovedCount);
}

/// <summary>Takes shooters out of their crates.</summary>
public sealed class CrateBlockerDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "crate";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams)
    {
        var groups = layout.FindCrateGroupIds();
        var count = CalculateRemovalCount(groups.Count, difficultyParams.CrateDecreasePercentage);
        foreach (var group in SelectGroups(groups, count, layout))
            layout.FreeShootersOfGroup(group);
        return new(count);
    }

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.CrateDecreasePercentage, analyticsData.CrateRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.CrateDecreasePercentage), stats.BlockersRemovedCount);
}

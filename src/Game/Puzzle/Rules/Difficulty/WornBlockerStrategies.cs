using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>Shows shooters that would only be seen at the head.</summary>
public sealed class HiddenBlockerDifficultyPreprocessingStrategy : BaseLevelDifficultyPreprocessingStrategy
{
    public override string StrategyName => "hidden";

    public override VedevIvuveLevelDifficultyPreprocessingStats ApplyDifficultyReduction(
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams) =>
        ReduceEntities(layout.FindHiddenShooters(), difficultyParams.HiddenDecreasePercentage, shooter => shooter.RemoveComponents(ConfigurationNames.Hidden));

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
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams) =>
        ReduceEntities(layout.FindLockedJellyEntities(), difficultyParams.LockedJellyDecreasePercentage, jelly => jelly.RemoveComponents(
            ConfigurationNames.Toggled, ConfigurationNames.Locked, ConfigurationNames.BlockerView, ConfigurationNames.ExtraLayerView));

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
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams) =>
        ReduceGroups(layout.FindIceCubeGroupIds(), difficultyParams.IceCubeDecreasePercentage, layout, layout.FreeShootersOfGroup);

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
        VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams) =>
        ReduceGroups(layout.FindCrateGroupIds(), difficultyParams.CrateDecreasePercentage, layout, layout.FreeShootersOfGroup);

    public override void PopulateAnalytics(
        VedevIvuveLevelDifficultyAnalyticsData analyticsData, VedevIvuveLevelDifficultyPreprocessingStats stats, VedevIvuveLevelDifficultyParams difficultyParams) =>
        (analyticsData.CrateDecreasePercentage, analyticsData.CrateRemovedNumber) =
        (CalculateReductionPercentage(stats, difficultyParams.CrateDecreasePercentage), stats.BlockersRemovedCount);
}

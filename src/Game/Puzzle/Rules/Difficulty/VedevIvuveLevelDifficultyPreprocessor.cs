using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>Makes a level easier before it is built, by taking a share of its blockers away.</summary>
public sealed class VedevIvuveLevelDifficultyPreprocessor(ILogger logger)
{
    // Hidden halves of pairs count as free once the first strategy has shown them.
    private readonly BaseLevelDifficultyPreprocessingStrategy[] _strategies =
    [
        new HiddenBlockerDifficultyPreprocessingStrategy(),
        new IceBlockerDifficultyPreprocessingStrategy(),
        new WeightBlockerDifficultyPreprocessingStrategy(),
        new ConnectedBlockerDifficultyPreprocessingStrategy(),
        new YinYangDifficultyPreprocessingStrategy(),
        new LockedJellyDifficultyPreprocessingStrategy(),
        new CrateBlockerDifficultyPreprocessingStrategy(),
    ];

    /// <summary>The layout itself when there is nothing to take away, otherwise a copy without it.</summary>
    /// <param name="levelIndex">The seed of the choice.</param>
    public VedevIvuveLevelLayout PreprocessLayout(
        int levelIndex, VedevIvuveLevelDifficultyParams? difficultyParams, VedevIvuveLevelLayout layout, out VedevIvuveLevelDifficultyAnalyticsData analyticsData)
    {
        analyticsData = new();
        if (difficultyParams?.HasAnyReduction() != true)
            return layout;

        var easier = layout.Clone();
        foreach (var strategy in _strategies)
        {
            strategy.SetSeed(levelIndex);
            strategy.PopulateAnalytics(analyticsData, Apply(strategy, easier, difficultyParams), difficultyParams);
        }

        return easier;
    }

    // A level that could not be made easier in one way is still a level.
    private VedevIvuveLevelDifficultyPreprocessingStats Apply(
        BaseLevelDifficultyPreprocessingStrategy strategy, VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams difficultyParams)
    {
        try
        {
            return strategy.ApplyDifficultyReduction(layout, difficultyParams);
        }
        catch (Exception error)
        {
            logger.Error($"{strategy.Title} DLB reduction failed: {error.Message}", "LevelDifficultyPreprocessor");
            return default;
        }
    }
}

using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Difficulty;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>Reads how much easier a level's own configuration wants it to be.</summary>
public sealed class VedevIvuveLevelDifficultyDataProvider(ILogger logger, ILevelStateService levelStateService)
{
    private const string LogTag = "LevelDifficultyPreprocessor";

    public VedevIvuveLevelDifficultyParams? GetDifficultyParams(int levelIndex)
    {
        if (levelStateService.LevelStateData?.ProgressionLevels is not { } levels)
        {
            logger.Error($"Cannot get difficulty params for level {levelIndex}", LogTag);
            return null;
        }

        var boards = levels.Find(level => level.LevelIndex == levelIndex)?.UniqTileBoardModels;
        return VedevIvuveLevelDifficultyParams.FromAdditionalParameters(boards?.FirstOrDefault()?.AdditionalParameters);
    }
}

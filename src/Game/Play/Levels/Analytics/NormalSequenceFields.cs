using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>What an event tells of a level of the normal sequence: its difficulty, the expert's attempts and the golden tiles.</summary>
public sealed class NormalSequenceFields(ILevelDifficultyService difficulty, IExpertLevelsService expertLevels, Lazy<IGoldenTileCounts[]> goldenTiles)
{
    public void Add(IAnalyticsEvent report, LevelStatus status)
    {
        var level = expertLevels.GetCurrentProgress();
        report
            .AddParam("level_tag", difficulty.GetLevelDifficultyForProgress().ToAnalyticsTag())
            .AddParam("attempt_num", expertLevels.IsExpertLevel(level) ? expertLevels.GetCurrentAttemptNumber() : null)
            .AddParam("is_fallback", expertLevels.IsExpertEnabled() ? Convert.ToInt32(expertLevels.HasTriggeredFallback(level)) : null);
        if (status is LevelStatus.Fail or LevelStatus.Success or LevelStatus.Continue or LevelStatus.RewardedContinue)
            report.AddParam("total_collected_golden_tile", goldenTiles.Value.Sum(tiles => tiles.CollectedGoldenTileCount));
    }
}

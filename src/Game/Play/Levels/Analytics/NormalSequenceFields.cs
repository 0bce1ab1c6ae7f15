using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.GameLoop.GoldenTile;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>What an event tells of a level of the normal sequence: its difficulty, the expert's attempts and the golden tiles.</summary>
public sealed class NormalSequenceFields(
    ILevelDifficultyService difficulty, IExpertLevelsService expertLevels, GoldenTileQuestController goldenTiles, GoldenTileServiceProxy quest)
{
    public void Add(IAnalyticsEvent report, LevelStatus status)
    {
        if (status == LevelStatus.Start && quest.IsStreakQuestActive())
        {
            report
                .AddParam("gae_multiplier", quest.GetStreakQuestMultiplier())
                .AddParam("gae_streak", quest.GetStreakQuestWinStreak())
                .AddParam("gae_mission_index", quest.GetCurrentGoldenTileQuestStepIndex())
                .AddParam("gae_event_id", quest.GenerateEventId());
        }

        var level = expertLevels.GetCurrentProgress();
        report
            .AddParam("level_tag", difficulty.GetLevelDifficultyForProgress().ToAnalyticsTag())
            .AddParam("attempt_num", expertLevels.IsExpertLevel(level) ? expertLevels.GetCurrentAttemptNumber() : null)
            .AddParam("is_fallback", expertLevels.IsExpertEnabled() ? Convert.ToInt32(expertLevels.HasTriggeredFallback(level)) : null);
        if (status is LevelStatus.Fail or LevelStatus.Success or LevelStatus.Continue or LevelStatus.RewardedContinue)
            report.AddParam("total_collected_golden_tile", goldenTiles.CollectedGoldenTileCount);
    }
}

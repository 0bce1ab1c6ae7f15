using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>Tells how hard the level is that the player stands before.</summary>
public sealed class LevelDifficultyStatSender(ILevelDifficultyService levels, ILevelAnalyticsService analytics, VLMAnalytics front)
{
    public void SendPreBoosterPopUpOpened()
    {
        var difficulty = levels.GetLevelDifficultyForProgress();
        analytics.SendPreBoosterPopUpOpenedStat(difficulty);
        new StatSender("PreBoosterPopUpOpened", front).AddExtraStat("progress", PlayerData.Progress).AddExtraStat("levelDifficulty", $"{difficulty}").Send();
    }
}

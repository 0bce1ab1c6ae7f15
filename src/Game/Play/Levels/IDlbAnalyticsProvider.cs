using Oravine.Game.Puzzle.Model.Difficulty;

namespace Oravine.Game.Play.Levels;

/// <summary>Collects how the present attempt was changed for the player, for the events of the level.</summary>
public interface IDlbAnalyticsProvider
{
    void SetVedevIvuveDlbAnalytics(VedevIvuveLevelDifficultyAnalyticsData analyticsData);
}

using Oravine.Game.Puzzle.Model.Difficulty;

namespace Oravine.Game.Play.Levels;

/// <summary>Collects how the present attempt was changed for the player, for the events of the level.</summary>
public interface IDlbAnalyticsProvider
{
    IReadOnlyDictionary<string, object?> AnalyticsData { get; }

    /// <summary>How many tiles were taken from the board for this attempt.</summary>
    int SumTilesReduced { get; }

    void SetDlbAnalytics(DynamicLevelBalancingData? dlbData, int progress, int attemptNumber, int splitIndex);

    void SetVedevIvuveDlbAnalytics(VedevIvuveLevelDifficultyAnalyticsData analyticsData);

    void Clear();
}

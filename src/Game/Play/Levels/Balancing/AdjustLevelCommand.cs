using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Balancing;

/// <summary>Gives a level's boards the seeds and the numbers of tile kinds that the backend chose for the next attempt.</summary>
public sealed class AdjustLevelCommand(
    LevelProperty levelProperty,
    ILevelStateService levelState,
    ILevelAttemptNumberService attempts,
    IPlayerProgress player,
    ILevelRecoveryModeStateProvider recovery,
    IDlbAnalyticsProvider analytics) : DlbCommand(attempts, player, recovery)
{
    public void Execute()
    {
        if (!levelState.SeedSelectionEnabled && !levelState.DlbEnable)
        {
            analytics.Clear();
            return;
        }

        var balancing = levelState.GetDlbData();
        if (levelState.SeedSelectionEnabled)
            levelProperty.AdjustSeeds(balancing?.GetSeeds(Progress, NextAttempt));
        levelProperty.AdjustUniqTileCounts(balancing?.GetUniqTileCounts(Progress, NextAttempt));
        analytics.SetDlbAnalytics(balancing, Progress, NextAttempt, splitIndex: 0);
    }
}

using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Balancing;

/// <summary>Tells the analytics how the player's next attempt is balanced.</summary>
public sealed class UpdateDlbAnalyticsDataCommand(
    ILevelStateService levelState,
    ILevelAttemptNumberService attempts,
    IPlayerProgress player,
    ILevelRecoveryModeStateProvider recovery,
    IDlbAnalyticsProvider analytics,
    IExpertLevelsService expertLevels) : DlbCommand(attempts, player, recovery)
{
    public void Execute()
    {
        if (levelState.DlbEnable)
            analytics.SetDlbAnalytics(levelState.GetDlbData(), Progress, NextAttempt, expertLevels.GetLevelSplitIndex(Progress));
    }
}

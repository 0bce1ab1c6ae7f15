using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels;

/// <summary>Tells the analytics how the player's next attempt is balanced.</summary>
/// <param name="analytics">None in a build without that feature, as is <paramref name="expertLevels"/>.</param>
public sealed class UpdateDlbAnalyticsDataCommand(
    ILevelStateService levelState,
    ILevelAttemptNumberService attempts,
    IPlayerProgress player,
    IDlbAnalyticsProvider? analytics = null,
    IExpertLevelsService? expertLevels = null)
{
    public void Execute()
    {
        if (!levelState.DlbEnable)
            return;

        var progress = player.GetRound() != -1 ? player.GetRound() : player.GetProgress();
        analytics?.SetDlbAnalytics(levelState.GetDlbData(), progress, attempts.GetLevelAttemptNumber() + 1, expertLevels?.GetLevelSplitIndex(progress) ?? 0);
    }
}

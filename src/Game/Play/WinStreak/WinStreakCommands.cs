using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.Play.WinStreak;

/// <summary>Reports that the player has never had a longer streak.</summary>
public sealed class SendMaxWinStreakRecordAnalyticsCommand(int newRecord)
{
    public void Execute()
    {
        var services = QiroApplication.RootContainer;
        new StatSender("WinStreakRecordBroken", services.Resolve<GameStatsManager>(), services.Resolve<VLMAnalytics>()).AddExtraStat("WinStreakRecord", newRecord).Send();
        services.Resolve<LiveEventAnalyticsService>().SendWinStreakRecordBrokenStat(newRecord);
    }
}

/// <summary>Takes the red dot from the streak's button, once the player has looked at it.</summary>
public sealed class WinStreakStopShowingNotificationIconCommand(IWinStreakService streak, LobbyNotificationManager notifications)
{
    public void Execute()
    {
        if (!LobbyNotificationsConfigData.Instance.model.isWinStreakNotificationOn || !streak.ShouldShowNotification())
            return;
        streak.StopShowingNotificationIcon();
        notifications.UpdateAll();
    }
}

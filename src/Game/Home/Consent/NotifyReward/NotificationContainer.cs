using Oravine.Game.Home.Consent.Notifications;

namespace Oravine.Game.Home.Consent.NotifyReward;

/// <summary>The notifications among which the configuration chooses.</summary>
public interface INotificationContainer
{
    /// <summary>The first one when none has this id.</summary>
    NotificationSO GetNotificationById(int id);
}

/// <summary>The two that call a stuck player back.</summary>
public sealed class NotificationContainer(NotificationAssets assets) : INotificationContainer
{
    private readonly NotificationSO[] _notifications = [assets.StuckAtLevelNotification, assets.StuckAtLevelNotification2];

    public NotificationSO GetNotificationById(int id) => Array.Find(_notifications, known => known.GetDefaultNotificationId() == id) ?? _notifications[0];
}

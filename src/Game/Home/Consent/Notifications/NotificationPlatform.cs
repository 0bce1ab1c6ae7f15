namespace Oravine.Game.Home.Consent.Notifications;

/// <summary>Whether the device lets the game notify the player.</summary>
public enum NotificationPermission { NotRequested, Allowed, Denied, DeniedForGood, Pending, BlockedForApp }

/// <summary>A group of notifications, as the device's settings list it.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description, int Importance);

/// <summary>A notification that waits for its time, by the device's clock.</summary>
public sealed record ScheduledNotification(
    int Id, string ChannelId, string Title, string Body, DateTime FireTime, string IntentData, string SmallIcon, string LargeIcon);

/// <summary>What the game asks of the device's notifications.</summary>
public interface INotificationPlatform
{
    NotificationPermission Permission { get; }

    /// <summary>The data of the notification through which the game was opened.</summary>
    string? LastIntentData { get; }

    void RegisterChannel(NotificationChannel channel);

    /// <summary>The permission is pending until the player has answered.</summary>
    void RequestPermission();

    /// <summary>Replaces one with the same id.</summary>
    void Schedule(ScheduledNotification notification);

    void CancelScheduled(int id);

    void CancelAllScheduled();

    void CancelAllDisplayed();

    void OpenSettings();
}

/// <summary>Stands in for a phone: it keeps the permission and lists what is scheduled, and shows nothing.</summary>
public sealed class StandInNotifications : INotificationPlatform
{
    private const string PermissionKey = "stand_in_notification_permission";

    public NotificationPermission Permission
    {
        get => (NotificationPermission)Preferences.Current.GetInt(PermissionKey);
        set => Preferences.Current.Set(PermissionKey, (int)value);
    }

    /// <summary>What the player says when asked.</summary>
    public NotificationPermission Answer { get; set; } = NotificationPermission.Allowed;

    public string? LastIntentData { get; set; }

    public NotificationChannel? Channel { get; private set; }

    public Dictionary<int, ScheduledNotification> Scheduled { get; } = [];

    public List<int> Displayed { get; } = [];

    public int SettingsOpened { get; private set; }

    public void RegisterChannel(NotificationChannel channel) => Channel = channel;

    public void RequestPermission() => Permission = Answer;

    public void Schedule(ScheduledNotification notification) => Scheduled[notification.Id] = notification;

    public void CancelScheduled(int id) => Scheduled.Remove(id);

    public void CancelAllScheduled() => Scheduled.Clear();

    public void CancelAllDisplayed() => Displayed.Clear();

    public void OpenSettings() => SettingsOpened++;
}

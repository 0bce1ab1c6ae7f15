using Oravine.Game.Home.Consent.Notifications;

namespace Oravine.Game.LiveOps.Weekly;

/// <summary>Schedules the three notifications of a weekly event.</summary>
public class LiveEventNotificationController(
    INotificationSender startedNotificationSender, INotificationSender aboutToEndNotificationSender, INotificationSender finishedNotificationSender)
{
    public LiveEventNotificationController(
        LiveEventStartedNotificationSO started, LiveEventAboutToEndNotificationSO aboutToEnd, LiveEventFinishedNotificationSO finished)
        : this(NotificationSenderWithModel.Of(started), NotificationSenderWithModel.Of(aboutToEnd), NotificationSenderWithModel.Of(finished))
    {
    }

    public virtual void SendStartedNotification(int remainingSeconds) => startedNotificationSender.SendNotification(remainingSeconds);

    public virtual void SendAboutToFinishNotification(int remainingSeconds) => aboutToEndNotificationSender.SendNotification(remainingSeconds);

    public virtual void SendFinishedNotification(int remainingSeconds) => finishedNotificationSender.SendNotification(remainingSeconds);

    public void ClearAllNotifications()
    {
        startedNotificationSender.ClearNotification();
        ClearAboutToFinishNotification();
        ClearFinishedNotification();
    }

    public void ClearAboutToFinishNotification() => aboutToEndNotificationSender.ClearNotification();

    public void ClearFinishedNotification() => finishedNotificationSender.ClearNotification();
}

/// <summary>Tells that a run has begun.</summary>
public sealed record LiveEventStartedNotificationSO : NotificationSO;

/// <summary>Tells that a run ends soon.</summary>
public sealed record LiveEventAboutToEndNotificationSO : NotificationSO;

/// <summary>Tells that a run is over.</summary>
public sealed record LiveEventFinishedNotificationSO : NotificationSO;

/// <summary>The notifications of the league.</summary>
public sealed record NotificationContainer(
    NotificationSO qiroMasterEndsNotification,
    NotificationSO qiroMasterUserEndsNotification,
    NotificationSO qiroMasterLastDayNotification,
    NotificationSO qiroMasterSomeonePassedOnLeague,
    NotificationSO qiroMasterLastDayOfJourney);

[RootInstaller]
public sealed class LiveEventNotificationsInstaller : Installer
{
    protected override void Install(Container bind) => bind.From(static _ => SettingsFile.Load<NotificationContainer>("league-notifications"));
}

using Oravine.Game.Base.Network;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.LiveOps.Schedules;

namespace Oravine.Game.Events.WeeklyPass;

public interface IQiroPassNotificationController
{
    /// <summary>Calls the player back when the next week begins.</summary>
    void SendStartedAndFinishedNotifications(ISchedule nextSchedule);
}

/// <summary>The notifications of the weekly pass, as its settings describe them.</summary>
public sealed record QiroPassNotifications(NotificationSO qiroPassStartedNotificationSo);

public sealed class QiroPassNotificationController(QiroPassNotifications notifications, ITimeProvider time) : IQiroPassNotificationController
{
    private readonly NotificationSenderWithModel _started = new(
        new(notifications.qiroPassStartedNotificationSo, notifications.qiroPassStartedNotificationSo.GetDefaultNotificationId()),
        new QiroPassNotificationStringManipulator());

    public void SendStartedAndFinishedNotifications(ISchedule nextSchedule) =>
        _started.SendNotification((int)(nextSchedule.GetStartDateTime() - time.LosAngeles).TotalSeconds);
}

/// <summary>Puts the pass's name into its notifications.</summary>
public sealed class QiroPassNotificationStringManipulator : ILocalizationStringManipulator
{
    public string GetTranslatedString(string localizationId) => QiroPassTexts.Fill(localizationId, QiroPassTexts.PassName);
}

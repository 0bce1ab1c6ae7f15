/*
 * Plans the league's notifications afresh from the current state. An update first clears what was
 * scheduled, then picks one of two pairs: one for players who take part, the other for those who
 * haven't joined but have reached the last journey. The message that someone has passed the player
 * is sent only through its own method, yet an update clears it as well. The text about the last
 * journey needs the name of a gem, which a string manipulator puts in.
 */
using Oravine.Game.Base.Localization;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.LiveOps.Weekly;

namespace Oravine.Game.Events.League.Notifications;

/// <summary>Schedules the notifications that call a player back to the league.</summary>
public sealed class QiroMasterNotificationController(NotificationContainer notifications, Lazy<QiroMasterService> league)
{
    /// <summary>
    /// The senders are made once and kept, so that clearing goes to the same objects that did the
    /// scheduling.
    /// </summary>
    private readonly NotificationSenderWithModel _ended = Make(notifications.qiroMasterEndsNotification);
    private readonly NotificationSenderWithModel _usersEnded = Make(notifications.qiroMasterUserEndsNotification);
    private readonly NotificationSenderWithModel _lastDay = Make(notifications.qiroMasterLastDayNotification);
    private readonly NotificationSenderWithModel _someonePassed = Make(notifications.qiroMasterSomeonePassedOnLeague);
    private readonly NotificationSenderWithModel _lastDayOfJourney = Make(notifications.qiroMasterLastDayOfJourney);

    /// <param name="hasJoined">Whether the player takes part.</param>
    public void UpdateNotificationsByQiroMasterSate(QiroMasterState state, bool hasJoined)
    {
        // Stands before the check of the setting, so that a player who has switched notifications
        // off also loses those already scheduled.
        ClearAllNotifications();
        if (!NotificationManager.LocalNotificationsEnabled)
            return;

        // Both notifications of a pair get this same number; no lead time is taken off here, not
        // even for the last day.
        var left = (int)state.SecondsLeft;
        if (hasJoined)
        {
            SendQiroMasterUsersEndedNotification(left);
            SendLastDayOfQiroMasterNotification(left);
        }
        else if (league.Value.IsReachedLastJourney())
        {
            // Players who have neither joined nor reached the last journey get no notification
            // from an update.
            SendQiroMasterEndedNotification(left);
            SendLastDayOfJourneyNotification(left);
        }
    }

    public void ClearAllNotifications()
    {
        foreach (var sender in (NotificationSenderWithModel[])[_ended, _usersEnded, _lastDay, _someonePassed, _lastDayOfJourney])
            sender.ClearNotification();
    }

    public void SendQiroMasterUsersEndedNotification(int remainingSeconds) => _usersEnded.SendNotification(remainingSeconds);

    public void SendLastDayOfQiroMasterNotification(int remainingSeconds) => _lastDay.SendNotification(remainingSeconds);

    public void SendQiroMasterEndedNotification(int remainingSeconds) => _ended.SendNotification(remainingSeconds);

    public void SendQiroMasterSomeOnePassedOnLeagueNotification(int remainingSeconds) => _someonePassed.SendNotification(remainingSeconds);

    /// <summary>Names the gem of the player's last journey.</summary>
    public void SendLastDayOfJourneyNotification(int remainingSeconds)
    {
        // Without a last journey there is no gem to name, so nothing is scheduled.
        if (!league.Value.TryGetLastJourney(out var journey))
            return;
        var gem = LocalizationUtil.GetTranslation(QiroMasterCollectableItemSO.GetCollectableItemSO(journey.collectableId).localizationKey, fixForRtl: true);
        // Set before sending, because it carries the gem's name for this message; a later call
        // replaces it with the gem of that time.
        _lastDayOfJourney.LocalizationStringManipulator = new QiroMasterWithCollectableNameNotificationStringManipulator(gem);
        _lastDayOfJourney.SendNotification(remainingSeconds);
    }

    private static NotificationSenderWithModel Make(NotificationSO asset) => NotificationSenderWithModel.Of(asset);
}

/// <summary>Puts the name of a gem into a notification.</summary>
public sealed class QiroMasterWithCollectableNameNotificationStringManipulator(string collectableName) : ILocalizationStringManipulator
{
    /// <summary>
    /// Has to equal the mark in the translated text, or the name is not put in.
    /// </summary>
    private const string Placeholder = "{[COLLECTABLE.NAME]}";

    public string GetTranslatedString(string localizationId) =>
        LocalizationUtil.ApplyRTLfix(LocalizationUtil.GetTranslation(localizationId).Replace(Placeholder, collectableName));
}

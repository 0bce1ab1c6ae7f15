/*
 * Stands between the game's notification senders and the device: it asks for permission, schedules
 * and cancels, and reads back the data of the notification that opened the game. Initialize needs
 * a root container that can resolve the platform; it registers the channel that later schedules
 * name, and listens for the settings signal until Deinitialize. The permission comes from the
 * device, the player's wish from PlayerData, and the record of having asked from
 * FirstLaunchNotificationData. Scheduling itself checks neither permission nor wish, so callers
 * have to look at NotificationsEnabled first.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Consent.Push;

namespace Oravine.Game.Home.Consent.Notifications;

/// <summary>The player has switched notifications on or off; says where.</summary>
public sealed class NotificationsStateUpdatedSignal : Signal<string>;

/// <summary>Schedules the notifications that tell the player of news while the game is closed.</summary>
public static class NotificationManager
{
    private const string FirstLogin = "first_login";
    private const int NeverAsked = 0;
    private const int Allowed = 1;
    private const int Refused = 2;

    private static readonly NotificationChannel Channel = new("channel_id", "Default Channel", "Generic notifications", Importance: 4);

    public static bool NativePermissionsAllowed => Device.Permission == NotificationPermission.Allowed;

    /// <summary>Allowed by the device, and wanted by the player.</summary>
    public static bool NotificationsEnabled => NativePermissionsAllowed && PlayerData.IsNotificationsOn;

    /// <summary>
    /// Denied still counts as open to asking, whereas DeniedForGood, BlockedForApp and a pending
    /// request do not.
    /// </summary>
    public static bool ShouldRequestNativePermission => Device.Permission is NotificationPermission.NotRequested or NotificationPermission.Denied;

    /// <summary>False while the push service is in charge of reminders.</summary>
    public static bool LocalNotificationsEnabled => !OneSignalService.IsEnabled && NotificationsEnabled;

    private static INotificationPlatform Device => QiroApplication.RootContainer.Resolve<INotificationPlatform>();

    public static void Initialize()
    {
        SignalBus.Get<NotificationsStateUpdatedSignal>().Subscribe(OnNotificationSettingsUpdate);
        Device.RegisterChannel(Channel);
    }

    public static void Deinitialize() => SignalBus.Get<NotificationsStateUpdatedSignal>().Unsubscribe(OnNotificationSettingsUpdate);

    /// <summary>Asks once for each installation.</summary>
    public static async Task SendRequestForPermission(CancellationToken token = default)
    {
        if (FirstLaunchNotificationData.NativePermissionStatus == NeverAsked)
            await AskForPermission(AppCycleAnalyticsService.Instance, token);
        // Runs even when the question is skipped, so that notifications scheduled earlier are
        // dropped if the permission has been withdrawn since.
        OnNotificationSettingsUpdate(FirstLogin);
    }

    /// <summary>
    /// The whole model goes along as JSON, so that GetLastNotificationIntention can rebuild it
    /// after a tap.
    /// </summary>
    public static void SendNotification(double seconds, NotificationDataModel model, ILocalizationStringManipulator localizationStringManipulator) =>
        ScheduleAndroidNotification(
            model.notificationId,
            localizationStringManipulator.GetTranslatedString(model.headerTextLocalizationId ?? ""),
            localizationStringManipulator.GetTranslatedString(model.bodyTextLocalizationId ?? ""),
            seconds,
            JsonConvert.SerializeObject(model));

    /// <summary>
    /// Counts from the local clock: 3600 seconds at 14:00 gives a fire time of 15:00.
    /// </summary>
    public static void ScheduleAndroidNotification(int id, string title, string body, double seconds, string notificationData) =>
        Device.Schedule(new(id, Channel.Id, title, body, Stage.Clock.LocalNow.AddSeconds(seconds), notificationData, "small_icon", "large_icon"));

    /// <summary>Also removes every notification that is on display.</summary>
    public static void CancelNotificationById(int id)
    {
        Device.CancelScheduled(id);
        Device.CancelAllDisplayed();
    }

    public static void CancelAllNotifications()
    {
        Device.CancelAllScheduled();
        Device.CancelAllDisplayed();
    }

    /// <summary>
    /// Only switching off acts here; switching on schedules nothing, which is left to listeners
    /// such as NotificationsService.
    /// </summary>
    public static void OnNotificationSettingsUpdate(string source)
    {
        if (!NotificationsEnabled)
            CancelAllNotifications();
    }

    /// <summary>The notification through which the game was opened, or an empty one.</summary>
    public static NotificationDataModel GetLastNotificationIntention()
    {
        try
        {
            // A null result and malformed JSON both end as a new model, so callers need no null
            // check.
            return JsonConvert.DeserializeObject<NotificationDataModel>(Device.LastIntentData ?? "") ?? new();
        }
        catch (JsonException)
        {
            return new();
        }
    }

    public static void OpenNotificationDeviceSettings() => Device.OpenSettings();

    private static async Task AskForPermission(IAppCycleAnalyticsService analytics, CancellationToken token)
    {
        analytics.SendNotificationPermissionFlowStarted();
        if (ShouldRequestNativePermission)
            analytics.SendNotificationPermissionNewDeviceID();
        analytics.SendNotificationPermissionNativePopup();
        analytics.SendNotificationPermissionNativePopupOpened(FirstLogin);

        Device.RequestPermission();
        // Looks once a frame until the answer is in. A wait that throws leaves the status at
        // NeverAsked, so the next call asks again.
        while (Device.Permission == NotificationPermission.Pending)
            await Wait.NextFrame(token);

        // The answer also overwrites the player's own wish, so a refusal turns IsNotificationsOn
        // off as well.
        var isAllowed = PlayerData.IsNotificationsOn = NativePermissionsAllowed;
        analytics.SendNotificationPermissionNativePopupClosed(FirstLogin);
        if (isAllowed)
            analytics.SendNotificationPermissionAuthorized();
        else
            analytics.SendNotificationPermissionDenied();
        FirstLaunchNotificationData.NativePermissionStatus = isAllowed ? Allowed : Refused;
    }
}

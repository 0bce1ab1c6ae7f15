/*
 * Adds the events about the permission for notifications to the app cycle analytics. The steps of
 * the permission flow and the push token are sent with an immediate flush, while the opening and
 * closing of the native pop-up go out without one and name the place that asked.
 */
using Oravine.Game.Home.Consent.Notifications;

namespace Oravine.Game.Base.Analytics;

// The permission to send notifications.
public partial interface IAppCycleAnalyticsService
{
    void SendNotificationPermissionFlowStarted();

    void SendNotificationPermissionNewDeviceID();

    void SendNotificationPermissionNativePopup();

    void SendNotificationPermissionAuthorized();

    void SendNotificationPermissionDenied();

    /// <param name="source">"first_login", or "AC" for the settings.</param>
    void SendNotificationPermissionNativePopupOpened(string source);

    void SendNotificationPermissionNativePopupClosed(string source);

    /// <param name="token">The address of this device at the push service; it opens nothing of the player's.</param>
    void SendFcmTokenReceivedStat(string token);
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendNotificationPermissionFlowStarted() => CreateEvent("notification_permission_flow_started").Send(flushImmediately: true);

    public void SendNotificationPermissionNewDeviceID() => CreateEvent("notification_permission_new_device_id").Send(flushImmediately: true);

    public void SendNotificationPermissionNativePopup() => CreateEvent("notification_permission_native_popup").Send(flushImmediately: true);

    public void SendNotificationPermissionAuthorized() => CreateEvent("notification_permission_authorized").Send(flushImmediately: true);

    public void SendNotificationPermissionDenied() => CreateEvent("notification_permission_denied").Send(flushImmediately: true);

    public void SendNotificationPermissionNativePopupOpened(string source) =>
        CreateEvent("push_notification_native_popup_opened").AddParam("source", source).Send();

    /// <summary>
    /// The reason is read from the device permission at the moment of the call, not passed in. Call
    /// this only after the player's answer has taken effect, or the event reports the state from
    /// before it.
    /// </summary>
    public void SendNotificationPermissionNativePopupClosed(string source) => CreateEvent("push_notification_native_popup_closed")
        .AddParam("source", source)
        .AddParam("reason", NotificationManager.NativePermissionsAllowed ? "allow" : "don't allow")
        .AddParam("type", "native")
        .Send();

    /// <summary>
    /// Sends the token itself as a parameter, so it should not be copied into logs on the way here.
    /// </summary>
    public void SendFcmTokenReceivedStat(string token) => CreateEvent("fcm_token_received").AddParam("token", token).Send(flushImmediately: true);
}

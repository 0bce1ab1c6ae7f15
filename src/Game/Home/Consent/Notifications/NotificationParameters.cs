/*
 * Adds the notification state to analytics events, but only when the Notifications group is asked
 * for.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Consent.Notifications;

/// <summary>Tells with every event whether the player can be notified.</summary>
public sealed class NotificationParameters : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        if (group != ParameterGroup.Notifications)
            return;

        // Permission given on the device but notifications switched off in the game gives false
        // for push_allowed and true for push_allowed_OS.
        analyticsEvent
            .AddParam("push_notifications_status", NotificationManager.NotificationsEnabled.ToAnalyticsBool())
            .AddParam("push_allowed", NotificationManager.NotificationsEnabled)
            .AddParam("push_allowed_OS", NotificationManager.NativePermissionsAllowed);
    }
}

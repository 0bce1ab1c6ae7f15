/*
 * Builds and sends the events for a deleted user and for advertising revenue. The empty decorator
 * given to the base class is what keeps the common parameters out.
 */
using Oravine.Game.Base.Analytics.Marketing;

namespace Oravine.Game.Base.Analytics;

/// <summary>The few events that go without the common parameters.</summary>
public sealed class GameAnalyticsService(IAnalyticsWrapperSender sender) : AnalyticsServiceBaseSingleton<GameAnalyticsService>(sender, new EmptyAnalyticsDecorator())
{
    /// <summary>
    /// The reason is fixed as "succeeded", so call this only after the deletion has gone through.
    /// </summary>
    public void SendUserDeleted(string? userId, string? deviceId) => CreateEvent("user_deleted")
        .AddParam("user_id", userId)
        .AddParam("client_device_id", deviceId)
        .AddParam("source", "client")
        .AddParam("reason", "succeeded")
        .Send(flushImmediately: true);

    /// <summary>Tells each outside service that counts revenue what an advertisement has earned.</summary>
    public void SendAdImpression(float revenue, string currency)
    {
        // The services take the same revenue in different shapes: as a parameter for AppsFlyer, as
        // the event's own value for FB, and through a separate service for AppLovin.
        CreateEvent("ad_impression", AnalyticsSdkIdFlags.AppsFlyer).AddParam("af_revenue", revenue).AddParam("af_currency", currency).Send();
        RegisterEvent(new ValueAnalyticsEvent("AdImpression", revenue, flushImmediately: false, AnalyticsSdkIdFlags.FB)).AddParam("fb_currency", currency).Send();
        AppLovinAnalyticsService.Instance.SendAdImpression(revenue, currency);
    }
}

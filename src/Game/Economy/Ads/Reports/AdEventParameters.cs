using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Economy.Ads.Reports;

/// <summary>The parameters that most events about an advert share.</summary>
internal static class AdEventParameters
{
    public static IAnalyticsEvent AddPlatform(this IAnalyticsEvent report) => report.AddParam("ad_platform", Constants.AdPlatform);

    /// <summary>Which advert it is, and the network that brought it.</summary>
    public static IAnalyticsEvent AddOrigin(this IAnalyticsEvent report, AdInfo ad) =>
        report.AddParam("ad_source", ad.NetworkName).AddParam("ad_id", ad.CreativeIdentifier);

    /// <summary>What a request to show one tells; the advert may be unknown.</summary>
    public static IAnalyticsEvent AddRequested(this IAnalyticsEvent report, AdInfo? ad) =>
        ad == null ? report.AddPlatform() : report.AddPlatform().AddOrigin(ad).AddParam("value", ad.Revenue);

    public static IAnalyticsEvent AddRevenue(this IAnalyticsEvent report, AdInfo ad) =>
        report.AddParam("currency", Constants.RevenueCurrency).AddParam("value", ad.Revenue);
}

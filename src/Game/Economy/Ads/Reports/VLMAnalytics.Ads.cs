/*
 * Passes advert and rating events on to analytics. Impressions go to the Firebase handler alone,
 * while missed opportunities and rating choices are also sent through AppCycleAnalyticsService. In
 * the handler one impression becomes three events, the first named after the advert type and the
 * other two with fixed names.
 */
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Economy.Ads.Network;

namespace Oravine.Game.Base.Analytics.Front;

// Adverts, and the request for a rating.
public sealed partial class VLMAnalytics
{
    /// <param name="rewardedPlace">Empty for none.</param>
    public void LogImpression(
        AdUnitType type, string networkName, string? placementId, double revenue, string? creativeId, string adUnitId, string adFormat, string rewardedPlace) =>
        _firebase.LogAdImpression(type, networkName, placementId, revenue, creativeId, adUnitId, adFormat, rewardedPlace);

    /// <summary>An advert was wanted and none was there.</summary>
    public void LogMissedOpportunity(AdUnitType type)
    {
        _firebase.LogMissedOpportunity(type);
        AppCycleAnalyticsService.Instance.SendMissedOpportunity(type);
    }

    public void LogRateUsChoice(int session, int level, int rate, bool choice)
    {
        _firebase.LogRateUsChoice(session, level, rate, choice);
        AppCycleAnalyticsService.Instance.SendRateUsChoice(session, level, rate, choice);
    }
}

public sealed partial class FirebaseHandler
{
    public void LogAdImpression(
        AdUnitType type, string networkName, string? placementId, double revenue, string? creativeId, string adUnitId, string adFormat, string rewardedPlace)
    {
        List<KeyValuePair<string, object?>> impression =
            [new("network", networkName), new("revenue", revenue), new("placement_id", placementId), new("creative_id", creativeId)];
        // The place belongs to rewarded adverts alone. For other types, or an empty place, the key
        // is left out of the event instead of being sent empty.
        if (type == AdUnitType.Rewarded && rewardedPlace != "")
            impression.Add(new("rewarded_place", rewardedPlace));
        // The name is looked up by the enum's number, so renumbering AdUnitType can change which
        // event is logged.
        LogFirebaseEvent($"{StringUtils.GetAdType((int)type)}_impression", impression);

        LogFirebaseEvent("realtime_ad_impression", [new("value", revenue), new("currency", Constants.RevenueCurrency)]);
        // The same revenue is now logged a third time, so a sum over all three events would count
        // it threefold.
        LogFirebaseEvent("ad_impression",
        [
            new("ad_platform", Constants.AdPlatform),
            new("ad_source", networkName),
            new("ad_unit_name", adUnitId),
            new("ad_format", adFormat),
            new("value", revenue),
            new("currency", Constants.RevenueCurrency),
        ]);
    }

    public void LogMissedOpportunity(AdUnitType type) => LogFirebaseEvent("missed_opportunity", [new("type", StringUtils.GetAdType((int)type))]);
}

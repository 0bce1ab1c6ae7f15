/*
 * Turns one paid advert into an impression report and two revenue reports. The entry method moves
 * to the main thread, finds the advert's type by comparing its unit id with those that the ad
 * objects hold at that moment, and then sends.
 */
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Ads.Network;

/// <summary>Reports what each shown advert has earned.</summary>
public sealed class AdAnalytics(VLMAnalytics analytics, VLMAds ads)
{
    /// <summary>Any thread may call it.</summary>
    public void SendAdRevenuePaidEvent(string adUnitId, AdInfo adInfo)
    {
        if (!MainThread.IsCurrent)
        {
            // The posted call passes the thread check and does the whole work there.
            MainThread.Post(() => SendAdRevenuePaidEvent(adUnitId, adInfo));
            return;
        }

        // Units that match no type are left out. With NoAdsPurchased set, a banner's or
        // interstitial's revenue is dropped too, and only the rewarded unit's is sent.
        if (TypeOf(adUnitId) is not { } type || (PlayerData.NoAdsPurchased && adUnitId != ads.RewardedAd?.AdUnit))
            return;
        SendImpressionAdEvents(adInfo, type);
        SendRevenueEvents(adInfo);
    }

    public void SendImpressionAdEvents(AdInfo adInfo, AdUnitType type)
    {
        // An enum can hold a number without a name, such as (AdUnitType)7.
        if (!Enum.IsDefined(type))
        {
            CoreLogger.LogError($"Undefined Ad Unit Type: {type} Ad event can not be sent.");
            return;
        }

        analytics.LogImpression(
            type, adInfo.NetworkName, adInfo.NetworkPlacement, adInfo.Revenue, adInfo.CreativeIdentifier, adInfo.AdUnitIdentifier, adInfo.AdFormat, rewardedPlace: "");
    }

    public void SendRevenueEvents(AdInfo adInfo)
    {
        analytics.LogRealtimeRevenue(adInfo.Revenue);
        analytics.LogRealtimeRevenueGross(adInfo.Revenue);
    }

    private AdUnitType? TypeOf(string adUnitId) =>
        adUnitId == ads.BannerAd?.AdUnit ? AdUnitType.Banner
        : adUnitId == ads.InterstitialAd?.AdUnit ? AdUnitType.Interstitial
        : adUnitId == ads.RewardedAd?.AdUnit ? AdUnitType.Rewarded
        : null;
}

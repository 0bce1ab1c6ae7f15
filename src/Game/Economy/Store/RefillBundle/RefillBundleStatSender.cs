using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;

namespace Oravine.Game.Economy.Store.RefillBundle;

/// <summary>Reports that the refill bundle was seen or chosen, each as a stat and as an event.</summary>
public sealed class RefillBundleStatSender(VLMAnalytics inHouse, LiveEventAnalyticsService events)
{
    public void SendBannerImpressionStat()
    {
        new StatSender("RefillBannerPackImpression", inHouse).Send();
        events.SendRefillBannerPackImpressionStat();
    }

    public void SendBannerClickStat()
    {
        new StatSender("RefillBannerPackClick", inHouse).Send();
        events.SendRefillBannerPackClickStat();
    }
}

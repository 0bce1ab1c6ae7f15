using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Store.Platform;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>Tells analytics of each step of a purchase.</summary>
public sealed class PurchaseReports(IAppCycleAnalyticsService analytics, GameStatsManager stats, IConfigDefaultsService toggles)
{
    public void BeforeVerification(PlatformPurchase purchase)
    {
        if (toggles.GetToggle("in_app_purchase_client_after_verify", false) && toggles.GetToggle("use_iap_verification", false))
            analytics.SendInAppAnalyticsEvent("in_app_purchase", purchase, !Player.PayingUser, additionalFields: null, isPreVerification: true);
    }

    public void VerificationRequested(PlatformPurchase purchase, bool isRestored)
    {
        if (toggles.GetToggle("send_verify_purchase_analytics", false))
            SignalBus.Get<PurchaseVerifyRequestSentSignal>().Invoke(new(purchase.Product.Id, isRestored ? "restore" : "regular"));
    }

    /// <summary>Comes before the goods, whose events name this purchase.</summary>
    public void Accepted(PlatformPurchase purchase, IReadOnlyDictionary<string, object?>? additionalFields)
    {
        analytics.SendInAppAnalyticsEvent(
            AppCycleAnalyticsService.InAppPurchaseClientEventName, purchase, !Player.PayingUser, additionalFields, isPreVerification: false);
        if (purchase.Product.Id.Replace('.', '_') == "qiro_biggercoins2")
            analytics.SendBoughtVavUdevevOrovi2Stat((float)purchase.Product.LocalizedPrice, purchase.Product.IsoCurrencyCode);
        stats.LevelStatsTracker.OnPurchaseSuccess();
    }

    // The outside services count every purchase event as revenue, so they don't hear of this one.
    public void ThanksClosed(PlatformPurchase purchase) =>
        analytics.SendInAppAnalyticsEvent("in_app_purchase_closed", purchase, isFirstPurchase: false, additionalFields: null, isPreVerification: true);

    public void Failed(PurchaseFailReason reason, string productId)
    {
        stats.OnPurchaseFail(reason, productId);
        analytics.SendPurchaseFail(reason, productId, enrichmentParams: null);
    }
}

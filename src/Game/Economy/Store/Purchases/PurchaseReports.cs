using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Conversion;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>One paid purchase on its way to the player.</summary>
/// <param name="IsProductPurchase">False for an owned product that the store merely tells of again.</param>
public sealed record PurchaseSuccessArgs(PlatformPurchase PurchaseEventArgs, bool IsProductPurchase, Dictionary<string, object?>? AdditionalAnalyticParams);

/// <summary>Tells analytics of each step of a purchase.</summary>
public sealed class PurchaseReports(
    IAppCycleAnalyticsService analytics,
    GameStatsManager stats,
    GameMetricsTrackService metrics,
    VLMAnalytics inHouse,
    IConversionService conversion,
    IIapService products,
    IUserInfo userInfo,
    ILevelStateService levelState,
    IConfigDefaultsService toggles,
    ILogger logger)
{
    /// <summary>Adds what every purchase's events tell.</summary>
    /// <param name="requestType">"purchase" or "restore".</param>
    public Dictionary<string, object?> Describe(Dictionary<string, object?> fields, Guid transactionId, string requestType)
    {
        if (transactionId != Guid.Empty)
            fields["title_id"] = $"{transactionId}";
        else if (toggles.GetToggle("error_on_missing_transaction_id", false))
            logger.Error("transaction id is empty", ErrorTags.IAP);
        fields["request_type"] = requestType;
        if (levelState.GetCurrentLevelConfigurationName() is { Length: > 0 } name)
            fields["configuration_name"] = name;
        return fields;
    }

    /// <summary>Comes before the goods, whose events name this purchase.</summary>
    /// <returns>What is still to be sent once the backend has approved it.</returns>
    public Action? SendPurchaseClientAnalytics(PlatformPurchase purchase, Dictionary<string, object?> fields)
    {
        var (isFirst, kept) = (!PlayerData.PayingUser, fields.ToDictionary());
        if (!toggles.GetToggle(InAppConstants.PurchaseClientAfterVerifyToggle, false) || !toggles.GetToggle(InAppConstants.SocketVerificationToggle, false))
        {
            SendVerified();
            return null;
        }

        analytics.SendInAppAnalyticsEvent("in_app_purchase", purchase, isFirst, fields, isPreVerification: true);
        return SendVerified;

        void SendVerified() =>
            analytics.SendInAppAnalyticsEvent(AppCycleAnalyticsService.InAppPurchaseClientEventName, purchase, isFirst, kept, isPreVerification: false);
    }

    public void VerificationRequested(PlatformPurchase purchase, bool isRestored)
    {
        if (toggles.GetToggle("send_verify_purchase_analytics", false))
            SignalBus.Get<PurchaseVerifyRequestSentSignal>().Invoke(new(purchase.Product.Id, isRestored ? "restore" : "regular"));
    }

    public void ProcessPurchase(PurchaseSuccessArgs success)
    {
        var product = success.PurchaseEventArgs.Product;
        var wasPaying = PlayerData.PayingUser;
        PlayerData.PayingUser = true;
        if (!success.IsProductPurchase)
        {
            logger.Info($"Not sending in app success events for {product.Id}", ErrorTags.IAP);
            return;
        }

        var (price, receipt) = ((double)product.LocalizedPrice, PurchaseReceipt.Read(success.PurchaseEventArgs.Receipt));
        inHouse.LogInAppPurchase(new InAppPurchaseEvent(
            product.Id, product.IsoCurrencyCode, price, validated: 1, products.GetDollarEquivalent(product.Id), success.PurchaseEventArgs.TransactionId,
            receipt.Signature, receipt.PurchaseData, isFirstPurchase: !wasPaying));
        metrics.TrackInAppPurchaseSuccess(success.PurchaseEventArgs);
        conversion.OnInAppPurchase(price, product.IsoCurrencyCode.ToLowerInvariant());
        var key = product.Id.Replace('.', '_');
        if (key == "qiro_biggercoins2")
        {
            analytics.SendBoughtVavUdevevOrovi2Stat((float)product.LocalizedPrice, product.IsoCurrencyCode);
        }
        else
        {
            inHouse.LogGenericEventWithParams($"bought_{key}", new Dictionary<string, object?>
            {
                ["price"] = price, ["currency"] = product.IsoCurrencyCode,
                ["progress"] = $"{PlayerData.Progress}", ["boardIds"] = stats.GetBoardIds(),
            });
        }

        conversion.ConvertCurrency(product.IsoCurrencyCode, price, ReportRevenue);
        stats.LevelStatsTracker.OnPurchaseSuccess();
    }

    // The outside services count every purchase event as revenue, so they don't hear of this one.
    public void ThanksClosed(PlatformPurchase purchase, Dictionary<string, object?> fields) =>
        analytics.SendInAppAnalyticsEvent("in_app_purchase_closed", purchase, isFirstPurchase: false, fields, isPreVerification: true);

    public void Failed(PurchaseFailReason reason, PurchaseActions actions)
    {
        stats.OnPurchaseFail(reason, actions.productId);
        analytics.SendPurchaseFail(reason, actions.productId, actions.AdditionalAnalyticParams);
        metrics.TrackInAppPurchaseFailed(actions.productId, reason);
    }

    private void ReportRevenue(double dollars)
    {
        if (!string.IsNullOrEmpty(userInfo.CountryCode))
            inHouse.LogRealtimeRevenue(dollars * CountryNetRevenueInfo.GetMultiplier(userInfo.CountryCode));
        inHouse.LogRealtimeRevenueGross(dollars);
    }
}

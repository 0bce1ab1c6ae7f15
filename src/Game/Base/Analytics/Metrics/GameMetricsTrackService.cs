/*
 * Turns moments of the game into named metrics with a value and dimensions, and hands them to the
 * reporter. The value is a count of 1, a duration, a number of tiles or a price, depending on the
 * metric. Arguments are worked out at the call, while the reporter passes the metric on through
 * the main thread's dispatcher, where the common dimensions are added.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>The metrics of loading, levels and purchases, each with its name and dimensions.</summary>
public sealed class GameMetricsTrackService(
    IMetricsReporter metrics, IGameStateManager gameStateManager, IIapService products, IDlbAnalyticsProvider dlbAnalyticsProvider)
    : AutoSingleton<GameMetricsTrackService>
{
    // Only levels of the main sequence are made easier for the player.
    private int SumTilesReduced => gameStateManager.GameState == GameState.NORMALSEQUENCE ? dlbAnalyticsProvider.SumTilesReduced : 0;

    /// <summary>
    /// Has no dimensions of its own; the empty list leaves just the common ones.
    /// </summary>
    public void TrackClientLoadingStartedMetric() => metrics.Send("client_loading_started", 1, []);

    /// <param name="duration">Seconds since the application started.</param>
    public void TrackClientLoadingFinishedMetric(float duration) => metrics.Send("client_loading_finished_duration", duration, []);

    /// <param name="status">"start" or "win".</param>
    public void TrackClientLevelMetric(string status) =>
        metrics.Send("client_level_count", SumTilesReduced, [new("type", status), new("source", $"{gameStateManager.GameState}")]);

    public void TrackInAppPurchaseSuccess(PlatformPurchase purchase) => TrackPurchase(purchase.Product.Id, "OK", reason: null);

    /// <summary>
    /// The product may be unknown when a purchase fails, so null is accepted, and the fail reason
    /// is sent by its enum name.
    /// </summary>
    public void TrackInAppPurchaseFailed(string? productId, PurchaseFailReason failReason) => TrackPurchase(productId, "ERROR", $"{failReason}");

    public void TrackAssetLoadingMsgDisplayed(string source) => metrics.Send("client_asset_loading_msg_displayed", 1, [new("source", source)]);

    /// <param name="result">Whether a feature took the product that the store delivered again.</param>
    /// <param name="source">That feature.</param>
    public void TrackDynamicSkuRestoreFlow(string sku, bool result, string source) => metrics.Send(
        "client_dynamic_sku_restore_finished", 1, [new("status", result ? "OK" : "ERROR"), new("type", sku), new("source", source)]);

    /// <summary>
    /// The sdk's name goes into the type dimension, so all of them share one metric and can be told
    /// apart there.
    /// </summary>
    public void TrackSdkInitializedTime(float duration, string sdkName) => metrics.Send("client_initialized_sdk_time", duration, [new("type", sdkName)]);

    public void TrackNetworkErrorMetric(string errorType, string source) =>
        metrics.Send("client_network_errors", 1, [new("source", source), new("type", errorType)]);

    /// <summary>
    /// The value is the product's price in dollars, or 0 without a product id, since there is
    /// nothing to look up. A failed purchase of a known product carries its price too, so a sum of
    /// revenue must count only the status OK.
    /// </summary>
    private void TrackPurchase(string? productId, string status, string? reason) => metrics.Send(
        "client_purchase_completed",
        string.IsNullOrEmpty(productId) ? 0 : (float)products.GetDollarEquivalent(productId),
        [new("product_id", productId), new("status", status), new("reason", reason), new("type", "hard_purchase")]);
}

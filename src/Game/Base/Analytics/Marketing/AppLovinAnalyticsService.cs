/*
 * Sends purchases, ad impressions, levels and the tutorial's end to AppLovin alone. Each method
 * asks CreateIfEnabled for an event and gets null while the toggle is off, which ends the call
 * without sending.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Marketing;

/// <summary>Tells the ad-mediation service of purchases, ad revenue and levels, while a toggle allows it.</summary>
public sealed class AppLovinAnalyticsService(IAnalyticsWrapperSender sender)
    : AnalyticsServiceBaseSingleton<AppLovinAnalyticsService>(sender, new EmptyAnalyticsDecorator())
{
    public const string AppLovinEventsToggleKey = "applovin_max_events";

    /// <summary>
    /// Without a root context or a registered toggle service the answer is false, so early calls
    /// send nothing. It is asked anew for each event, so a changed toggle counts from the next one.
    /// </summary>
    public static bool IsEnabled => QiroApplication.RootContext?.TryResolve<IConfigDefaultsService>()?.GetToggle(AppLovinEventsToggleKey, false) == true;

    public void SendInAppPurchase(string productId, double price, string currency, string? transactionId) => CreateIfEnabled("iap")?
        .AddParam("sku", productId)
        .AddParam("amount", price)
        .AddParam("currency", currency)
        .AddParamIfNotNull("transaction_id", transactionId)
        .Send();

    public void SendAdImpression(double revenue, string currency) =>
        CreateIfEnabled("ad_impression")?.AddParam("amount", revenue).AddParam("currency", currency).Send();

    public void SendLevelComplete(int level) => CreateIfEnabled("level")?.AddParam("level_id", level).Send();

    public void SendTutorialComplete() => CreateIfEnabled("tutorial")?.Send();

    private IAnalyticsEvent? CreateIfEnabled(string name) => IsEnabled ? CreateEvent(name, AnalyticsSdkIdFlags.AppLovin) : null;
}

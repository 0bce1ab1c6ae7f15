/*
 * Sends counters about promotions to the metrics reporter, all under one metric name and told
 * apart by the "action" dimension. Listen maps each signal to an action, and Send puts that action
 * in front of the other dimensions. It keeps no state between signals.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Promotions.Reports;

/// <summary>Counts what happens to promotions, for those who run the backend.</summary>
public sealed class PromotionsMetricsService(IMetricsReporter metricsReporter) : IListener
{
    private const string Metric = "client_promotion";

    /// <summary>
    /// Pending purchases go to the reporter directly because they carry a count; the rest report
    /// one occurrence through Send. The "source" dimension is the impression source for impressions
    /// and triggers, but the configuration's name for icons.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<PromotionPendingPurchasesFoundSignal>(), count => metricsReporter.Send(Metric, count, [new("action", "pending_purchases_found")]))
        .On(SignalBus.Get<PromotionDisplayedSignal>(), shown =>
            Send("popup_impression", ReasonOf(shown.PromotionViewData), new("source", shown.PromotionViewData.ImpressionSource)))
        .On(SignalBus.Get<PromotionPopupClosedSignal>(), closed => Send("popup_closed", ReasonOf(closed.PromotionViewData)))
        .On(SignalBus.Get<PromotionOfferUnlockedSignal>(), unlocked => Send("offer_unlocked", ReasonOf(unlocked.PromotionViewData)))
        .On(SignalBus.Get<PromotionOfferPurchaseClickedSignal>(), click => Send("offer_clicked", ReasonOf(click.PromotionViewData)))
        .On(SignalBus.Get<SoftCurrencyPurchaseSignal>(), purchase =>
            Send("soft_currency_purchase", new MetricDimension("product_id", purchase.PromotionPurchaseContext.OfferData.Sku)))
        .On(SignalBus.Get<PromotionTriggeredSignal>(), triggered => Send("triggered", new MetricDimension("source", triggered.PromotionViewData.ImpressionSource)))
        .On(SignalBus.Get<PromotionIconShownSignal>(), (_, config, _) => Send("icon_shown", new("source", config.Name), new("type", config.Type)))
        .On<PromotionButtonClickedSignal>(() => Send("close_button_clicked"));

    /// <summary>
    /// The "reason" dimension holds the promotion's id.
    /// </summary>
    private static MetricDimension ReasonOf(PromotionViewData viewData) => new("reason", viewData.Id);

    /// <summary>
    /// A caller with a single extra dimension has to write out MetricDimension, since a bare
    /// new(...) would be matched against the array itself.
    /// </summary>
    private void Send(string action, params MetricDimension[] more) => metricsReporter.Send(Metric, [new("action", action), .. more]);
}

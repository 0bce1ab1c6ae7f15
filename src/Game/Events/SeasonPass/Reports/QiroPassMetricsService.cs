using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Rewards;

namespace Oravine.Game.Events.SeasonPass.Reports;

/// <summary>Counts the moments of each pass's life.</summary>
public sealed class QiroPassMetricsService(IMetricsReporter metricsReporter, IQiroPassEventsManager passes) : IListener
{
    private const string MetricName = "client_qiro_pass";
    private const string Action = "action";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<QiroPassActivationSucceededSignal>(), OnQiroPassActivated)
        .On(SignalBus.Get<QiroPassActivationFailedSignal>(), OnQiroPassActivationFailed)
        .On(SignalBus.Get<QiroPassPurchaseSuccessfulMetricSignal>(), OnQiroPassPurchased)
        .On(SignalBus.Get<QiroPassRewardClaimedMetricSignal>(), OnQiroPassRewardClaimed)
        .On(SignalBus.Get<QiroPassCompletedMetricSignal>(), OnQiroPassCompleted);

    private void OnQiroPassActivated(QiroPassActivationSucceededData activated) => metricsReporter.Send(
        MetricName, [new(Action, "event_activated"), new("status", "OK"), new("type", activated.Data.EventType), new("eventId", activated.EventId)]);

    private void OnQiroPassActivationFailed(QiroPassActivationFailedData failed) => metricsReporter.Send(
        MetricName, [new(Action, "event_activated"), new("status", "Error"), new("type", failed.EventType), new("eventId", failed.EventId), new("reason", failed.Error)]);

    private void OnQiroPassPurchased(string eventId)
    {
        metricsReporter.Send(MetricName, [new(Action, "pass_purchased")]);
        if (passes.GetLiveOpDataForEventId(eventId) is { } pass)
            metricsReporter.Send(MetricName, pass.Settings?.Perks?.Count ?? 0, [new(Action, "claim_perk")]);
    }

    private void OnQiroPassRewardClaimed(QiroPassRewardClaimedPayloadMetricData claimed)
    {
        var type = claimed.RewardType switch
        {
            QiroPassRewardClaimType.Free => "free",
            QiroPassRewardClaimType.Paid => "paid",
            _ => "bonus",
        };
        metricsReporter.Send(MetricName, claimed.RewardTypeClaimedCount, [new(Action, "claim_reward"), new("type", type), new("final_claim", $"{claimed.isFinalClaim}")]);
    }

    private void OnQiroPassCompleted(bool isTimeOver) =>
        metricsReporter.Send(MetricName, [new(Action, "pass_completed"), new("timeExpired", isTimeOver ? "yes" : "no")]);
}

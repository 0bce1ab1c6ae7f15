using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Milestones;

/// <summary>Counts the moves, the reached milestones and the claims of all bars.</summary>
public sealed class ProgressBarMetricsService(IMetricsReporter metricsReporter) : IListener
{
    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ProgressBarProgressMetricSignal>(), OnProgress)
        .On(SignalBus.Get<ProgressBarReachMilestoneMetricSignal>(), OnReachMilestone)
        .On(SignalBus.Get<ProgressBarMilestoneClaimedMetricSignal>(), OnMilestoneClaimed);

    private void OnProgress(ProgressBarProgressMetricPayload progress) => Send("progress", progress.EventData);

    private void OnReachMilestone(ProgressBarReachMilestoneMetricPayload reached) =>
        Send("reach_milestone", reached.EventData, new("type", $"{reached.MilestoneIndex}"), new("status", $"{reached.IsManualClaim}"));

    private void OnMilestoneClaimed(ProgressBarMilestoneClaimedMetricPayload claimed) =>
        Send("claim", claimed.EventData, new("type", $"{claimed.MilestoneIndex}"), new("status", $"{claimed.IsManualClaim}"));

    private void Send(string action, ProgressBarEventData owner, params MetricDimension[] more) => metricsReporter.Send(
        "client_progress_bar",
        [new("action", action), new("event_id", owner.EventId), new("event_type", owner.EventType), new("event_sub_type", owner.EventSubType), .. more]);
}

[RootInstaller]
public sealed class ProgressBarInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<ProgressBarMetricsService>().AsInterfacesAndSelf();
}

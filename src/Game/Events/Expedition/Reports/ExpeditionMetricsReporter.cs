/*
 * Turns ReportExpeditionMetricSignal into a "client_expedition" metric tagged with the payload's
 * action and source, from InitializeAsync until DeinitializeAsync.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>Counts what happens in the runs of an event.</summary>
public sealed class ExpeditionMetricsReporter(IMetricsReporter metricsReporter) : IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        // Clearing first keeps a second initialisation, with no DeinitializeAsync between, from
        // counting a signal twice.
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<ReportExpeditionMetricSignal>(), ReportMetric);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void ReportMetric(ExpeditionMetricsPayload payload) =>
        metricsReporter.Send("client_expedition", [new("action", payload.Action), new("source", payload.Source)]);
}

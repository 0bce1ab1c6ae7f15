/*
 * Turns the signals of the state fetch into analytics, with one handler for each signal. A handler
 * builds an event, sends it, and then sends a metric about the same occurrence. The handlers share
 * no state and don't depend on the order in which signals arrive.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration.States;

/// <summary>Reports how fetches end and what they find, each as an event and a metric.</summary>
public sealed class StateReplicationAnalyticsService(
    IAnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator, IMetricsReporter metricsReporter)
    : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    /// <summary>
    /// Version and data mismatches share both names; the event tells them apart by its reason, the
    /// metric by its action.
    /// </summary>
    private const string MismatchEvent = "state_replication_fetch_mismatch";
    private const string MismatchMetric = "client_state_replication_fetch_mismatch";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<ReplicatedNamespaceVersionMismatchSignal>(), OnVersionMismatch)
        .On(SignalBus.Get<ReplicatedNamespaceDataMismatchSignal>(), OnDataMismatch)
        .On(SignalBus.Get<ReplicatedStateFetchFinishedSignal>(), OnFetchFinished)
        .On(SignalBus.Get<ReplicationPhase2StartedSignal>(), OnPhase2Started)
        .On(SignalBus.Get<FallbackedToKelderSignal>(), OnKelderFallback);

    private void OnVersionMismatch(ReplicatedNamespaceVersionMismatchSignalPayload mismatch)
    {
        // Keyed by the source's own name, which must differ from "state", or the second entry
        // would replace the first.
        var versions = new JObject { [mismatch.SrcDataName] = mismatch.SrcVersion, ["state"] = mismatch.StateVersion };
        // With a source version of 7 and a state version of 5, the content names the source as
        // higher; with 7 and 9, it names the backend. Equal versions would name the backend as
        // well, so the signal makes sense only for versions that differ.
        CreateEvent(MismatchEvent)
            .AddParam("type", mismatch.Domain)
            .AddParam("reason", "version_mismatch")
            .AddParam("msg", versions.ToString())
            .AddParam("content", $"{(mismatch.StateVersion < mismatch.SrcVersion ? mismatch.SrcDataName : "backend")} was higher")
            .Send();
        metricsReporter.Send(MismatchMetric, [new("action", "version"), new("reason", mismatch.Domain)]);
    }

    private void OnDataMismatch(ReplicatedNamespaceDataMismatchSignalPayload mismatch)
    {
        CreateEvent(MismatchEvent).AddParam("type", mismatch.DataModelName).AddParam("reason", "data_mismatch").AddParam("msg", mismatch.DiffMsg).Send();
        // The text of the difference goes into the event only; the metric carries just the model's
        // name.
        metricsReporter.Send(MismatchMetric, [new("action", "data"), new("reason", mismatch.DataModelName)]);
    }

    private void OnFetchFinished(ReplicatedStateFetchFinishedSignalPayload fetch)
    {
        // The event has the outcome in its name, while the metric keeps one name and puts it in
        // the status, so successes and failures can be compared within one metric.
        CreateEvent(fetch.IsSuccess ? "state_replication_fetch_success" : "state_replication_fetch_failure")
            .AddParam("type", fetch.ReplicationMode)
            .AddParam("msg", fetch.Msg)
            .Send();
        metricsReporter.Send(
            "client_state_replication_fetch_finished",
            [new("type", fetch.ReplicationMode), new("status", fetch.IsSuccess ? "OK" : "ERROR"), new("reason", fetch.Msg)]);
    }

    private void OnPhase2Started(ReplicationPhase2StartedSignalPayload start)
    {
        // One text serves as the event's message and the metric's reason, so both can be matched.
        var reason = $"{start.AdvancedData} is ahead";
        CreateEvent("state_replication_phase2_sync_started").AddParam("msg", reason).Send();
        metricsReporter.Send("client_state_replication_phase2_sync", [new("reason", reason)]);
    }

    private void OnKelderFallback(FallbackedToKelderSignalPayload fallback)
    {
        var reason = $"{fallback.AdvancedData} is ahead";
        CreateEvent("state_replication_phase2_kelder_fallback").AddParam("type", fallback.ReplicationMode).AddParam("msg", reason).Send();
        metricsReporter.Send("client_state_replication_fetch_kelder_fallback", [new("type", fallback.ReplicationMode), new("reason", reason)]);
    }
}

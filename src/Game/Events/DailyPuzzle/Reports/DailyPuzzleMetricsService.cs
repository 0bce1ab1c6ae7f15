/*
 * Translates daily puzzle signals into counts under a single metric name, told apart by an action
 * and sometimes a further dimension. Listen maps each signal either to Send or, for activation and
 * deactivation, to the live event metrics, which get the same metric name and the event's id.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Tickets;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.DailyPuzzle.Reports;

/// <summary>Counts what happens around the daily puzzle.</summary>
public sealed class DailyPuzzleMetricsService(IMetricsReporter metrics, ILiveOpMetricsService liveOpMetrics) : IListener
{
    private const string Metric = "client_daily_puzzle";

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<DailyPuzzleActivatedSignal>(), id => liveOpMetrics.OnLiveOpEventActivated(Metric, id))
        .On(SignalBus.Get<DailyPuzzleActivatedFailedSignal>(), id => liveOpMetrics.OnLiveOpEventActivatedFailed(Metric, id))
        .On(SignalBus.Get<DailyPuzzleDeactivatedSignal>(), id => liveOpMetrics.OnLiveOpEventDeactivated(Metric, id))
        .On(SignalBus.Get<DailyPuzzleFaultyDataSignal>(), reason => Send("faulty_data", new MetricDimension("reason", reason)))
        .On(SignalBus.Get<DailyPuzzleLevelFlowSignal>(), status => Send("level_flow", new MetricDimension("status", status)))
        .On<DailyPuzzleAdWatchedSignal>(() => Send("ad_watched"))
        .On<DailyPuzzleSkipButtonClickSignal>(() => Send("skip_button_clicked"))
        .On(SignalBus.Get<OnAmountOfTicketChangedSignal>(), OnTicketsChanged)
        .On<DailyPuzzleMissionCompleteSignal>(() => Send("milestone_completed"))
        .On<DailyPuzzleMonthCompletedSignal>(() => Send("month_completed"));

    private void OnTicketsChanged(int tickets)
    {
        // Only arriving at zero counts; a change from 3 to 2 sends nothing.
        if (tickets == 0)
            Send("out_of_lives");
    }

    /// <summary>
    /// The action stands first and the further dimensions follow. A started level thus goes out as
    /// action "level_flow" with status "start", while "ad_watched" has the action alone.
    /// </summary>
    private void Send(string action, params MetricDimension[] further) => metrics.Send(Metric, [new("action", action), .. further]);
}

/*
 * Forwards the milestones of tournaments to the live-op metrics and measures how long the backend
 * takes to answer an enroll or claim request. A sent signal stores the server time under the
 * event's id; the next fitting status takes that time out again and reports the difference. Listen
 * wires all of this, so the two maps are filled and emptied by signals alone.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Reports;

/// <summary>Reports the moments of each event's life, and how long the backend takes to answer.</summary>
public sealed class TournamentMetricsService(IMetricsReporter metricsReporter, ILiveOpMetricsService liveOpMetrics, ITimeProvider timeProvider) : IListener
{
    private const string Name = "client_tournament";

    /// <summary>
    /// Holds one start time per event: sending again before the answer restarts the clock.
    /// </summary>
    private readonly Dictionary<string, long> _enrollSentAt = [];
    private readonly Dictionary<string, long> _claimSentAt = [];

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<TournamentActivatedSignal>(), activated => liveOpMetrics.OnLiveOpEventActivated(Name, activated.EventId))
        .On(SignalBus.Get<TournamentActivatedFailedSignal>(), failed => liveOpMetrics.OnLiveOpEventActivatedFailed(Name, failed.EventId, failed.ShortError))
        .On(SignalBus.Get<TournamentDeactivatedSignal>(), id => liveOpMetrics.OnLiveOpEventDeactivated(Name, id))
        .On(SignalBus.Get<TournamentFtuePopupShownSignal>(), id => liveOpMetrics.OnLiveOpEventFtueShown(Name, id))
        .On(SignalBus.Get<TournamentOnInfoButtonClickedSignal>(), id => liveOpMetrics.OnLiveOpEventInfoButtonClicked(Name, id))
        .On(SignalBus.Get<TournamentEnrollSentSignal>(), id => _enrollSentAt[id] = timeProvider.ServerTimeInMilliseconds)
        .On(SignalBus.Get<TournamentClaimSentSignal>(), id => _claimSentAt[id] = timeProvider.ServerTimeInMilliseconds)
        .On(SignalBus.Get<TournamentOnStatusArrivedSignal>(), OnTournamentStatusArrived);

    private void OnTournamentStatusArrived(TournamentOnStatusArrivedPayload arrived)
    {
        // Remove both tests for a pending request and clears it, so one request is measured once.
        // A status below BeforeLb leaves the enroll waiting. If both are pending, a status from
        // BeforeLb up settles the enroll, and the claim waits for the next status.
        if (arrived.Status >= LeaderboardUserStatus.BeforeLb && _enrollSentAt.Remove(arrived.EventId, out var sentAt))
            Send("enroll");
        else if (_claimSentAt.Remove(arrived.EventId, out sentAt))
            Send(TournamentLiveOpConst.Claim);

        // A request sent at 1,000 and answered at 1,350 reports 350 milliseconds.
        void Send(string source) => metricsReporter.Send(
            "client_tournament_status_updated", timeProvider.ServerTimeInMilliseconds - sentAt,
            [new("source", source), new("result", $"{arrived.Status}"), new("event_type", arrived.EventType ?? "")]);
    }
}

using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Tournaments.Reports;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Rounds;

/// <summary>What one event asks of the backend. Each answer is a new state; offline, nothing is sent.</summary>
public interface ITournamentRoundRequestsController
{
    void Initialize(string eventId, string requestTopic);

    /// <summary>Joins the round, once the backend has the player's newest state.</summary>
    void QueueEnrollRequest();

    /// <summary>The player is done with the round, won or lost.</summary>
    void SendEndRoundRequest();

    void SendGetLastEventState();
}

/// <inheritdoc cref="ITournamentRoundRequestsController"/>
public sealed class TournamentRoundRequestsController(IWebsocketRequestService websocketRequestService, IStateReplicationLoop stateReplicationLoop)
    : ITournamentRoundRequestsController
{
    private string _requestTopic = "";

    public string EventId { get; private set; } = "";

    public void Initialize(string eventId, string requestTopic) => (EventId, _requestTopic) = (eventId, requestTopic);

    public void QueueEnrollRequest()
    {
        stateReplicationLoop.QueuePostStateReplication(() => Send<TournamentEnrollSentSignal>("enroll"));
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }

    public void SendEndRoundRequest() => Send<TournamentClaimSentSignal>(TournamentLiveOpConst.Claim);

    public void SendGetLastEventState() => SignalBus.Get<GetLiveOpsStateDataSignal>().Invoke([EventId]);

    private void Send<TSignal>(string action) where TSignal : Signal<string>, new()
    {
        SignalBus.Get<TSignal>().Invoke(EventId);
        websocketRequestService.SendWithExtraData(_requestTopic, action, new JObject(), new Dictionary<string, string?> { ["eventId"] = EventId });
    }
}

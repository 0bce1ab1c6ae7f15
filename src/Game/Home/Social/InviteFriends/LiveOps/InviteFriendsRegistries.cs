/*
 * Turns fetched entries of the feature's two event types into registered live ops. The shared
 * generic base picks the entries of one type, converts their data and answers the pushed
 * registry's questions about id, start and end. The two sealed classes fix the type arguments and
 * the event type, and build the concrete response. Parsing comes first: it stamps the ids on the
 * data that is later handed to the live ops service.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Home.Social.InviteFriends.LiveOps;

/// <summary>The permanent event as the list has it.</summary>
public sealed record PermanentInviteFriendsResponse(string EventId, string EventType, PermanentInviteFriendsLiveOpData Data)
    : LiveOpData<PermanentInviteFriendsLiveOpData>(EventId, EventType, Data);

/// <summary>The bonus event as the list has it.</summary>
public sealed record InviteFriendsLiveOpResponse(string EventId, string EventType, InviteFriendsLiveOpData Data)
    : LiveOpData<InviteFriendsLiveOpData>(EventId, EventType, Data);

/// <summary>Makes events of one of the feature's two types.</summary>
public abstract class InviteFriendsRegistry<TResponse, TData, TLiveOp>(
    string eventType, ILiveOpsService liveOpsService, ILiveOpDataConverter liveOpDataConverter, IMetricsReporter metricsReporter)
    : PushedLiveOpsRegistry<TResponse>(metricsReporter)
    where TResponse : LiveOpData<TData>
    where TData : InviteFriendsEventData
    where TLiveOp : class, IScheduledLiveOp
{
    protected override int MinPriority => 10;

    protected override int MaxPriority => 40;

    protected override List<TResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(liveOpsResponse, entry => entry.EventType == eventType, entry =>
    {
        // Null marks an entry whose data can't be converted, so no response is built from it.
        if (liveOpDataConverter.ToObject<TData>(entry.Data) is not { } data)
            return null;
        (data.EventId, data.EventType) = (entry.EventId, entry.EventType);
        // By now the data carries the ids of its entry. RegisterLiveOp hands this same data object
        // to the service, so the live op can read from it which event it belongs to.
        return CreateResponse(entry.EventId, entry.EventType, data);
    });

    protected override void RemoveEvent(TResponse liveOpsResponse) => liveOpsService.RemoveEvent(liveOpsResponse.Id);

    /// <summary>
    /// Only the id counts: two responses with the same id but different dates or data are equal
    /// here.
    /// </summary>
    protected override bool AreEquals(TResponse responseA, TResponse responseB) => responseA.Id == responseB.Id;

    protected override long GetLiveOpStartTimestamp(TResponse response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(TResponse response) => response.Data.EndDate;

    protected override string GetLiveOpId(TResponse response) => response.Id;

    protected override void RegisterLiveOp(TResponse responseModel, int defaultPriority) => liveOpsService.RegisterEvent<TLiveOp>(responseModel.Id, responseModel.Data);

    /// <summary>
    /// Left to the subclasses because a type parameter can't be constructed with arguments.
    /// </summary>
    protected abstract TResponse CreateResponse(string eventId, string eventType, TData data);
}

public sealed class PermanentInviteFriendsLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter liveOpDataConverter, IMetricsReporter metricsReporter)
    : InviteFriendsRegistry<PermanentInviteFriendsResponse, PermanentInviteFriendsLiveOpData, PermanentInviteFriendsLiveOp>(
        InviteFriendsConst.PermanentInviteFriendsEventType, liveOpsService, liveOpDataConverter, metricsReporter)
{
    protected override PermanentInviteFriendsResponse CreateResponse(string eventId, string eventType, PermanentInviteFriendsLiveOpData data) => new(eventId, eventType, data);
}

/// <summary>
/// Differs from the permanent registry only in its type arguments, its event type and
/// CreateResponse, so a change to parsing or registering belongs in the shared base.
/// </summary>
public sealed class InviteFriendsBonusLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter liveOpDataConverter, IMetricsReporter metricsReporter)
    : InviteFriendsRegistry<InviteFriendsLiveOpResponse, InviteFriendsLiveOpData, InviteFriendsBonusLiveOp>(
        InviteFriendsConst.LiveOpInviteFriendsEventType, liveOpsService, liveOpDataConverter, metricsReporter)
{
    protected override InviteFriendsLiveOpResponse CreateResponse(string eventId, string eventType, InviteFriendsLiveOpData data) => new(eventId, eventType, data);
}

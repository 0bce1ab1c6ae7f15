using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.LockedBadges;

/// <summary>Picks the locked badges from the backend's events.</summary>
public sealed class LockedBadgesLiveOpRegistry(
    ILiveOpsService liveOps, ILiveOpDataConverter converter, IConfigDefaultsService toggles, IMetricsReporter metrics)
    : PushedLiveOpsRegistry<LockedBadgesLiveOpResponse>(metrics)
{
    protected override int MinPriority => 0;

    protected override int MaxPriority => 0;

    protected override List<LockedBadgesLiveOpResponse> ParseResponse(LiveOpsResponse liveOpsResponse) =>
        toggles.GetToggle(LockedBadgesConst.LockedBadgesFeatureToggle, false) ? ParseEach(liveOpsResponse, IsLockedBadge, Read) : [];

    protected override void RegisterLiveOp(LockedBadgesLiveOpResponse responseModel, int defaultPriority) =>
        liveOps.RegisterEvent<LockedBadgesLiveOp>(responseModel.Id, responseModel.Data);

    protected override void RemoveEvent(LockedBadgesLiveOpResponse liveOpsResponse) => liveOps.RemoveEvent(liveOpsResponse.Id);

    protected override bool AreEquals(LockedBadgesLiveOpResponse responseA, LockedBadgesLiveOpResponse responseB) => responseA.Id == responseB.Id;

    protected override long GetLiveOpStartTimestamp(LockedBadgesLiveOpResponse response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(LockedBadgesLiveOpResponse response) => response.Data.EndDate;

    protected override string GetLiveOpId(LockedBadgesLiveOpResponse response) => response.Id;

    private static bool IsLockedBadge(LiveOpResponse entry) =>
        entry is { EventType: LockedBadgesConst.EventType, Data: JObject data } && $"{data["eventSubType"]}" == LockedBadgesConst.EventSubType;

    private LockedBadgesLiveOpResponse? Read(LiveOpResponse entry)
    {
        if (converter.ToObject<LockedBadgesLiveOpData>(entry.Data, new JsonSerializerSettings()) is not { LockedBadgeInfo: not null } data)
            return null;

        (data.EventId, data.EventType) = (entry.EventId, entry.EventType);
        return new(entry.EventId, entry.EventType, data);
    }
}

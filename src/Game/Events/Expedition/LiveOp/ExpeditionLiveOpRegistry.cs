using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.LiveOps.Fetching;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Makes an event of each expedition that the backend lists.</summary>
public sealed class ExpeditionLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : PushedLiveOpsRegistry<LiveOpData<ExpeditionLiveOpData>>(metricsReporter)
{
    private const string ExpeditionTypeName = "expedition";

    protected override int MinPriority => 0;

    protected override int MaxPriority => 0;

    protected override List<LiveOpData<ExpeditionLiveOpData>> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == ExpeditionTypeName,
        entry => converter.ToObject<ExpeditionLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    protected override void RemoveEvent(LiveOpData<ExpeditionLiveOpData> liveOp) => liveOpsService.RemoveEvent(liveOp.Id);

    protected override bool AreEquals(LiveOpData<ExpeditionLiveOpData> first, LiveOpData<ExpeditionLiveOpData> second) => first.Id == second.Id;

    protected override long GetLiveOpStartTimestamp(LiveOpData<ExpeditionLiveOpData> liveOp) => liveOp.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(LiveOpData<ExpeditionLiveOpData> liveOp) => liveOp.Data.EndDate;

    protected override string GetLiveOpId(LiveOpData<ExpeditionLiveOpData> liveOp) => liveOp.Id;

    protected override void RegisterLiveOp(LiveOpData<ExpeditionLiveOpData> liveOp, int defaultPriority)
    {
        liveOp.Data.Priority ??= defaultPriority;
        liveOpsService.RegisterEvent<ExpeditionLiveOp>(liveOp.Id, liveOp.Data);
    }
}

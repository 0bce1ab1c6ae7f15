using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Makes an event of each expedition that the backend lists.</summary>
public sealed class ExpeditionLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<LiveOpData<ExpeditionLiveOpData>, ExpeditionLiveOpData, ExpeditionLiveOp>(liveOpsService, metricsReporter)
{
    private const string ExpeditionTypeName = "expedition";

    protected override int MinPriority => 0;

    protected override int MaxPriority => 0;

    protected override List<LiveOpData<ExpeditionLiveOpData>> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == ExpeditionTypeName,
        entry => converter.ToObject<ExpeditionLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);
}

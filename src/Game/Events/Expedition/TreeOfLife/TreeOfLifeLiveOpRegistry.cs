using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.LiveOps.Fetching;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

public sealed record TreeOfLifeResponse(string EventId, string EventType, TreeOfLifeLiveOpData Data) : LiveOpData<TreeOfLifeLiveOpData>(EventId, EventType, Data);

/// <summary>Makes an event of each tree that the backend lists.</summary>
public sealed class TreeOfLifeLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter liveOpDataConverter, IMetricsReporter metricsReporter)
    : PushedLiveOpsRegistry<TreeOfLifeResponse>(metricsReporter)
{
    protected override int MinPriority => TreeOfLifeConst.PriorityMin;

    protected override int MaxPriority => TreeOfLifeConst.PriorityMax;

    protected override List<TreeOfLifeResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == TreeOfLifeConst.EventTypeName,
        entry => liveOpDataConverter.ToObject<TreeOfLifeLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    protected override void RemoveEvent(TreeOfLifeResponse liveOp) => liveOpsService.RemoveEvent(liveOp.Id);

    protected override bool AreEquals(TreeOfLifeResponse first, TreeOfLifeResponse second) => first.Id == second.Id;

    protected override long GetLiveOpStartTimestamp(TreeOfLifeResponse liveOp) => liveOp.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(TreeOfLifeResponse liveOp) => liveOp.Data.EndDate;

    protected override string GetLiveOpId(TreeOfLifeResponse liveOp) => liveOp.Id;

    protected override void RegisterLiveOp(TreeOfLifeResponse liveOp, int defaultPriority)
    {
        liveOp.Data.Priority ??= defaultPriority;
        (liveOp.Data.EventId, liveOp.Data.EventType) = (liveOp.EventId, liveOp.EventType);
        liveOpsService.RegisterEvent<TreeOfLifeLiveOp>(liveOp.Id, liveOp.Data);
    }
}

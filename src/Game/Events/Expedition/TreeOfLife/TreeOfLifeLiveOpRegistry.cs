/*
 * Turns the backend's entries into typed tree data and hands them to the base registry, which
 * makes the events. ParseResponse selects and converts the entries; RegisterLiveOp then puts the
 * entry's ids into the data before the base sees it.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

public sealed record TreeOfLifeResponse(string EventId, string EventType, TreeOfLifeLiveOpData Data) : LiveOpData<TreeOfLifeLiveOpData>(EventId, EventType, Data);

/// <summary>Makes an event of each tree that the backend lists.</summary>
public sealed class TreeOfLifeLiveOpRegistry(
    ILiveOpsService liveOpsService, ILiveOpDataConverter liveOpDataConverter, IMetricsReporter metricsReporter, ITreeOfLifeConfigService config)
    : ScheduledLiveOpsRegistry<TreeOfLifeResponse, TreeOfLifeLiveOpData, TreeOfLifeLiveOp>(liveOpsService, metricsReporter)
{
    protected override int MinPriority => TreeOfLifeConst.PriorityMin;

    protected override int MaxPriority => TreeOfLifeConst.PriorityMax;

    /// <summary>
    /// Entries of another type are passed over, and so are trees while the feature is disabled. An
    /// entry whose data converts to null gives null instead of a response.
    /// </summary>
    protected override List<TreeOfLifeResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == TreeOfLifeConst.EventTypeName && config.IsFeatureEnabled,
        entry => liveOpDataConverter.ToObject<TreeOfLifeLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    protected override void RegisterLiveOp(TreeOfLifeResponse liveOp, int defaultPriority)
    {
        (liveOp.Data.EventId, liveOp.Data.EventType) = (liveOp.EventId, liveOp.EventType);
        // The ids must be set before this call, so that the base registers data that carries the
        // same ids as its response.
        base.RegisterLiveOp(liveOp, defaultPriority);
    }
}

/*
 * Turns the backend's entries of the sale type into scheduled SaleLiveOp events. ParseResponse
 * picks and converts the entries, and RegisterLiveOp completes each one's data before the base
 * class registers it within the priority range of sales.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.LiveOps.Sales;

public sealed record SaleResponse(string EventId, string EventType, SaleLiveOpData Data) : LiveOpData<SaleLiveOpData>(EventId, EventType, Data);

/// <summary>Makes an event of each sale that the backend lists.</summary>
public sealed class SaleLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<SaleResponse, SaleLiveOpData, SaleLiveOp>(liveOpsService, metricsReporter)
{
    protected override int MinPriority => SaleConst.PriorityMin;

    protected override int MaxPriority => SaleConst.PriorityMax;

    /// <summary>
    /// An entry whose data converts to null yields null instead of a response.
    /// </summary>
    protected override List<SaleResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == SaleConst.EventTypeName,
        entry => converter.ToObject<SaleLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    /// <summary>
    /// The id and type come from the entry around the data and overwrite what the data held.
    /// SaleLiveOp later reads the type from there when it updates the cache.
    /// </summary>
    protected override void RegisterLiveOp(SaleResponse responseModel, int defaultPriority)
    {
        (responseModel.Data.EventId, responseModel.Data.EventType) = (responseModel.EventId, responseModel.EventType);
        base.RegisterLiveOp(responseModel, defaultPriority);
    }
}

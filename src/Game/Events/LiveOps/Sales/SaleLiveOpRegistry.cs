using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.LiveOps.Fetching;

namespace Oravine.Game.Events.LiveOps.Sales;

public sealed record SaleResponse(string EventId, string EventType, SaleLiveOpData Data) : LiveOpData<SaleLiveOpData>(EventId, EventType, Data);

/// <summary>Makes an event of each sale that the backend lists.</summary>
public sealed class SaleLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : PushedLiveOpsRegistry<SaleResponse>(metricsReporter)
{
    protected override int MinPriority => SaleConst.PriorityMin;

    protected override int MaxPriority => SaleConst.PriorityMax;

    protected override List<SaleResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == SaleConst.EventTypeName,
        entry => converter.ToObject<SaleLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    protected override void RemoveEvent(SaleResponse liveOpsResponse) => liveOpsService.RemoveEvent(liveOpsResponse.Id);

    protected override bool AreEquals(SaleResponse responseA, SaleResponse responseB) => responseA.Id == responseB.Id;

    protected override long GetLiveOpStartTimestamp(SaleResponse response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(SaleResponse response) => response.Data.EndDate;

    protected override string GetLiveOpId(SaleResponse response) => response.Id;

    protected override void RegisterLiveOp(SaleResponse responseModel, int defaultPriority)
    {
        var data = responseModel.Data;
        data.Priority ??= defaultPriority;
        (data.EventId, data.EventType) = (responseModel.EventId, responseModel.EventType);
        liveOpsService.RegisterEvent<SaleLiveOp>(responseModel.Id, data);
    }
}

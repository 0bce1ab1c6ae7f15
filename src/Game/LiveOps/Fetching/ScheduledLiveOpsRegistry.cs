/*
 * Fills in what the base registry asks about an event, taking id, start and end from the parsed
 * record, and hands registration and removal to the live-ops service as a TLiveOp. A feature's
 * registry derived from this is left with the parsing.
 */
using Oravine.Game.Base.Analytics;

namespace Oravine.Game.LiveOps.Fetching;

/// <summary>The registry of a feature whose events say themselves when they run.</summary>
/// <typeparam name="TLiveOp">What each of them becomes.</typeparam>
public abstract class ScheduledLiveOpsRegistry<TResponseModel, TData, TLiveOp>(ILiveOpsService liveOpsService, IMetricsReporter metricsReporter)
    : PushedLiveOpsRegistry<TResponseModel>(metricsReporter)
    where TResponseModel : LiveOpData<TData>
    where TData : IScheduledLiveOpData
    where TLiveOp : class, IScheduledLiveOp
{
    protected override void RemoveEvent(TResponseModel liveOpsResponse) => liveOpsService.RemoveEvent(liveOpsResponse.Id);

    /// <summary>
    /// Only ids are compared, so a pushed event with changed dates or data still replaces the held
    /// one of the same id.
    /// </summary>
    protected override bool AreEquals(TResponseModel responseA, TResponseModel responseB) => responseA.Id == responseB.Id;

    protected override long GetLiveOpStartTimestamp(TResponseModel response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(TResponseModel response) => response.Data.EndDate;

    protected override string GetLiveOpId(TResponseModel response) => response.Id;

    protected override void RegisterLiveOp(TResponseModel responseModel, int defaultPriority)
    {
        // Fills only a missing priority: with a default of 5, null becomes 5 but an explicit 0
        // stays 0.
        responseModel.Data.Priority ??= defaultPriority;
        liveOpsService.RegisterEvent<TLiveOp>(responseModel.Id, responseModel.Data);
    }
}

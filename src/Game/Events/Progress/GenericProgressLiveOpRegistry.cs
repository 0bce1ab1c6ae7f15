using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.LiveOps.Fetching;

namespace Oravine.Game.Events.Progress;

/// <summary>Makes an event of each track that the backend lists.</summary>
public sealed class GenericProgressLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : PushedLiveOpsRegistry<GenericProgressResponse>(metricsReporter)
{
    public const string GENERIC_PROGRESS_TYPE_NAME = "generic_progress";
    public const int GENERIC_PROGRESS_PRIORITY_MIN = 1001;
    public const int GENERIC_PROGRESS_PRIORITY_MAX = 1010;

    protected override int MinPriority => GENERIC_PROGRESS_PRIORITY_MIN;

    protected override int MaxPriority => GENERIC_PROGRESS_PRIORITY_MAX;

    protected override List<GenericProgressResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == GENERIC_PROGRESS_TYPE_NAME,
        entry => converter.ToObject<GenericProgressLiveOpData>(entry.Data, new()) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    protected override void RemoveEvent(GenericProgressResponse liveOpsResponse) => liveOpsService.RemoveEvent(liveOpsResponse.Id);

    protected override bool AreEquals(GenericProgressResponse responseA, GenericProgressResponse responseB) => responseA.Id == responseB.Id;

    protected override long GetLiveOpStartTimestamp(GenericProgressResponse response) => response.Data.StartDate;

    protected override long GetLiveOpEndTimeStamp(GenericProgressResponse response) => response.Data.EndDate;

    protected override string GetLiveOpId(GenericProgressResponse response) => response.Id;

    protected override void RegisterLiveOp(GenericProgressResponse responseModel, int defaultPriority)
    {
        responseModel.Data.Priority ??= defaultPriority;
        liveOpsService.RegisterEvent<GenericProgressLiveOp>(responseModel.Id, responseModel.Data);
    }
}

[RootInstaller]
public sealed class GenericProgressLiveOpInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GenericProgressLiveOpRegistry>().AsInterfaces();
}

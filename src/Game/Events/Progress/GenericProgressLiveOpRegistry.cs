/*
 * Turns the generic progress entries of a live ops response into typed responses, from which the
 * scheduled registry it extends makes events within the given priority range. The installer binds
 * one instance under its interfaces, so other code reaches it through those.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.Progress;

/// <summary>Makes an event of each track that the backend lists.</summary>
public sealed class GenericProgressLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<GenericProgressResponse, GenericProgressLiveOpData, GenericProgressLiveOp>(liveOpsService, metricsReporter)
{
    public const string GENERIC_PROGRESS_TYPE_NAME = "generic_progress";
    public const int GENERIC_PROGRESS_PRIORITY_MIN = 1001;
    public const int GENERIC_PROGRESS_PRIORITY_MAX = 1010;

    protected override int MinPriority => GENERIC_PROGRESS_PRIORITY_MIN;

    protected override int MaxPriority => GENERIC_PROGRESS_PRIORITY_MAX;

    /// <summary>
    /// The type must match exactly, case included, so an entry of type "Generic_Progress" is passed
    /// over. An entry whose data converts to null yields null instead of a response.
    /// </summary>
    protected override List<GenericProgressResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == GENERIC_PROGRESS_TYPE_NAME,
        entry => converter.ToObject<GenericProgressLiveOpData>(entry.Data, new()) is { } data ? new(entry.EventId, entry.EventType, data) : null);
}

[RootInstaller]
public sealed class GenericProgressLiveOpInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GenericProgressLiveOpRegistry>().AsInterfaces();
}

/*
 * Picks the island's entries out of the live ops response and turns each into typed season data,
 * while the base class is given the priority range and does the rest.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.VanityIsland.Season;

/// <summary>Makes a season of each island that the backend lists.</summary>
public sealed class VanityIslandLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<LiveOpData<VanityIslandLiveOpConfig>, VanityIslandLiveOpConfig, VanityIslandLiveOp>(liveOpsService, metricsReporter)
{
    public const int VanityPriorityMin = 900;
    public const int VanityPriorityMax = 910;
    /// <summary>
    /// Compared exactly with the entry's type, including case.
    /// </summary>
    public const string VanityTypeName = "vanity";

    protected override int MinPriority => VanityPriorityMin;

    protected override int MaxPriority => VanityPriorityMax;

    /// <summary>
    /// The filter runs on the type alone; an entry of the right type whose data converts to null
    /// gives null in place of a season.
    /// </summary>
    protected override List<LiveOpData<VanityIslandLiveOpConfig>> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == VanityTypeName,
        entry => converter.ToObject<VanityIslandLiveOpConfig>(entry.Data) is { } data ? new LiveOpData<VanityIslandLiveOpConfig>(entry.EventId, entry.EventType, data) : null);
}

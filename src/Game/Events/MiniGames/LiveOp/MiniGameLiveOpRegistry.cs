/*
 * Turns the backend's entries of type "mini_game" into typed responses for the scheduled registry
 * it derives from, and gives that registry its priority range.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.MiniGames.LiveOp;

/// <summary>Makes an event of each mini-game that the backend lists. Games with an event type of their own derive one.</summary>
public class MiniGameLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<MiniGameResponse, MiniGameLiveOpData, MiniGameLiveOp>(liveOpsService, metricsReporter)
{
    public const int MiniGamePriorityMin = 1201;
    public const int MiniGamePriorityMax = 1210;

    protected override int MinPriority => MiniGamePriorityMin;

    protected override int MaxPriority => MiniGamePriorityMax;

    /// <summary>
    /// Compares exactly, case included, so a null type is refused; a derived registry overrides
    /// this to take its own type.
    /// </summary>
    protected virtual bool Takes(string? eventType) => eventType == MiniGameConst.MiniGame;

    /// <summary>
    /// An entry whose data converts to null yields null, so no response is built around missing
    /// data.
    /// </summary>
    protected override List<MiniGameResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => Takes(entry.EventType),
        entry => converter.ToObject<MiniGameLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);
}

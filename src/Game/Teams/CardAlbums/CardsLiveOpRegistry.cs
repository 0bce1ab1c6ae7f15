/*
 * Feeds card albums from the backend's live-op response into the shared scheduling base class.
 * ParseResponse selects the card entries and converts their data, and RegisterLiveOp then
 * completes each model before the base class takes it over. The two priority constants are handed
 * to the base class as the range for these events.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Makes an event of each album that the backend lists.</summary>
public class CardsLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<CardsResponse, CardsLiveOpData, CardsLiveOp>(liveOpsService, metricsReporter)
{
    private const int CardsPriorityMin = 920;
    private const int CardsPriorityMax = 930;

    protected override int MinPriority => CardsPriorityMin;

    protected override int MaxPriority => CardsPriorityMax;

    /// <summary>
    /// The first lambda chooses entries by event type; the second yields null, not a response
    /// without data, when conversion gives null.
    /// </summary>
    protected override List<CardsResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == CardsLiveOpConst.CardsEventType,
        entry => converter.ToObject<CardsLiveOpData>(entry.Data) is { } data ? new(entry.EventId, entry.EventType, data) : null);

    protected override void RegisterLiveOp(CardsResponse responseModel, int defaultPriority)
    {
        // Signals are raised with the one id and heard with the other.
        responseModel.Data.EventId = responseModel.Id;
        // Comes after the copy, so whatever the base class does with the model already finds the
        // id in its data.
        base.RegisterLiveOp(responseModel, defaultPriority);
    }
}

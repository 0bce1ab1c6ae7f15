using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.LiveOps.Progress;

namespace Oravine.Game.Events.DailyPuzzle.Months;

/// <summary>Makes an event of each month that the backend lists.</summary>
public class DailyPuzzleLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<DailyPuzzleResponse, DailyPuzzleLiveOpData, DailyPuzzleLiveOp>(liveOpsService, metricsReporter)
{
    public const string TypeName = "daily_puzzle";
    public const int PriorityMin = 1001;
    public const int PriorityMax = 1010;

    protected override int MinPriority => PriorityMin;

    protected override int MaxPriority => PriorityMax;

    protected override List<DailyPuzzleResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => entry.EventType == TypeName,
        entry => converter.ToObject<DailyPuzzleLiveOpData>(entry.Data, new()) is { Month: >= 1 and <= 12, Year: >= 1 and <= 9999 } data
            ? new(entry.EventId, entry.EventType, data)
            : null);
}

/// <summary>Hears the backend's news of the months. It shares the domain with the tracks, whose news it leaves alone.</summary>
public sealed class DailyPuzzleStateService(ILogger logger, IMetricsReporter metricsReporter)
    : ServerStateServiceBase<DailyPuzzleServerStatesData>(logger, metricsReporter)
{
    public override string Domain => GenericProgressConst.GPE;

    protected override void DeserializeState(DailyPuzzleServerStatesData record)
    {
        if (record.Events?.TrueForAll(entry => entry.State?.EventType == DailyPuzzleLiveOpRegistry.TypeName) != false)
            SignalBus.Get<DailyPuzzleStateUpdateSignal>().Invoke(record);
    }
}

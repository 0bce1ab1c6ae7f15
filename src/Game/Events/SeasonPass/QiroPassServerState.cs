using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>The player's progress in all passes, as the backend sends it. Tracks of other events may stand among them.</summary>
public sealed class QiroPassServerStateData : ServerStateData
{
    public List<QiroPassServerEventData>? Events { get; set; }
}

public sealed record QiroPassServerEventData(QiroPassLiveOpState? State);

/// <summary>Hears the backend's news of the passes.</summary>
public sealed class QiroPassStateService(ILogger logger, IMetricsReporter metricsReporter) : ServerStateServiceBase<QiroPassServerStateData>(logger, metricsReporter)
{
    public override string Domain => "GPE";

    protected override void DeserializeState(QiroPassServerStateData eventData) => SignalBus.Get<QiroPassStateUpdateSignal>().Invoke(eventData);
}

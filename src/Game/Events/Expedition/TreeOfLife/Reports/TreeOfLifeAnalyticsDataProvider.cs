using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Reports;

/// <summary>Is told which tree there is, for as long as its event runs.</summary>
public interface ITreeOfLifeAnalyticsDataProvider
{
    /// <summary>0 while no event runs.</summary>
    int CurrentStage { get; }

    void Initialize(TreeOfLifeLiveOpData liveOpData, TreeOfLifeDataModel dataModel, TreeOfLifeProductionHandler productionHandler);

    void Deinitialize();

    int GetTimeLeftToNextAccumulationSeconds();
}

/// <summary>Adds the running event and its tree to the tree's reports.</summary>
public sealed class TreeOfLifeAnalyticsDataProvider(ITimeProvider timeProvider) : IAnalyticsEnricher, ITreeOfLifeAnalyticsDataProvider
{
    private TreeOfLifeLiveOpData? _liveOpData;
    private TreeOfLifeDataModel? _dataModel;
    private TreeOfLifeProductionHandler? _handler;

    public int CurrentStage => _dataModel?.CurrentStage ?? 0;

    public void Initialize(TreeOfLifeLiveOpData liveOpData, TreeOfLifeDataModel dataModel, TreeOfLifeProductionHandler productionHandler) =>
        (_liveOpData, _dataModel, _handler) = (liveOpData, dataModel, productionHandler);

    public void Deinitialize() => (_liveOpData, _dataModel, _handler) = (null, null, null);

    public int GetTimeLeftToNextAccumulationSeconds() => _handler is { IsAtCap: false, NextTickServerMs: >= 1 and var next }
        ? (int)Math.Clamp((next - timeProvider.ServerTimeInMilliseconds) / TimeSpan.MillisecondsPerSecond, 0, int.MaxValue)
        : 0;

    public IAnalyticsEvent Enrich(IAnalyticsEvent analyticsEvent) => _liveOpData is not { } tree ? analyticsEvent : analyticsEvent
        .AddParam("event_id", tree.EventId)
        .AddParam("type", tree.EventType)
        .AddParam("sub_type", tree.EventSubType)
        .AddParam("start_date", tree.StartDate)
        .AddParam("end_date", tree.EndDate)
        .AddParam("tree_stage", CurrentStage)
        .AddParam("ec_accumulated", _dataModel!.AccumulatedCurrency)
        .AddParam("production_amount", _handler!.ProductionAmount)
        .AddParam("production_cap", _handler.Cap)
        .AddParam("is_cap_reached", _handler.IsAtCap)
        .AddParam("is_red_dot_shown", _handler.IsAtCap ? 1 : 0);
}

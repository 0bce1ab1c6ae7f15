using Oravine.Game.Base.Analytics;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.Reports;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Fetching;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>For the developers' tools.</summary>
public interface IQiroPassCheatsService
{
    IReadOnlyList<QiroPassResponse> ActiveLiveOps { get; }
}

/// <summary>Makes an event of each season pass that the backend lists.</summary>
public sealed class QiroPassLiveOpRegistry(ILiveOpsService liveOpsService, ILiveOpDataConverter converter, IMetricsReporter metricsReporter)
    : ScheduledLiveOpsRegistry<QiroPassResponse, QiroPassLiveOpData, QiroPassLiveOp>(liveOpsService, metricsReporter), IQiroPassCheatsService
{
    public const int QiroPassMinPriority = 1201;
    public const int QiroPassMaxPriority = 1210;

    IReadOnlyList<QiroPassResponse> IQiroPassCheatsService.ActiveLiveOps => ActiveLiveOps;

    protected override int MinPriority => QiroPassMinPriority;

    protected override int MaxPriority => QiroPassMaxPriority;

    protected override List<QiroPassResponse> ParseResponse(LiveOpsResponse liveOpsResponse) => ParseEach(
        liveOpsResponse, entry => QiroPassLiveOpConst.QiroPassEventTypes.Contains(entry.EventType),
        entry => converter.ToObject<QiroPassLiveOpData>(entry.Data, new()) is { } data ? new(entry.EventId, entry.EventType, data) : null);
}

[RootInstaller]
public sealed class QiroPassInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<QiroPassLiveOpRegistry>().AsInterfaces();
        bind.Single<QiroPassStateService>().AsInterfaces();
        bind.Single<QiroPassIconService>().AsInterfaces();
        bind.Single<QiroPassPurchaseService>().AsInterfaces();
        bind.Single<QiroPassTutorialDataProvider>().AsInterfaces();
        bind.Single<QiroPassEventsManager>().AsInterfaces();
        bind.Single<QiroPassMetricsService>().AsInterfaces();
        bind.Single<QiroPassAnalyticsService>().AsInterfaces();
        bind.Single<QiroPassSaleResolver>();
        bind.Single<QiroPassSaleParentAnalyticsProvider>().AsInterfaces();
        bind.Single<QiroPassBadgeStep>().AsInterfaces();
    }
}

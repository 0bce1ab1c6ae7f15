using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>Sends events to the store instead of the sinks: while the game is offline, and while older events are still replayed.</summary>
public sealed class AnalyticsOfflineInterceptor(
    IOfflineService offlineService, IOfflineAnalyticsStorageService storageService, OfflineAnalyticsBatchSender batchSender)
{
    public bool ShouldStoreEvent() => offlineService.IsOffline || (offlineService.IsEnable && storageService.HasStoredEvents && batchSender.IsSending);

    public Task InterceptAndRouteEventAsync(IAnalyticsEvent analyticsEvent) => storageService.StoreEventAsync(analyticsEvent);
}

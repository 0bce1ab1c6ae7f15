using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.LiveOps.Fetching;

/// <summary>Hands pushed events or promotions to the registries, and pushed events to the offline copy too.</summary>
public sealed class PushedLiveOpsDataFetcherService<TResponse>(
    IWebSocketChannelService websocketService, IOfflineService offlineService, ILiveOpsDataFetcherService liveOpsDataFetcherService) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.OnTopic<TResponse?>(websocketService, "liveopsUpdates", OnNewLiveopsEventReceived);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnNewLiveopsEventReceived(TResponse? newLiveops)
    {
        SignalBus.Get<PushedLiveOpsDataFetchedSignal<TResponse>>().Invoke(newLiveops);
        if (!offlineService.IsOffline && newLiveops is LiveOpsResponse { Events: { } events })
            liveOpsDataFetcherService.UpdateCachedEventsAsync(events).Forget();
    }
}

/*
 * Passes each message on the topic "liveopsUpdates" to the registries as a signal typed by
 * TResponse, then, for events received while online, starts an update of the cached list.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.LiveOps.Fetching;

/// <summary>Hands pushed events or promotions to the registries, and pushed events to the offline copy too.</summary>
public sealed class PushedLiveOpsDataFetcherService<TResponse>(
    IWebSocketChannelService websocketService, IOfflineService offlineService, ILiveOpsDataFetcherService liveOpsDataFetcherService) : IListener
{
    public void Listen(Subscriptions signals) => signals.OnTopic<TResponse?>(websocketService, "liveopsUpdates", OnNewLiveopsEventReceived);

    private void OnNewLiveopsEventReceived(TResponse? newLiveops)
    {
        SignalBus.Get<PushedLiveOpsDataFetchedSignal<TResponse>>().Invoke(newLiveops);
        // The pattern fails for null, for promotions and for a response without a list, so these
        // reach the signal but not the cache. The update isn't awaited.
        if (!offlineService.IsOffline && newLiveops is LiveOpsResponse { Events: { } events })
            liveOpsDataFetcherService.UpdateCachedEventsAsync(events).Forget();
    }
}

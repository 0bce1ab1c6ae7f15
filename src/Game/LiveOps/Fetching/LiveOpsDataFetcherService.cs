/*
 * Brings the complete event list from the backend, or from the stored copy when offline, to the
 * registries by signals. Login, profile and update signals each start a fetch; fetches may
 * overlap, and their numbers decide whose list is applied. After the list is handed out, the
 * service waits a limited time for the registries and then announces that all events are updated.
 * Pushed entries and activated data are merged into the stored copy, which is held in memory and
 * passed on to the offline storage.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Fallbacks;

namespace Oravine.Game.LiveOps.Fetching;

/// <inheritdoc cref="ILiveOpsDataFetcherService"/>
public sealed class LiveOpsDataFetcherService(
    IWebsocketRequestService websocketRequestService,
    ILogger logger,
    ILoginService loginService,
    PromotionDataAdapter promotionDataAdapter,
    IWebSocketChannelService webSocketChannelService,
    IOfflineService offlineService,
    IOfflineStorageService offlineStorageService,
    IReadOnlyList<ILiveOpRegistry> liveOpRegistries) : ILiveOpsDataFetcherService, IService
{
    public const string EventsTopicName = "events";

    private const int MostMillisecondsToRegister = 1000;

    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// By event id. The keys travel with each list, so that registries keep these events though
    /// they are not listed; the values are the messages sent after a successful online fetch.
    /// </summary>
    private readonly OrderedDictionary<string, DynamicLiveOpFetcherParams> _dynamicLiveOps = [];
    private readonly CancellationTokenSource _end = new();

    // The storage writes only every few seconds and reads only the disk, so the newest copy is this one.
    private AllEventsResponse? _storedCopy;
    /// <summary>
    /// Fetches are numbered from 1, and the field below holds the number applied last. If fetch 2
    /// is applied while 1 still waits, 1 &lt; 2 drops the late list; if 1 answers first, both are
    /// applied in turn.
    /// </summary>
    private int _fetchesBegun;
    private int _fetchApplied;

    public Task InitializeAsync()
    {
        _subscriptions
            .On<OnAuthenticationFinishedSignal>(UpdateLiveOps)
            .On<UpdateProfileConfigurationsSignal>(UpdateLiveOps)
            .On<UpdateLiveOpsSignal>(UpdateLiveOps)
            .On(SignalBus.Get<GetLiveOpsStateDataSignal>(), GetLiveOpsStateData)
            .On(SignalBus.Get<UpdateLiveOpCacheAfterActivationSignal>(), payload => UpdateCachedLiveOpDataAsync(payload).Forget())
            .OnTopic<LiveOpsResponse?>(webSocketChannelService, "liveops-service", OnGetUpdateEventsData);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        // Makes fetches under way count as overtaken and ends the wait for the registries.
        _end.Cancel();
        return Task.CompletedTask;
    }

    public async Task UpdateLiveOpsAsync()
    {
        if (!loginService.IsLoggedIn)
            return;

        try
        {
            await FetchAllEvent();
        }
        catch (OperationCanceledException) when (_end.IsCancellationRequested)
        {
            // The game has ended meanwhile.
        }
        catch (Exception e)
        {
            logger.Error($"Unexpected error while processing all events: {e}");
        }
    }

    public async Task<IReadOnlyList<LiveOpResponse>?> GetCachedEventsAsync()
    {
        await LoadStoredCopy();
        return _storedCopy?.Events;
    }

    public async Task UpdateCachedEventsAsync(List<LiveOpResponse> updatedEvents)
    {
        try
        {
            await LoadStoredCopy();
            // Works on a copy of the list, so that a reader who got the stored one does not see it
            // change. Without a stored list nothing is created, for a few entries would pass for
            // the complete list.
            if (_storedCopy?.Events?.ToList() is not { } events)
            {
                logger.Info("No cached LiveOps data found, skipping cache update");
                return;
            }

            foreach (var updated in updatedEvents)
                Merge(events, updated);
            // Nothing is awaited between copying the list and setting the new one in Store, so
            // merges that take turns on one thread don't lose each other's entries.
            await Store(_storedCopy with { Events = events });
            logger.Info($"Successfully updated {updatedEvents.Count} events in offline cache");
        }
        catch (Exception e)
        {
            logger.Error($"Error updating cached events: {e}");
        }
    }

    public void RegisterDynamicLiveOpFetcher(string eventId, DynamicLiveOpFetcherParams fetcherParams) => _dynamicLiveOps[eventId] = fetcherParams;

    public void RemoveDynamicLiveOpFetcher(string eventId) => _dynamicLiveOps.Remove(eventId);

    private void UpdateLiveOps() => UpdateLiveOpsAsync().Forget();

    private async Task FetchAllEvent()
    {
        var fetch = ++_fetchesBegun;
        var list = offlineService.IsOffline ? await ReadOffline() : await Request(fetch);
        if (list == null || IsOvertaken(fetch))
            return;

        _fetchApplied = fetch;
        // A null part raises no signal and leaves its events as they are. An empty list is sent,
        // and makes the registries remove what they hold, except the dynamic ids.
        if (list.Events != null)
            SignalBus.Get<LiveOpsDataFetchedSignal<LiveOpsResponse>>().Invoke(new(list.Events), [.. _dynamicLiveOps.Keys]);
        if (list.Promotions != null)
        {
            var promotions = promotionDataAdapter.PatchAndGetResponse(new([.. list.Promotions]));
            SignalBus.Get<LiveOpsDataFetchedSignal<PromotionsResponse>>().Invoke(promotions, [.. _dynamicLiveOps.Keys]);
        }

        // The registries parse after the signal has returned, so listeners of the next signal
        // would otherwise find the old events.
        await WaitForRegistrationFinish();
        SignalBus.Get<AllEventsUpdatedSignal>().Invoke();
    }

    // Fetches overlap, and an older list must never follow a newer one.
    private bool IsOvertaken(int fetch) => fetch < _fetchApplied || _end.IsCancellationRequested;

    private async Task<AllEventsResponse?> ReadOffline()
    {
        logger.Info("Fetching all events from offline storage");
        await LoadStoredCopy();
        return _storedCopy;
    }

    private async Task<AllEventsResponse?> Request(int fetch)
    {
        var result = await websocketRequestService.Request<AllEventsResponse?>(EventsTopicName, "getAllEvents", new JObject(), timeout: 5, retryCount: 3);
        // Checked before storing as well, so that a late answer neither overwrites the newer copy
        // nor sends the dynamic messages again.
        if (!result.IsSuccess || IsOvertaken(fetch))
            return null;

        // The copy in memory is set before the call returns; only the write to the storage is left
        // to run on.
        if (result.Data != null)
            Store(result.Data).Forget();
        foreach (var (topic, action, payload) in _dynamicLiveOps.Values)
            websocketRequestService.Send(topic, action, payload);
        return result.Data;
    }

    private async Task WaitForRegistrationFinish()
    {
        await Wait.Seconds(0.01, _end.Token);
        using var over = CancellationTokenSource.CreateLinkedTokenSource(_end.Token);
        var timeout = Wait.Seconds(MostMillisecondsToRegister / 1000.0, over.Token);
        var first = await Task.WhenAny(Wait.Until(() => !liveOpRegistries.Any(registry => registry.DuringRegistration), over.Token), timeout);
        // Ends whichever wait has lost, so that neither the polling nor the timer runs on.
        over.Cancel();
        // WhenAny does not throw for a cancelled task. Without this line the end of the game would
        // look like a finished registration; UpdateLiveOpsAsync catches the exception.
        _end.Token.ThrowIfCancellationRequested();
        // A slow registry only causes a warning: the caller goes on and announces the update.
        if (first == timeout)
            logger.Warning($"LiveOps registration timed out after {MostMillisecondsToRegister}ms", "LiveOps");
    }

    private void GetLiveOpsStateData(List<string> eventsIds) =>
        websocketRequestService.Send(EventsTopicName, "eventsById", new JObject { ["events"] = new JArray(eventsIds) });

    private void OnGetUpdateEventsData(LiveOpsResponse? response)
    {
        // Raised for a null response too; the stored copy is touched only when there are entries.
        SignalBus.Get<OnLiveOpsStateDataUpdatedSignal<LiveOpsResponse>>().Invoke(response);
        if (response?.Events is { } events)
            UpdateCachedEventsAsync(events).Forget();
    }

    private async Task UpdateCachedLiveOpDataAsync(UpdateLiveOpCacheAfterActivationPayload payload)
    {
        try
        {
            // The conversion throws for data that don't become a JSON object, so it stands inside
            // the try.
            await UpdateCachedEventsAsync([new(payload.EventId, payload.EventType, JObject.FromObject(payload.Data!))]);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to update cached LiveOp data after activation for event {payload.EventId}: {e}");
        }
    }

    private void Merge(List<LiveOpResponse> events, LiveOpResponse updated)
    {
        // The whole entry is replaced, not merged field by field, and an unknown id goes to the
        // end.
        var index = events.FindIndex(stored => stored.EventId == updated.EventId);
        if (index >= 0)
            events[index] = updated;
        else
            events.Add(updated);
        logger.Info($"{(index >= 0 ? "Updated cached event" : "Added new event to cache")}: {updated.EventId}");
    }

    private async Task LoadStoredCopy()
    {
        if (_storedCopy != null)
            return;
        var read = await offlineStorageService.GetDataAsync<AllEventsResponse>(OfflineStorageType.AllEvents);
        // A fetch may have set a newer list during the read, and the one from the disk must not
        // replace it.
        _storedCopy ??= read;
    }

    /// <summary>
    /// The field is assigned while the argument is evaluated, so memory is up to date before the
    /// save begins.
    /// </summary>
    private Task Store(AllEventsResponse list) => offlineStorageService.SaveDataAsync(OfflineStorageType.AllEvents, _storedCopy = list);
}

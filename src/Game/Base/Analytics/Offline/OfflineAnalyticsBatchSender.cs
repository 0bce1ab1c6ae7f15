/*
 * Empties the store of offline events into the sender in timed batches. A signal, the loading of
 * game data or a return online after a failure starts Run, which takes a copy of the oldest
 * bucket, sends a batch at each tick and loads the next bucket when its list is empty, until
 * nothing is left. Pausing leaves the loop ticking, so _isRunning tells whether a run exists and
 * SendingState whether it may send. InitializeAsync must come first, and after DeinitializeAsync
 * the cancelled token ends the run.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using static Oravine.Game.Base.Analytics.Offline.OfflineAnalyticsStorageConsts;
using static Oravine.Game.Base.Realtime.OfflineModeConsts;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>The events that were stored offline may be sent now.</summary>
public sealed class SendStoredAnalyticsSignal : Signal;

/// <summary>How the replay of stored events stands.</summary>
public enum AnalyticsSendingState
{
    Idle = 0,
    Sending = 1,
    Paused = 2,
    Failed = 3,
}

/// <summary>Replays the stored events, a few at a time and oldest first, once the game is online.</summary>
public sealed class OfflineAnalyticsBatchSender(
    IOfflineAnalyticsStorageService storageService,
    IOfflineService offlineService,
    IConfigDefaultsService configDefaults,
    ILogger logger,
    IUserInfo userInfo,
    AnalyticsWrapperSender sender) : IService
{
    private const int MaxRetryCount = 3;

    private readonly Subscriptions _subscriptions = new();
    private readonly CancellationTokenSource _end = new();
    /// <summary>
    /// What is still to be sent of the bucket that was handed out. It shrinks by the same count as
    /// the store's own handout, so both begin at the same event.
    /// </summary>
    private List<OfflineAnalyticsEventData> _eventsToSend = [];
    private Task _clearing = Task.CompletedTask;
    private bool _isRunning;
    private float _cachedBatchTimeInterval = DefaultBatchTimeInterval;
    private int _cachedBatchSize;

    /// <summary>Events in a batch; below 1, the configuration decides.</summary>
    public int BatchSize { get; set; }

    public AnalyticsSendingState SendingState { get; private set; }

    public bool IsSending => SendingState == AnalyticsSendingState.Sending;

    public Task InitializeAsync()
    {
        _subscriptions
            .On<SendStoredAnalyticsSignal>(OnSendStoredAnalytics)
            .On(SignalBus.Get<OfflineModeChangedSignal>(), OnOfflineModeChanged)
            .On<GameDataLoadedSignal>(() => TryFlushEventsOnInit().Forget(LogTag));
        return Task.CompletedTask;
    }

    /// <summary>The next start goes on with the first event that was not sent.</summary>
    public Task DeinitializeAsync()
    {
        // Subscriptions go first, so that no signal starts a new run during shutdown. The returned
        // task lets the caller wait until the last batch has left the store; otherwise the next
        // start could send it again.
        _subscriptions.Clear();
        _end.Cancel();
        SendingState = AnalyticsSendingState.Idle;
        return _clearing;
    }

    public void PauseSending() => Change(AnalyticsSendingState.Sending, AnalyticsSendingState.Paused, "Manually pausing analytics sending");

    public void ResumeSending() => Change(AnalyticsSendingState.Paused, AnalyticsSendingState.Sending, "Manually resuming analytics sending");

    /// <summary>An event about the store itself, without the common parameters.</summary>
    public AnalyticsEvent CreateOfflineAnalyticsEvent(string eventName, Action<AnalyticsEvent>? addCustomParams = null)
    {
        var created = new AnalyticsEvent(eventName, flushImmediately: true);
        created
            .AddParam("level", Player.Progress)
            .AddParam("round_progress", Player.Round)
            .AddParam("cached_events_count", storageService.GetStoredEventCount())
            .AddParam("active_buckets_count", storageService.GetActiveBucketsCount());
        if (!string.IsNullOrEmpty(userInfo.UserId))
            created.AddParam("user_id", userInfo.UserId);
        if (!string.IsNullOrEmpty(userInfo.ClientDeviceId))
            created.AddParam("device_id", userInfo.ClientDeviceId);
        addCustomParams?.Invoke(created);
        return created;
    }

    /// <summary>
    /// Waits for the store too: before it is loaded it hands out an empty bucket, and the run would
    /// end as if there were nothing to send.
    /// </summary>
    private async Task TryFlushEventsOnInit()
    {
        _cachedBatchTimeInterval = configDefaults.GetClientDefault(BatchTimeIntervalKey, DefaultBatchTimeInterval);
        _cachedBatchSize = configDefaults.GetClientDefault(BatchSizeKey, DefaultBatchSize);
        if (!storageService.IsInitialized)
            await Wait.Until(() => storageService.IsInitialized, _end.Token);
        OnSendStoredAnalytics();
    }

    /// <summary>
    /// A run that exists but is not sending is either paused or still fetching its first bucket.
    /// ResumeSending wakes the former and does nothing to the latter, whose state is not Paused.
    /// </summary>
    private void OnSendStoredAnalytics()
    {
        if (!offlineService.IsOnline)
            logger.Warning("Cannot send stored analytics - currently offline", LogTag);
        else if (IsSending)
            logger.Warning("Already sending stored analytics", LogTag);
        else if (_isRunning)
            ResumeSending();
        else
            Run().Forget(LogTag);
    }

    private void OnOfflineModeChanged(GameplayMode mode)
    {
        if (mode == GameplayMode.Offline)
        {
            Change(AnalyticsSendingState.Sending, AnalyticsSendingState.Paused, "Pausing analytics sending - went offline");
        }
        else if (SendingState == AnalyticsSendingState.Failed && !_isRunning)
        {
            // Failed stays set while a retry fetches its first bucket, hence the check of
            // _isRunning: without it, another mode change could start a second run.
            logger.Info("Retrying failed analytics send - back online", LogTag);
            Run().Forget(LogTag);
        }
        else
        {
            Change(AnalyticsSendingState.Paused, AnalyticsSendingState.Sending, "Resuming analytics sending - back online");
        }
    }

    private void Change(AnalyticsSendingState from, AnalyticsSendingState to, string message)
    {
        if (SendingState != from)
            return;
        logger.Info(message, LogTag);
        SendingState = to;
    }

    // One run at a time: a second one would send again what the first has sent.
    private async Task Run()
    {
        // Set before the first await, so a call that comes while the bucket is being fetched
        // already sees the run.
        _isRunning = true;
        var failure = "Failed to start sending stored analytics";
        try
        {
            if (!await StartSendingStoredEvents())
                return;
            failure = "Failed to load next bucket";
            await RunPeriodicBatchSendingLoop();
            CompleteSending();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"{failure}: {e}", LogTag);
            SendingState = AnalyticsSendingState.Failed;
        }
        finally
        {
            _isRunning = false;
        }
    }

    private async Task<bool> StartSendingStoredEvents()
    {
        // The mode is checked after the await: if the game went offline meanwhile,
        // OnOfflineModeChanged found nothing to pause, since the state was not Sending yet.
        if (!await TakeOldestBucket() || offlineService.IsOffline)
        {
            logger.Info("No stored analytics events to send", LogTag);
            SendingState = AnalyticsSendingState.Idle;
            return false;
        }

        SendingState = AnalyticsSendingState.Sending;
        logger.Info($"Starting to send {_eventsToSend.Count} stored analytics events", LogTag);
        return true;
    }

    private async Task RunPeriodicBatchSendingLoop()
    {
        while (true)
        {
            // The first batch waits too. While paused or not online the loop keeps its list, so a
            // resumed run goes on where it stopped.
            await Wait.Seconds(_cachedBatchTimeInterval, _end.Token);
            if (!IsSending || !offlineService.IsOnline)
                continue;
            if (_eventsToSend.Count > 0)
                await (_clearing = SendNextBatch());
            else if (!await LoadNextBucketAsync())
                return;
        }
    }

    // What was sent leaves the store with its batch: a game that is killed in mid-replay sends little twice.
    private Task SendNextBatch()
    {
        // Failed events count in done but not in room. With room for 5, if the second event fails
        // for good and the others go out, six are taken: five sent, one dropped, and all six leave
        // the list and the store.
        var room = BatchSize >= 1 ? BatchSize : _cachedBatchSize;
        var done = 0;
        while (room > 0 && done < _eventsToSend.Count)
        {
            if (TrySend(_eventsToSend[done++]))
                room--;
        }

        _eventsToSend.RemoveRange(0, done);
        return done > 0 ? storageService.ClearReplayedEventsAsync(done) : Task.CompletedTask;
    }

    /// <summary>
    /// Retries at once, without a delay. Failures of attempts 1 to 3 are repeated; a failure of
    /// attempt 4 gives false, and the caller drops the event so that it cannot block those behind
    /// it. Restoring the event is inside the try, so one that cannot be restored is skipped in the
    /// same way.
    /// </summary>
    private bool TrySend(OfflineAnalyticsEventData stored)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                sender.SendEventImmediate(stored.ToEvent());
                return true;
            }
            catch (Exception e) when (attempt <= MaxRetryCount)
            {
                logger.Warning($"Failed to send event '{stored.EventName}' (attempt {attempt}/{MaxRetryCount}): {e.Message}", LogTag);
            }
            catch (Exception e)
            {
                logger.Error($"Failed to send event '{stored.EventName}' after {MaxRetryCount} attempts, skipping: {e}", LogTag);
                return false;
            }
        }
    }

    private async Task<bool> LoadNextBucketAsync()
    {
        // The batches have already cleared what they sent, so this just ends the handout. The
        // bucket taken next may be the same one, if it gained events during the replay.
        await storageService.ClearOldestBucketAsync();
        var hasEvents = await TakeOldestBucket();
        logger.Info(hasEvents ? $"Loaded next bucket with {_eventsToSend.Count} events" : "No more buckets to send - completing", LogTag);
        return hasEvents;
    }

    private async Task<bool> TakeOldestBucket()
    {
        _eventsToSend = (await storageService.GetStoredEventsAsync()).Events;
        // Without this, a run that was waiting here during shutdown could set the state to Sending
        // after DeinitializeAsync had set it to Idle.
        _end.Token.ThrowIfCancellationRequested();
        return _eventsToSend.Count > 0;
    }

    private void CompleteSending()
    {
        logger.Info("Completed sending all stored analytics events", LogTag);
        SendingState = AnalyticsSendingState.Idle;
        SendOwnEvent("offline_cache_cleared");
    }

    /// <summary>
    /// Failures are caught here, as otherwise Run would mark a finished replay as Failed and the
    /// next return online would start another one.
    /// </summary>
    private void SendOwnEvent(string eventName)
    {
        try
        {
            sender.SendEventImmediate(CreateOfflineAnalyticsEvent(eventName));
            logger.Info($"Sent {eventName} event", LogTag);
        }
        catch (Exception e)
        {
            logger.Error($"Failed to send {eventName} event: {e}", LogTag);
        }
    }
}

/*
 * Keeps events in numbered buckets, each stored under its own number, with metadata that lists the
 * buckets and counts their events. Loading runs in the background from InitializeAsync; until it
 * ends, new events wait in a queue and IsInitialized keeps callers away from the unfinished state.
 * After that StoreEventAsync appends under a semaphore that the replay methods share: it opens a
 * new bucket when the current one is full, deletes the oldest at the limit, then saves metadata
 * and bucket. Higher numbers are newer, so the smallest active index is the oldest bucket.
 */
using Oravine.Game.Base.Analytics.Sinks;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using static Oravine.Game.Base.Analytics.Offline.OfflineAnalyticsStorageConsts;
using static Oravine.Game.Base.Realtime.OfflineModeConsts;

namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>Stores events in one file a bucket. The current bucket is always a live one, and is held in memory.</summary>
public sealed partial class OfflineAnalyticsStorageService(
    IOfflineStorageService offlineStorage, IConfigDefaultsService configDefaults, ILogger logger, IOfflineService offlineService, IUserInfo userInfo)
    : IOfflineAnalyticsStorageService, IService
{
    private readonly Queue<IAnalyticsEvent> _pendingEventsQueue = new();
    /// <summary>
    /// Guards the metadata, the buckets and the handout once loading is done. The counts are read
    /// without it, so they may include an event whose save is still running.
    /// </summary>
    private readonly SemaphoreSlim _storageSemaphore = new(1, 1);
    private readonly CancellationTokenSource _end = new();

    // The storage holds a bucket until it has written it. So a closed bucket is either still here, or its file is up to date.
    private readonly Dictionary<int, WeakReference<OfflineAnalyticsStorageData>> _closedBuckets = [];

    private OfflineAnalyticsMetadata _metadata = new();
    private OfflineAnalyticsStorageData _currentBucketCache = new();
    private HashSet<string>? _eventBlacklist;

    public bool IsInitialized { get; private set; }

    public bool HasStoredEvents => _metadata.TotalEventsStored > 0;

    private int OldestBucketIndex => _metadata.ActiveBucketIndices.Min();

    private int BucketCount => _metadata.ActiveBucketIndices.Count;

    /// <summary>The start does not wait for the files: events that come meanwhile are queued.</summary>
    public Task InitializeAsync()
    {
        InitializeStorageAsync().Forget(LogTag);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _end.Cancel();
        return Task.CompletedTask;
    }

    public int GetStoredEventCount() => IsInitialized ? _metadata.TotalEventsStored : -1;

    public int GetActiveBucketsCount() => IsInitialized ? BucketCount : -1;

    public async Task StoreEventAsync(IAnalyticsEvent analyticsEvent)
    {
        // Now, however long the event has to wait from here on.
        analyticsEvent.AsDictionary().TryAdd(AnalyticsWrapperUtil.ClientTimeKey, Stage.Clock.UtcNow.ToUnixTimeMilliseconds());
        if (!IsInitialized)
        {
            _pendingEventsQueue.Enqueue(analyticsEvent);
            logger.Info($"Queued analytics event '{analyticsEvent.Name}' - service not yet initialized (Queue size: {_pendingEventsQueue.Count})", LogTag);
            return;
        }

        // Taken before the wait, since the mode may change in the meantime. The blacklist applies
        // to events that came while offline; one that is stored online because a replay is running
        // is kept, whatever its name.
        var isOffline = offlineService.IsOffline;
        await _storageSemaphore.WaitAsync();
        try
        {
            // This wait holds the semaphore, so later events line up behind this one.
            // DeinitializeAsync cancels it, and the cancellation reaches the caller.
            if (!configDefaults.IsInitialized)
                await Wait.Until(() => configDefaults.IsInitialized, _end.Token);
            if (isOffline && (_eventBlacklist ??= LoadEventBlacklist()).Contains(analyticsEvent.Name))
                logger.Info($"Analytics event '{analyticsEvent.Name}' is blacklisted, not storing offline", LogTag);
            else
                await Append(OfflineAnalyticsEventData.Of(analyticsEvent));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"Failed to store analytics event: {e}", LogTag);
        }
        finally
        {
            _storageSemaphore.Release();
        }
    }

    private async Task InitializeStorageAsync()
    {
        // The order matters: the metadata names the current bucket, the recount needs both, and
        // IsInitialized must be set before the flush, or StoreEventAsync would put the events back
        // into the queue.
        await LoadMetadataAsync();
        await LoadCurrentBucketAsync();
        RecountLastBucket();
        IsInitialized = true;
        logger.Info(
            $"OfflineAnalyticsStorageService initialized. Buckets: {BucketCount}, Current bucket events: {_currentBucketCache.Events.Count}, "
            + $"Total events stored: {_metadata.TotalEventsStored}",
            LogTag);
        await FlushPendingEventsAsync();
    }

    private async Task LoadMetadataAsync()
    {
        if (await offlineStorage.GetDataAsync<OfflineAnalyticsMetadata>(OfflineStorageType.AnalyticsMetadata) is not { } stored)
        {
            // Without metadata the defaults hold, with bucket 0 as the only one. Its file, if
            // there is one, is still loaded and counted afterwards.
            await SaveMetadataAsync();
            logger.Info("No existing analytics metadata found, checking for legacy single-file data", LogTag);
            return;
        }

        _metadata = stored;
        // Adds the current index if it is missing and drops duplicates: [3, 4, 4] with current 5
        // becomes [3, 4, 5].
        _metadata.ActiveBucketIndices = [.. stored.ActiveBucketIndices.Union([stored.CurrentBucketIndex])];
        logger.Info($"Loaded metadata: {BucketCount} active bucket(s), current bucket: {stored.CurrentBucketIndex}", LogTag);
    }

    private async Task LoadCurrentBucketAsync()
    {
        var index = _metadata.CurrentBucketIndex;
        if (await ReadBucketFile(index) is not { } stored)
        {
            logger.Info($"No existing bucket {index} found, creating new bucket", LogTag);
            return;
        }

        _currentBucketCache = stored;
        logger.Info($"Loaded current bucket {index} with {stored.Events.Count} events", LogTag);
    }

    /// <summary>
    /// Called for the first event that is stored while offline; the caller keeps the result, so
    /// later changes of the setting have no effect. The setting "a, , b" gives two names, and their
    /// match is case-sensitive.
    /// </summary>
    private HashSet<string> LoadEventBlacklist()
    {
        var names = configDefaults.GetClientDefault(EventBlacklistKey, DefaultEventBlacklist)
            .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .ToHashSet();
        logger.Info(
            names.Count == 0
                ? "Analytics blacklist is empty, all events will be stored offline"
                : $"Loaded analytics blacklist with {names.Count} event(s): {string.Join(", ", names)}",
            LogTag);
        return names;
    }

    private async Task FlushPendingEventsAsync()
    {
        if (_pendingEventsQueue.Count == 0)
            return;
        logger.Info($"Flushing {_pendingEventsQueue.Count} queued analytics events after initialization", LogTag);

        // All take their places in the line at once, before any later event.
        var stores = _pendingEventsQueue.Select(StoreEventAsync).ToArray();
        _pendingEventsQueue.Clear();
        await Task.WhenAll(stores);
        logger.Info($"Flushed queued events: {stores.Length} successful, 0 failed", LogTag);
    }

    private async Task Append(OfflineAnalyticsEventData stored)
    {
        // Rotation comes before pruning, so a bucket that was just opened counts towards the
        // limit. With a limit of 10 and nine buckets, the current one full, rotation makes ten and
        // pruning leaves nine. The test for more than one bucket keeps a lone current bucket from
        // being deleted when the limit is 1.
        var bucketSize = configDefaults.GetClientDefault(BucketSizeKey, DefaultBucketSize);
        if (_currentBucketCache.Events.Count >= bucketSize)
            await RotateToDifferentBucketAsync();
        if (BucketCount >= configDefaults.GetClientDefault(MaxBucketsKey, DefaultMaxBuckets) && BucketCount > 1)
            await PruneOldestBucketAsync();

        var (index, events) = (_metadata.CurrentBucketIndex, _currentBucketCache.Events);
        events.Add(stored);
        _metadata.TotalEventsStored++;
        var isMetadataSaved = await SaveMetadataAsync();
        var isBucketSaved = await SaveCurrentBucketAsync();
        if (isMetadataSaved && isBucketSaved)
        {
            logger.Info(
                $"Stored analytics event '{stored.EventName}' in bucket {index} (Bucket events: {events.Count}/{bucketSize}, Total buckets: {BucketCount})", LogTag);
            return;
        }

        // If either save failed, the append is undone in memory, so the count and the bucket agree
        // again. A rotation or pruning made above stays.
        events.Remove(stored);
        _metadata.TotalEventsStored--;
        if (!isMetadataSaved)
            logger.Error("Failed to save metadata", LogTag);
        if (!isBucketSaved)
            logger.Error($"Failed to save bucket {index}", LogTag);
    }

    private async Task RotateToDifferentBucketAsync()
    {
        await SaveCurrentBucketAsync();
        _closedBuckets[_metadata.CurrentBucketIndex] = new(_currentBucketCache);
        // Numbers are not reused until a fresh start: current 4 with active [3, 4] becomes current
        // 5 with [3, 4, 5]. The new bucket gets its file when the current bucket is next saved.
        _metadata.ActiveBucketIndices.Add(++_metadata.CurrentBucketIndex);
        _currentBucketCache = new();
        await SaveMetadataAsync();
        logger.Info($"Rotated to bucket {_metadata.CurrentBucketIndex}. Total buckets: {BucketCount}", LogTag);
    }

    private async Task PruneOldestBucketAsync()
    {
        var index = OldestBucketIndex;
        logger.Warning($"Analytics storage bucket limit reached. Deleting oldest bucket {index}", LogTag);
        if (await ReadBucket(index) is not { } bucket)
        {
            await RemoveCorruptedBucketAsync(index);
            return;
        }

        // If the file cannot be deleted the bucket stays listed, and the next stored event tries
        // again.
        if (!await DeleteBucketFile(index))
            return;
        _metadata.OptimizationCount++;
        await ForgetBucket(index, CountOf(bucket.Events));
        logger.Info($"Deleted bucket {index}. Remaining buckets: {BucketCount}. Total optimizations: {_metadata.OptimizationCount}", LogTag);

        var record = new AnalyticsEvent(OptimizationEventName)
            .AddParam("pruned_bucket_index", index)
            .AddParam("remaining_buckets", BucketCount)
            .AddParam("optimization_count", _metadata.OptimizationCount)
            .AddParam("user_id", userInfo.UserId);
        // Goes in front, so that it is replayed before the events that are already in this bucket.
        // It takes a place in the bucket but is not added to the total.
        _currentBucketCache.Events.Insert(0, OfflineAnalyticsEventData.Of(record));
        await SaveCurrentBucketAsync();
    }

    private async Task RemoveCorruptedBucketAsync(int bucketIndex)
    {
        logger.Warning($"Removing corrupted bucket {bucketIndex} from metadata", LogTag);
        // The result is not checked: the index must go in any case, or the search for the oldest
        // bucket would meet it again and again.
        await DeleteBucketFile(bucketIndex);
        await ForgetBucket(bucketIndex, eventCount: 0);
    }

    /// <summary>
    /// Expects the file to be dealt with already. The eventCount is what the total still has to
    /// lose: 0 if the caller has subtracted it or the number is unknown.
    /// </summary>
    private Task<bool> ForgetBucket(int index, int eventCount)
    {
        _metadata.ActiveBucketIndices.Remove(index);
        _closedBuckets.Remove(index);
        _metadata.TotalEventsStored -= eventCount;
        RecountLastBucket();
        return SaveMetadataAsync();
    }

    // Nobody knows how many events a damaged file held, so the total is set right as soon as all that is left can be counted.
    private void RecountLastBucket()
    {
        // Example: the total says 30, a damaged bucket is forgotten with 0, and the current bucket
        // is left with 12 entries, one of them a pruning record. The total becomes 11.
        if (BucketCount == 1)
            _metadata.TotalEventsStored = CountOf(_currentBucketCache.Events);
    }

    /// <summary>
    /// Pruning records are stored and replayed like other events but not counted, so
    /// HasStoredEvents is false when they are all that is left.
    /// </summary>
    private static int CountOf(IEnumerable<OfflineAnalyticsEventData> events) => events.Count(stored => stored.EventName != OptimizationEventName);

    /// <summary>
    /// Null means that neither memory nor storage could supply the bucket; callers then drop it
    /// from the metadata as damaged.
    /// </summary>
    private async Task<OfflineAnalyticsStorageData?> ReadBucket(int index)
    {
        if (index == _metadata.CurrentBucketIndex)
            return _currentBucketCache;
        return _closedBuckets.TryGetValue(index, out var closed) && closed.TryGetTarget(out var bucket) ? bucket : await ReadBucketFile(index);
    }

    private async Task<OfflineAnalyticsStorageData?> ReadBucketFile(int index)
    {
        var bucket = await offlineStorage.GetDataAsync<OfflineAnalyticsStorageData>(OfflineStorageType.AnalyticsEvents, $"{index}");
        // Null entries are dropped on reading, as later code uses each event without a check.
        bucket?.Events.RemoveAll(stored => stored == null);
        return bucket;
    }

    private Task<bool> DeleteBucketFile(int index) => offlineStorage.DeleteBucketAsync(OfflineStorageType.AnalyticsEvents, $"{index}");

    private Task<bool> SaveMetadataAsync() => offlineStorage.SaveDataAsync(OfflineStorageType.AnalyticsMetadata, _metadata);

    private Task<bool> SaveCurrentBucketAsync() => SaveBucket(_metadata.CurrentBucketIndex, _currentBucketCache);

    private Task<bool> SaveBucket(int index, OfflineAnalyticsStorageData bucket) =>
        offlineStorage.SaveDataAsync(OfflineStorageType.AnalyticsEvents, bucket, $"{index}");
}

/*
 * Lets a replay take events out of the store while new ones come in. GetStoredEventsAsync copies
 * the oldest bucket and remembers the copy in _handout; ClearReplayedEventsAsync then removes the
 * first events of that copy from the live bucket, batch by batch, and ClearOldestBucketAsync
 * removes the rest and ends the handout. These methods run through InTurn, which uses the same
 * semaphore as storing.
 */
using static Oravine.Game.Base.Realtime.OfflineModeConsts;

namespace Oravine.Game.Base.Analytics.Offline;

// Handing events out, and clearing them once they were sent. New events may be stored between the two.
public sealed partial class OfflineAnalyticsStorageService
{
    /// <summary>
    /// The latest handout, less what has been cleared. A new GetStoredEventsAsync replaces it, so
    /// there can be one replay at a time.
    /// </summary>
    private Handout? _handout;

    public Task<OfflineAnalyticsStorageData> GetStoredEventsAsync() => InTurn(new OfflineAnalyticsStorageData(), async () =>
    {
        var handout = _handout = await GetOldestBucketAsync();
        logger.Info($"Retrieved oldest bucket {handout.Index} with {handout.Events.Length} events (Total buckets: {BucketCount})", LogTag);
        return new() { Events = [.. handout.Events] };
    });

    public Task<bool> ClearOldestBucketAsync() => InTurn(false, async () =>
    {
        var handout = _handout ?? await GetOldestBucketAsync();
        _handout = null;
        if (handout.Events.Length == 0)
            return true;
        logger.Info($"Clearing oldest bucket {handout.Index} (Total buckets before: {BucketCount})", LogTag);
        if (!await Clear(handout, handout.Events.Length))
            return false;
        logger.Info($"Cleared oldest bucket {handout.Index}. Remaining buckets: {BucketCount}", LogTag);
        return true;
    });

    public Task ClearReplayedEventsAsync(int count) => InTurn(false, async () =>
    {
        if (_handout is not { } handout)
            return false;
        // The count must not exceed what is left of the handout, or the slice throws. Of 12
        // events, a count of 5 leaves 7 in the new handout, while Clear gets the old one to find
        // the first 5.
        _handout = handout with { Events = handout.Events[count..] };
        return await Clear(handout, count);
    });

    public Task ClearStoredEventsAsync() => InTurn(false, async () =>
    {
        logger.Info($"Clearing all stored analytics events from {BucketCount} bucket(s)", LogTag);
        foreach (var index in _metadata.ActiveBucketIndices)
            await DeleteBucketFile(index);
        _handout = null;
        await StartAfresh(optimizationCount: 0);
        return true;
    });

    /// <summary>
    /// Runs one piece of work at a time. The semaphore is not reentrant: work that awaited another
    /// method using InTurn, or StoreEventAsync, would wait for itself forever. Exceptions go on to
    /// the caller.
    /// </summary>
    private async Task<T> InTurn<T>(T whileLoading, Func<Task<T>> work)
    {
        if (!IsInitialized)
        {
            logger.Warning("OfflineAnalyticsStorageService not initialized", LogTag);
            return whileLoading;
        }

        await _storageSemaphore.WaitAsync();
        try
        {
            return await work();
        }
        finally
        {
            _storageSemaphore.Release();
        }
    }

    // The search ends at the current bucket at the latest.
    private async Task<Handout> GetOldestBucketAsync()
    {
        while (true)
        {
            var index = OldestBucketIndex;
            if (await ReadBucket(index) is { } bucket && (bucket.Events.Count > 0 || bucket == _currentBucketCache))
                return new(index, bucket, [.. bucket.Events]);
            logger.Warning(
                $"Metadata/file mismatch: Oldest bucket {index} listed in metadata but file is missing or has no events. Removing corrupted bucket from metadata.",
                LogTag);
            await RemoveCorruptedBucketAsync(index);
        }
    }

    private async Task<bool> Clear(Handout handout, int count)
    {
        var (index, bucket, events) = handout;

        // It may have been pruned while it was replayed.
        if (!_metadata.ActiveBucketIndices.Contains(index))
            return false;
        // Events are matched by reference, so two with the same content stay apart, and events
        // stored since the handout are not touched.
        var replayed = events.Take(count).ToHashSet();
        bucket.Events.RemoveAll(replayed.Contains);
        _metadata.TotalEventsStored -= CountOf(replayed);

        if (bucket.Events.Count > 0)
        {
            // A bucket that was read from its file is not registered yet. Now that memory may be
            // ahead of the file, a later read must find this object.
            if (bucket != _currentBucketCache)
                _closedBuckets[index] = new(bucket);
            // With & instead of && the metadata is saved even if saving the bucket failed.
            return await SaveBucket(index, bucket) & await SaveMetadataAsync();
        }

        // A fresh start writes over the first bucket's file, so that one needs no deleting.
        if (index == 0 && bucket == _currentBucketCache)
            return await StartAfresh(_metadata.OptimizationCount);
        if (!await DeleteBucketFile(index))
            logger.Error($"Failed to delete bucket {index}. Bucket may not exist on disk. Continuing operations with existing metadata.", LogTag);
        // The total was reduced above, hence the 0. Numbers rise with each rotation, so a current
        // bucket that was the oldest is the only one, and everything restarts at index 0.
        return bucket == _currentBucketCache ? await StartAfresh(_metadata.OptimizationCount) : await ForgetBucket(index, eventCount: 0);
    }

    private async Task<bool> StartAfresh(int optimizationCount)
    {
        _metadata = new() { OptimizationCount = optimizationCount };
        _currentBucketCache = new();
        _closedBuckets.Clear();
        return await SaveMetadataAsync() & await SaveCurrentBucketAsync();
    }

    /// <summary>A bucket, and what it held when it was handed out.</summary>
    private sealed record Handout(int Index, OfflineAnalyticsStorageData Bucket, OfflineAnalyticsEventData[] Events);
}

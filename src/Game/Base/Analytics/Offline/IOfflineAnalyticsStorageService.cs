namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>Keeps the events that cannot be sent now, in numbered buckets that are read back oldest first.</summary>
public interface IOfflineAnalyticsStorageService
{
    /// <summary>What the last session left has been loaded.</summary>
    bool IsInitialized { get; }

    bool HasStoredEvents { get; }

    /// <summary>A failure is logged, and the event is lost.</summary>
    Task StoreEventAsync(IAnalyticsEvent analyticsEvent);

    /// <summary>A copy of the oldest bucket. Its events stay stored until they are cleared.</summary>
    Task<OfflineAnalyticsStorageData> GetStoredEventsAsync();

    Task ClearStoredEventsAsync();

    /// <summary>Removes the events that were last handed out, but none that their bucket has gained since. False when nothing could be removed.</summary>
    Task<bool> ClearOldestBucketAsync();

    /// <summary>Removes only the first of those events: a replay goes on with the others, also after a new start.</summary>
    Task ClearReplayedEventsAsync(int count);

    /// <summary>-1 while loading.</summary>
    int GetStoredEventCount();

    /// <summary>-1 while loading.</summary>
    int GetActiveBucketsCount();
}

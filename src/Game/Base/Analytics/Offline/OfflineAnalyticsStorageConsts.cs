namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>The settings of stored events and their replay, with their defaults.</summary>
public static class OfflineAnalyticsStorageConsts
{
    public const string BatchSizeKey = "offline_analytics_batch_size";
    public const string BatchTimeIntervalKey = "offline_analytics_batch_time_interval";
    public const string BucketSizeKey = "offline_analytics_bucket_size";
    public const string MaxBucketsKey = "offline_analytics_max_buckets";
    public const string EventBlacklistKey = "offline_analytics_event_blacklist";

    public const int DefaultBatchSize = 5;
    public const float DefaultBatchTimeInterval = 2;
    public const int DefaultBucketSize = 1000;
    public const int DefaultMaxBuckets = 10;
    public const string DefaultEventBlacklist = "";

    /// <summary>The event that tells of a bucket that was deleted unsent.</summary>
    public const string OptimizationEventName = "offline_mode_analytics_optimized";
}

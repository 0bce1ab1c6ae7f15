namespace Oravine.Game.Base.Realtime;

/// <summary>
/// The last of everything that the backend sent and the game needs to go on without it. Features hand over what they
/// get, and ask for it while they are offline. A kind may have several files, told apart by a bucket id.
/// </summary>
public interface IOfflineStorageService
{
    /// <summary>
    /// True once the data are kept. What offline play cannot do without is on the disk then; the rest is written every
    /// few seconds, as it is at that time.
    /// </summary>
    Task<bool> SaveDataAsync<T>(OfflineStorageType dataType, T data, string? bucketId = null, CancellationToken cancellationToken = default)
        where T : class;

    /// <summary>What was written last; null when there is nothing or it cannot be read.</summary>
    Task<T?> GetDataAsync<T>(OfflineStorageType dataType, string? bucketId = null, CancellationToken cancellationToken = default)
        where T : class;

    /// <summary>False when there was nothing to delete, or it could not be deleted.</summary>
    Task<bool> DeleteBucketAsync(OfflineStorageType dataType, string? bucketId = null, CancellationToken cancellationToken = default);

    /// <summary>Whether all that offline play cannot do without is there.</summary>
    bool IsValidData();
}

/// <summary>Data so many that writing them down would hold up a frame. They give a copy that nobody changes, which another thread can write.</summary>
public interface ICopiedForStorage
{
    object Copy();
}

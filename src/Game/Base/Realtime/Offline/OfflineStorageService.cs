/*
 * Stores offline data as JSON files, named after the kind and bucket. SaveDataAsync writes the
 * kinds in RequiredData at once and puts the rest in _pendingSaves, which the loop begun by
 * InitializeAsync writes at intervals and DeinitializeAsync writes a last time. Reads, writes and
 * bucket deletions take a lock for the name first and then go to the disk through Writes.Run,
 * reads and writes with several attempts. Disk errors there are logged and come back as null or
 * false.
 */
using System.Text;
using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using static Oravine.Game.Base.Realtime.OfflineModeConsts;

namespace Oravine.Game.Base.Realtime;

/// <summary>Keeps one JSON file for each kind of data, or for each bucket of it. The player's token is in one of them.</summary>
public sealed class OfflineStorageService(ILogger logger, IConfigDefaultsService configDefaults) : IOfflineStorageService, IService
{
    // A stored record is whole: its lists replace the defaults of its constructor instead of joining them.
    private static readonly JsonSerializerSettings ReadSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
    };

    private static readonly Wording Saving = new("save", "saving", "Successfully saved", "to");
    private static readonly Wording Reading = new("retrieve", "retrieving", "Retrieved", "from");

    private readonly string _storagePath = StoragePath;
    /// <summary>
    /// One gate for each name, made on first use and kept: a gate removed while someone waits on it
    /// would let a second caller in through a new one.
    /// </summary>
    private readonly Dictionary<string, SemaphoreSlim> _fileLocks = [];
    private readonly CancellationTokenSource _end = new();
    private Dictionary<string, object> _pendingSaves = [];

    private static string StoragePath => Path.Combine(Folders.Current.Persistent, "OfflineData");

    /// <summary>Only while no game runs, for a running one would write again.</summary>
    public static void DeleteAll()
    {
        try
        {
            if (Directory.Exists(StoragePath))
                Directory.Delete(StoragePath, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            CoreLogger.LogException(e, LogTag);
        }
    }

    public Task InitializeAsync()
    {
        SaveNowAndThen(_end.Token).Forget(LogTag);
        logger.Info($"OfflineStorageService initialized at: {_storagePath}", LogTag);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _end.Cancel();
        return SavePendingBatch();
    }

    public Task<bool> SaveDataAsync<T>(OfflineStorageType dataType, T data, string? bucketId = null, CancellationToken cancellationToken = default)
        where T : class
    {
        var name = NameOf(dataType, bucketId);
        if (RequiredData.Contains(dataType))
            return Save(name, data, cancellationToken);

        // A later save under the same name replaces this one, so three within an interval become
        // one write of the last. The object itself is kept, so changes made to it before the batch
        // are written too. True means only that it waits.
        _pendingSaves[name] = data;
        return Task.FromResult(true);
    }

    public async Task<T?> GetDataAsync<T>(OfflineStorageType dataType, string? bucketId = null, CancellationToken cancellationToken = default)
        where T : class
    {
        var name = NameOf(dataType, bucketId);
        // Held until the method ends, so a read cannot meet this service's own write or deletion
        // of the file. Data still waiting in _pendingSaves are not looked at.
        using var _ = await Lock(name, cancellationToken);
        if (File.Exists(PathOf(name)))
            return await Attempt(Reading, name, () => JsonConvert.DeserializeObject<T>(File.ReadAllText(PathOf(name)), ReadSettings), cancellationToken);

        // A game that was never offline has no stored events.
        if (dataType is not (OfflineStorageType.AnalyticsMetadata or OfflineStorageType.AnalyticsEvents))
            logger.Warning($"Data file for '{name}' does not exist at {PathOf(name)}", LogTag);
        return null;
    }

    public async Task<bool> DeleteBucketAsync(OfflineStorageType dataType, string? bucketId = null, CancellationToken cancellationToken = default)
    {
        var name = NameOf(dataType, bucketId);
        // Taken out before the file is deleted, or the next batch would write it again.
        var wasPending = _pendingSaves.Remove(name);
        try
        {
            using var _ = await Lock(name, cancellationToken);
            if (!File.Exists(PathOf(name)))
            {
                if (!wasPending)
                    logger.Warning($"Bucket file for '{dataType}' with bucketId '{bucketId}' does not exist at {PathOf(name)}", LogTag);
                return wasPending;
            }

            await OnDisk(() =>
            {
                File.Delete(PathOf(name));
                return true;
            });
            logger.Info($"Deleted bucket '{bucketId}' for '{dataType}'", LogTag);
            return true;
        }
        catch (Exception e)
        {
            // A cancelled wait for the lock ends here as well, so the caller gets false and not an
            // exception.
            logger.Error($"Exception deleting bucket '{bucketId}' for '{dataType}': {e.Message}", LogTag);
            return false;
        }
    }

    // Missing data are no error: every first start has none.
    public bool IsValidData()
    {
        // Looks only for the files without a bucket and does not read them: with
        // LoginResponse.json gone and the other four there, the answer is false.
        var missing = RequiredData.Order().Where(dataType => !File.Exists(PathOf(NameOf(dataType, null)))).ToArray();
        if (missing.Length > 0)
            logger.Info($"Offline data validation failed. Missing data types: {string.Join(", ", missing)}", LogTag);
        else
            logger.Info($"All offline data is valid ({Enum.GetValues<OfflineStorageType>().Length} types)", LogTag);
        return missing.Length == 0;
    }

    /// <summary>
    /// LevelStateData gives "LevelStateData" without a bucket or with an empty one, and
    /// "LevelStateData_7" for the bucket "7". The pending saves, the locks and the files all go by
    /// this name.
    /// </summary>
    private static string NameOf(OfflineStorageType dataType, string? bucketId) =>
        string.IsNullOrEmpty(bucketId) ? $"{dataType}" : $"{dataType}_{bucketId}";

    private static Task<T> OnDisk<T>(Func<T> work) => Writes.Run(() => Task.FromResult(work()));

    private string PathOf(string name) => Path.Combine(_storagePath, $"{name}.json");

    private async Task SaveNowAndThen(CancellationToken token)
    {
        while (true)
        {
            await Wait.Seconds(configDefaults.GetClientDefault(OfflineStorageSaveIntervalKey, OfflineStorageSaveIntervalDefault), token);
            await SavePendingBatch();
        }
    }

    /// <summary>
    /// Swaps in an empty dictionary before the first await, so that saves arriving while the batch
    /// is written go to the next one and do not disturb the enumeration.
    /// </summary>
    private async Task SavePendingBatch()
    {
        (var batch, _pendingSaves) = (_pendingSaves, []);
        foreach (var (name, data) in batch)
            await Save(name, data);
    }

    private async Task<bool> Save(string name, object data, CancellationToken token = default)
    {
        // Comes before the data are turned into text, so a save that had to wait writes them as
        // they are when its turn comes.
        using var _ = await Lock(name, token);
        if (data is ICopiedForStorage big)
        {
            // Only the copy is made here; the slow serialization runs with the disk work, and if
            // it throws, Attempt tries again. Other data are serialized once, before the first
            // attempt.
            var copy = big.Copy();
            return await Attempt(Saving, name, () => Write(JsonConvert.SerializeObject(copy)), token);
        }

        return ToText(name, data) is { } text && await Attempt(Saving, name, () => Write(text), token);

        bool Write(string content)
        {
            AtomicFile.Write(PathOf(name), Encoding.UTF8.GetBytes(content), keepsLast: false);
            return true;
        }
    }

    // On this thread, for whoever handed the data over goes on changing them here.
    private string? ToText(string name, object data)
    {
        try
        {
            return JsonConvert.SerializeObject(data);
        }
        catch (JsonException e)
        {
            logger.Error($"Failed to save offline data for '{name}': {e.Message}", LogTag);
            return null;
        }
    }

    // Another program, such as a virus scanner, may hold a file for a moment.
    private async Task<T?> Attempt<T>(Wording wording, string name, Func<T?> work, CancellationToken token)
    {
        var tells = true;
        var attempts = configDefaults.GetClientDefault("offline_storage_retry_count", 3);
        for (var attempt = 1; attempt <= attempts; attempt++)
        {
            try
            {
                var result = await OnDisk(work);
                var how = attempt == 1 ? $"{wording.Direction} {PathOf(name)}" : $"on attempt {attempt}";
                logger.Info($"{wording.Done} offline data for '{name}' {how}", LogTag);
                return result;
            }
            catch (Exception e)
            {
                // Failed reads are always logged, failed saves only when Writes.IsRefusalNews()
                // says so. The last answer also decides whether the closing error below is logged.
                if (tells = wording != Saving || Writes.IsRefusalNews())
                    logger.Error($"Exception {wording.Doing} offline data for '{name}' (attempt {attempt}/{attempts}): {e.Message}", LogTag);
            }

            // No wait after the last attempt: 3 attempts at 500 ms wait twice, 1 second in all.
            if (attempt < attempts)
                await Wait.RealSeconds(configDefaults.GetClientDefault("offline_storage_retry_delay_ms", 500) / 1000.0, token);
        }

        if (tells)
            logger.Error($"Failed to {wording.Verb} offline data for '{name}' after {attempts} attempts", LogTag);
        // The default is false for a save and null for a read, which is how the callers learn of
        // the failure.
        return default;
    }

    private async Task<Release> Lock(string name, CancellationToken token)
    {
        if (!_fileLocks.TryGetValue(name, out var gate))
            _fileLocks[name] = gate = new SemaphoreSlim(1, 1);
        // If cancelled, this throws before a Release exists, so a gate that was never entered is
        // not given back.
        await gate.WaitAsync(token);
        return new Release(gate);
    }

    /// <summary>How the log speaks of one kind of work.</summary>
    private sealed record Wording(string Verb, string Doing, string Done, string Direction);

    /// <summary>
    /// Gives the gate back at the end of a using. It must be disposed only once: a second time
    /// would throw or let two callers in.
    /// </summary>
    private readonly struct Release(SemaphoreSlim gate) : IDisposable
    {
        public void Dispose() => gate.Release();
    }
}

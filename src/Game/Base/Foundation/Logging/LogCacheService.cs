/*
 * Holds offline log lines in one LogCacheData object, loaded from storage on first use and saved
 * after each change. The Cache methods wrap a line and start CacheLog, which drops it when a limit
 * is reached. FlushCacheAsync takes lines from the front, hands them to the error reporter in
 * batches and removes them, while new lines join at the end. Two flags keep each of these jobs
 * from overlapping with itself, and deinitialization stops both.
 */
using Oravine.Game.Base.Foundation.Reports;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Foundation;

/// <summary>Keeps what goes wrong while the game is played offline, and reports it once the backend is back.</summary>
public interface ILogCacheService
{
    void CacheWarning(string message, string? tag, IReadOnlyDictionary<string, object?>? payload);

    void CacheError(string message, string? tag, IReadOnlyDictionary<string, object?>? payload);

    void CacheException(string message, string? tag, IReadOnlyDictionary<string, object?>? payload);

    /// <summary>Hands everything to the error reporter, a few lines at a time.</summary>
    Task FlushCacheAsync();
}

public sealed class LogCacheService(
    IConfigDefaultsService configDefaults, IErrorReporterService errorReporter, Lazy<IOfflineStorageService> storage) : ILogCacheService, IService
{
    private readonly CancellationTokenSource _deinitialization = new();
    private LogCacheData? _cacheData;
    private bool _isDuringFlushing;
    private bool _isDuringCacheLog;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        // Refuses new lines and ends a running flush at its next check or pause; lines not yet
        // reported stay in the cache.
        _deinitialization.Cancel();
        return Task.CompletedTask;
    }

    public void CacheWarning(string message, string? tag, IReadOnlyDictionary<string, object?>? payload) =>
        CacheLog(new(message, tag, payload, LogCacheType.Warning)).Forget();

    public void CacheError(string message, string? tag, IReadOnlyDictionary<string, object?>? payload) =>
        CacheLog(new(message, tag, payload, LogCacheType.Error)).Forget();

    public void CacheException(string message, string? tag, IReadOnlyDictionary<string, object?>? payload) =>
        CacheLog(new(message, tag, payload, LogCacheType.Exception)).Forget();

    public async Task FlushCacheAsync()
    {
        // A second flush would read the same lines from the front and report them twice.
        if (_isDuringFlushing)
            return;

        _isDuringFlushing = true;
        try
        {
            await FlushInBatches(await GetCacheData());
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            // Goes straight to the reporter, because VelmoraLogger itself depends on this cache.
            var payload = new Dictionary<string, object?> { ["exception"] = $"{e}" };
            errorReporter.ReportError($"Exception during FlushCacheAsync: {e.Message}", nameof(LogCacheService), payload);
        }
        finally
        {
            _isDuringFlushing = false;
        }
    }

    // Lines that come while one is being kept are dropped: the storage logs, too, and would never come to an end.
    private async Task CacheLog(CachedLog log)
    {
        if (_isDuringCacheLog || _deinitialization.IsCancellationRequested)
            return;

        // Stays set across the load and the save, and is cleared even if storage fails, since
        // otherwise each later line would be dropped.
        _isDuringCacheLog = true;
        try
        {
            var data = await GetCacheData();
            var sameLogs = data.HashCounts.GetValueOrDefault(log.Hash);
            // With the defaults, the tenth identical line is kept because nine are counted before
            // it, and the eleventh is dropped. A full cache drops the new line, not the oldest.
            if (data.Logs.Count >= configDefaults.GetClientDefault("offline_max_cached_logs", 500)
                || sameLogs >= configDefaults.GetClientDefault("offline_max_logs_per_hash", 10))
                return;

            data.HashCounts[log.Hash] = sameLogs + 1;
            data.Logs.Add(log);
            await Save(data);
        }
        finally
        {
            _isDuringCacheLog = false;
        }
    }

    private async Task FlushInBatches(LogCacheData data)
    {
        // At least one, because an empty batch would remove nothing and the loop would not end.
        // For example, 45 lines at the default size go out as 20, 20 and 5, with a pause after the
        // first two batches.
        var batchSize = Math.Max(1, configDefaults.GetClientDefault("offline_log_flush_batch_size", 20));
        var pause = configDefaults.GetClientDefault("offline_log_flush_batch_delay_seconds", 3f);
        while (data.Logs.Count > 0)
        {
            _deinitialization.Token.ThrowIfCancellationRequested();
            var batch = data.Logs.Take(batchSize).ToArray();
            foreach (var log in batch)
                Report(log);
            // The next lot would push these out before their turn.
            errorReporter.Flush();
            // Removing from the front leaves lines that were added in the meantime untouched, and
            // lowers the hash counts so that the same message can be cached again.
            data.RemoveFirst(batch.Length);
            // Saving per batch means that a flush cut short later does not repeat the batches
            // already handed over.
            await Save(data);
            if (data.Logs.Count > 0)
                await Wait.Seconds(pause, _deinitialization.Token);
        }
    }

    private void Report(CachedLog log)
    {
        // The reporter is given only two kinds, so exceptions go out as errors.
        if (log.Type == LogCacheType.Warning)
            errorReporter.ReportWarning(log.Message, log.Tag, log.PayloadWithTime());
        else
            errorReporter.ReportError(log.Message, log.Tag, log.PayloadWithTime());
    }

    // A new line and a flush may both ask for it first; they must get the same one.
    private async Task<LogCacheData> GetCacheData()
    {
        if (_cacheData != null)
            return _cacheData;
        var stored = await storage.Value.GetDataAsync<LogCacheData>(OfflineStorageType.ErrorLogs);
        // Two callers can both find the field empty and load; the first to finish sets it, and the
        // other discards its own copy for that one.
        return _cacheData ??= stored ?? new();
    }

    private Task Save(LogCacheData data) => storage.Value.SaveDataAsync(OfflineStorageType.ErrorLogs, data);
}

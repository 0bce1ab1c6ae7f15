/*
 * Waits for GameDataLoadedSignal and starts one flush of the log cache at the first signal that
 * arrives while online.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Base.Foundation;

/// <summary>Has the cached lines reported when the player first comes to the lobby with a connection.</summary>
public sealed class LogCacheFlushHandler(ILogCacheService logCache, ILogger logger, IOfflineService offlineService) : IService, IDisposable
{
    private bool _hasFlushedThisSession;

    public Task InitializeAsync()
    {
        SignalBus.Get<GameDataLoadedSignal>().Subscribe(TryFlushLogs);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        Dispose();
        return Task.CompletedTask;
    }

    public void Dispose() => SignalBus.Get<GameDataLoadedSignal>().Unsubscribe(TryFlushLogs);

    private void TryFlushLogs()
    {
        // A signal that comes while offline leaves the flag unset, so a later one still gets its
        // turn.
        if (_hasFlushedThisSession || !offlineService.IsOnline)
            return;

        logger.Info("Lobby opened while online - flushing cached logs", "LogCache");
        logCache.FlushCacheAsync().Forget();
        // Set when the flush starts, not when it ends, so later signals start no second one.
        _hasFlushedThisSession = true;
    }
}

using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Purchases;
using static Oravine.Game.Base.Realtime.OfflineModeConsts;

namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>Catches up with the backend each time the game is online again.</summary>
public sealed class OfflineOnlineSyncHandler(ILogger logger, ILogCacheService logCacheService, InAppController inAppController) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On<OfflineModeSyncSignal>(Sync);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void Sync()
    {
        logger.Info("Offline to online sync started", LogTag);
        logCacheService.FlushCacheAsync().Forget(LogTag);
        inAppController.InitializeStorePurchasing();
        SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
        SignalBus.Get<RequestLevelStateSignal>().Invoke(false);
        logger.Info("Triggering stored analytics send", LogTag);
        SignalBus.Get<SendStoredAnalyticsSignal>().Invoke();
    }
}

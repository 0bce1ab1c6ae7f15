/*
 * Answers the sync signal by starting a fixed series of catch-up steps, partly by direct calls and
 * partly by further signals that other classes handle.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Purchases;
using static Oravine.Game.Base.Realtime.OfflineModeConsts;

namespace Oravine.Game.Base.Analytics.Offline;

/// <summary>Catches up with the backend each time the game is online again.</summary>
public sealed class OfflineOnlineSyncHandler(ILogger logger, ILogCacheService logCacheService, InAppController inAppController) : IListener
{
    public void Listen(Subscriptions signals) => signals.On<OfflineModeSyncSignal>(Sync);

    private void Sync()
    {
        logger.Info("Offline to online sync started", LogTag);
        // Not awaited, so the steps below begin without waiting for the flush to end.
        logCacheService.FlushCacheAsync().Forget(LogTag);
        inAppController.InitializeStorePurchasing();
        SignalBus.Get<UpdateLiveOpsSignal>().Invoke();
        SignalBus.Get<RequestLevelStateSignal>().Invoke(false);
        logger.Info("Triggering stored analytics send", LogTag);
        // Comes last, after the other steps have been started, though not necessarily finished.
        SignalBus.Get<SendStoredAnalyticsSignal>().Invoke();
    }
}

using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Analytics.Offline;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Profile.Community;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Attempts;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Home.Startup;

/// <summary>The last steps of the start: settles what the last session left open. Features do theirs on <see cref="GameDataLoadedSignal"/>.</summary>
internal sealed class LocalDataUpkeep(
    UserLoginEventHandler returningPlayers,
    ILevelAttemptTrackingService attempts,
    ILevelRecoveryModeStateProvider recovery,
    IPlayerState player,
    LifeSystemManager lives,
    ICommunityService community,
    IOfflineService offline,
    IOfflineAnalyticsStorageService storedEvents,
    OfflineAnalyticsBatchSender storedEventsSender,
    AnalyticsWrapperSender sender,
    IAppCycleAnalyticsService analytics,
    IGameShutdownCancellationTokenProvider shutdown,
    ILogger logger)
{
    /// <param name="login">None when the game starts without one.</param>
    public void BringUpToDate(LoginResult? login)
    {
        TrySendAttemptRepair();
        SendUserRelatedEvents(login);
        UpdateLocalDatas();
        MigrateLocalData();
        sender.IsLocalDataLoaded = true;
        OnLocalDataUpdated();
    }

    // An attempt that is restored goes on under its id, so the backend must not close it.
    private void TrySendAttemptRepair()
    {
        try
        {
            if (recovery.IsSnapshotLoaded || LevelHistoryData.GetLastLevelHistory() is not { levelState: LevelState.InLevel, gameState: GameState.NORMALSEQUENCE })
                return;

            var place = ProgressionLevelStrategy.Of(GameState.NORMALSEQUENCE, player);
            attempts.RepairAttempt(new(place.GetProgressionLevel(), place.GetProgressionType()));
        }
        catch (Exception e)
        {
            logger.Error($"Failed to repair attempt, an exception occured : \n{e.Message}", "AttemptTracking");
        }
    }

    private void SendUserRelatedEvents(LoginResult? login)
    {
        if (login == null)
        {
            logger.Info("Skipping ProcessAfterLogin - in offline mode", StartupGuard.LogTag);
            return;
        }

        analytics.SendUserIdConnectedStat();
        returningPlayers.ProcessAfterLogin(login.UserId ?? "", PlayerData.Progress);
    }

    private void UpdateLocalDatas()
    {
        // Before anybody counts the lives, which also fills them up.
        lives.CheckMaxLifeCount();
        new SettlePlayerDataCommand().Execute();
        new UpdateCommunityCommand(community).Execute();
        CrashlyticsCustomKeySetter.SetUserPropertyThatDependsData();
    }

    private static void MigrateLocalData() => new TryMigrateLevelAttemptNumberCommand().ExecuteAsync().Forget(ErrorTags.Storage);

    private void OnLocalDataUpdated()
    {
        SendOfflineUpdateEventIfNeeded().Forget(ErrorTags.Analytics);
        SignalBus.Get<GameDataLoadedSignal>().Invoke();
    }

    private async Task SendOfflineUpdateEventIfNeeded()
    {
        if (offline.IsOffline)
            return;
        if (!storedEvents.IsInitialized)
            await Wait.Until(() => storedEvents.IsInitialized, shutdown.Token);

        try
        {
            if (storedEvents.GetStoredEventCount() > 0)
                sender.SendEventImmediate(storedEventsSender.CreateOfflineAnalyticsEvent("offline_update"));
        }
        catch (Exception e)
        {
            logger.Error($"Failed to send offline_update event: {e}", "offline-mode");
        }
    }
}

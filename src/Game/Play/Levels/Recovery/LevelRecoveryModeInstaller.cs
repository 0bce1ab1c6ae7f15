using Oravine.Game.Play.Levels.Recovery.Snapshots;

namespace Oravine.Game.Play.Levels.Recovery;

[RootInstaller]
public sealed class LevelRecoveryModeInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<BinaryLevelSnapshotFileHandler>().AsInterfaces();
        bind.Single<LevelRecoverySerializer>().AsInterfacesAndSelf();
        bind.Single<LevelSnapshotService>().AsInterfaces();
        bind.Single<LevelRecoveryModeStateProvider>().AsInterfaces();
        bind.Single<LevelRecoveryGameStateSerializer>().AsInterfaces();
        bind.Single<LevelRecoverySnapshotProvider>().AsInterfaces();
        bind.Single<LevelRecoverySaveTriggers>().AsInterfaces();
        bind.Single<LevelRecoverySaveTriggerHandler>().AsInterfaces();
        bind.Single<BoosterLevelRecoveryHandler>().AsInterfaces();
        bind.Single<PlayOnLevelRecoveryHandler>().AsInterfaces();
        bind.Single<LevelRecoveryMetricsService>().AsInterfaces();
        bind.Single<LevelRecoveryAnalyticsService>().AsInterfaces();
    }
}

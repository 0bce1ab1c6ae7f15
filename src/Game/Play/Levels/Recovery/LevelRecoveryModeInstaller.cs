using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Play.Levels.Recovery;

[RootInstaller]
public sealed class LevelRecoveryModeInstaller : Installer
{
    protected override void Install(Container bind)
    {
        // A backup would bring an earlier attempt back in place of a snapshot that is garbled.
        bind.From<ILevelSnapshotFileHandler>(container =>
            new BinaryLevelSnapshotFileHandler(container.Create<FileSystemUtility>(new DisabledBackupConfiguration())));
        bind.Single<LevelRecoveryAssetsPrepareHandler>().AsInterfaces();
        bind.Single<LevelRecoverySerializer>().AsInterfacesAndSelf();
        bind.Single<LevelSnapshotService>().AsInterfaces();
        bind.Single<LevelRecoveryModeStateProvider>().AsInterfaces();
        bind.Single<LevelRecoveryGameStateSerializer>().AsInterfaces();
        bind.Single<LevelRecoverySnapshotProvider>().AsInterfaces();
        bind.Single<BoardJournalFile>();
        bind.Single<BoardJournalKeeper>().AsInterfacesAndSelf();
        bind.Single<LevelRecoverySaveTriggers>().AsInterfaces();
        bind.Single<LevelRecoverySaveTriggerHandler>().AsInterfaces();
        bind.Single<BoosterLevelRecoveryHandler>().AsInterfaces();
        bind.Single<BoosterManagerLevelRecoveryHandler>().AsInterfaces();
        bind.Single<LevelAnalyticsLevelRecoveryHandler>().AsInterfacesAndSelf();
        bind.Single<PreBoosterLevelRecoveryHandler>().AsInterfaces();
        bind.Single<AttemptExpenses>().AsInterfacesAndSelf();
        bind.Single<LevelRecoveryMetricsService>().AsInterfaces();
        bind.Single<LevelRecoveryAnalyticsService>().AsInterfaces();
    }
}

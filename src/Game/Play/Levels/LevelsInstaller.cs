using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Levels.Progression;
using Oravine.Game.Play.Levels.Requests;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Play.Levels;

[RootInstaller]
public sealed class LevelsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelService>().AsInterfacesAndSelf();
        bind.From(container =>
        {
            var files = container.Create<FileSystemUtility>(new DisabledBackupConfiguration());
            files.IsCache = true;
            return container.Create<LevelDataService>(files);
        });
        bind.Single<LevelProgressService>().AsInterfacesAndSelf();
        bind.Single<LevelWebSource>().AsInterfaces();
        bind.Single<TestOptionsService>().AsInterfaces();
        bind.Single<LevelDownloadReports>();
        bind.Single<AttemptBoardsCheck>();
    }
}

/// <summary>Chooses where boards and lists of levels come from, once in a run, when the configuration is known.</summary>
public static class LevelServiceBootstrap
{
    public static void Install()
    {
        var container = QiroApplication.RootContainer;
        var fetchesBoards = container.Resolve<IConfigDefaultsService>().GetToggle("ota_levels_on", false);
        container.Resolve<LevelDataService>().SetLevelFileSource(fetchesBoards ? container.Resolve<ILevelFileSource>() : new LevelBuildInSource());
        container.Resolve<LevelProgressService>().SetLevelConfigSource(fetchesBoards ? new LevelConfigOtaSource() : new LevelConfigFirebaseSource());
    }
}

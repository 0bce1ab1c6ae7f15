using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>
/// For a scene that plays boards without the game around them: stands in for the services that the scene has not bound
/// itself, and adds the files, assets and snapshots that a board needs.
/// </summary>
public sealed class CommonMonoInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DefaultConfig>().As<IConfigDefaultsService>().UnlessBound();
        bind.Single<LevelAttemptNumberServiceSubstitute>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<EditorLogger>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<PreBoosterProviderContainerSubstitute>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<DailyPuzzleControllerEngineScene>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<SuperBoosterInLevelServiceSubstitute>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<MetricsReporterSubstitute>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<PreboosterInputLockSubstitute>().AsInterfacesAndSelf().UnlessBound();
        bind.Single<SuperboosterEngineSceneService>().AsInterfacesAndSelf().UnlessBound();

        bind.Single<ResourcesAssetsService>().AsInterfaces();
        bind.Single<AssetManager>().AsInterfaces();
        bind.Single<FileSystemUtility>().AsInterfacesAndSelf();
        bind.Install<LevelRecoveryModeInstaller>();
        bind.Instance(new ServiceStarter(bind)).As<IInitializable>();
    }

    private sealed class ServiceStarter(Container scene) : IInitializable
    {
        public void Initialize() => InitServices().Forget();

        // The services of a game above the scene run already.
        private async Task InitServices()
        {
            var running = Container.Root is { } root && root != scene ? root.ResolveAll<IService>() : [];
            foreach (var service in scene.ResolveAll<IService>().Except(running))
                await service.InitializeAsync();
        }
    }
}

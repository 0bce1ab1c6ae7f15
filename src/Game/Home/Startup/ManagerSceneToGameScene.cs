using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Startup;

/// <summary>Gives a scene a container of its own below the root, which ends with the scene.</summary>
public sealed class SceneContext(Installer installer) : Component
{
    private Container? _container;

    protected override void OnCreate()
    {
        _container = new(QiroApplication.RootContainer);
        _container.Install(installer);
        _container.Start();
    }

    protected override void OnDestroy() => _container?.Dispose();
}

/// <summary>The bindings of the managers scene.</summary>
public sealed class ManagersLoadingSceneInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<ManagerSceneToGameScene>().AsInterfacesAndSelf().Eager();
}

/// <summary>Loads the game's scene once the managers have had their first frame.</summary>
public sealed class ManagerSceneToGameScene(ISceneNavigationService scenes, IGameShutdownCancellationTokenProvider shutdown) : IInitializable
{
    private const int LOAD_N_FRAME_LATER = 1;

    public void Initialize() => LoadGameScene(shutdown.Token).Forget(ErrorTags.Global);

    private async Task LoadGameScene(CancellationToken end)
    {
        await Wait.Frames(LOAD_N_FRAME_LATER, end);
        try
        {
            if (!Platform.IsQuitting)
                await scenes.LoadSceneAsync(SceneMap.SampleScene, end);
        }
        catch (Exception) when (!end.IsCancellationRequested)
        {
            FailedStart.Show();
            throw;
        }
    }
}

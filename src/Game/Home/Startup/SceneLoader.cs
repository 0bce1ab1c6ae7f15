using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Home.Startup;

/// <summary>Takes the game from the end of the application's start to the scene in which it is played.</summary>
public sealed class SceneLoader : MonoSingleton<SceneLoader>
{
    public async Task Initialize()
    {
        var container = QiroApplication.RootContainer;
        container.Create<BackendLogin>().Run(container.Resolve<IGameShutdownCancellationTokenProvider>().Token).Forget(ErrorTags.Network);

        var scenes = container.Resolve<ISceneNavigationService>();
        await scenes.LoadSceneAsync(SceneMap.ManagersScene);
        await scenes.LoadSceneAsync(SceneMap.SampleScene);
    }
}

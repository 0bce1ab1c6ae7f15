using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Triggers;

namespace Oravine.Game.Home.Startup;

/// <summary>Takes the game from the end of the application's start to the scene in which it is played.</summary>
public sealed class SceneLoader : MonoSingleton<SceneLoader>
{
    public async Task Initialize()
    {
        // The game may end or start over before it is there.
        var container = QiroApplication.RootContainer;
        var end = container.Resolve<IGameShutdownCancellationTokenProvider>().Token;
        SignalBus.Get<LoadingStartedSignal>().Invoke();
        container.Create<BackendLogin>().Run(end).Forget(ErrorTags.Network);

        var scenes = container.Resolve<ISceneNavigationService>();
        await scenes.LoadSceneAsync(SceneMap.ManagersScene, end);
        // What the device knows of the player is enough to play on; a login only brings it up to date.
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        await scenes.LoadSceneAsync(SceneMap.SampleScene, end);
    }
}

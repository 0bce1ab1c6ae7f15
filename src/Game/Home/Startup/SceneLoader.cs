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
        // From here on players play, and their log holds only what went wrong.
        CoreLogger.LogType = ELogType.Error | ELogType.Exception;

        // The game may end or start over before it is there.
        var container = QiroApplication.RootContainer;
        var end = container.Resolve<IGameShutdownCancellationTokenProvider>().Token;
        SignalBus.Get<LoadingStartedSignal>().Invoke();
        var login = container.Create<BackendLogin>();
        var scenes = container.Resolve<ISceneNavigationService>();
        await login.ApplyLastConfiguration(end);
        login.Run(end).Forget(ErrorTags.Network);

        await scenes.LoadSceneAsync(SceneMap.ManagersScene, end);
        SignalBus.Get<GameDataLoadedSignal>().Invoke();
        await scenes.LoadSceneAsync(SceneMap.SampleScene, end);
    }
}

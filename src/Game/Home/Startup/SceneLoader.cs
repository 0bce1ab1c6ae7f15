using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Connection;

namespace Oravine.Game.Home.Startup;

/// <summary>
/// Takes the game from the end of the application's start to the scene in which it is played: configuration, login,
/// socket, state and levels, each waited for in turn.
/// </summary>
public sealed class SceneLoader : MonoSingleton<SceneLoader>
{
    /// <summary>Is cancelled when the game ends or starts over on the way.</summary>
    public Task Initialize()
    {
        // From here on players play, and their log holds only what went wrong.
        CoreLogger.LogType = ELogType.Error | ELogType.Exception;

        var container = QiroApplication.RootContainer;
        var end = container.Resolve<IGameShutdownCancellationTokenProvider>().Token;
        var guard = container.Create<StartupGuard>(Stage.Find<ConnectionManager>()!, end);
        return container.Create<BootChain>(guard, container.Create<BackendLogin>(guard, end), end).Init();
    }
}

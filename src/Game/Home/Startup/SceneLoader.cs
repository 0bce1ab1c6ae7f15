using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Connection;
using Oravine.Game.Home.Startup.Loading;

namespace Oravine.Game.Home.Startup;

/// <summary>
/// Takes the game from the end of the application's start to the managers scene, behind the loading bar. It outlives its
/// scene, for the panel has to stay until the first screen stands.
/// </summary>
public sealed class SceneLoader : MonoSingleton<SceneLoader>
{
    private const int StartFrameRate = 60;

    /// <summary>Is cancelled when the game ends or starts over on the way.</summary>
    public Task Initialize()
    {
        GameMetricsTrackService.Instance.TrackClientLoadingStartedMetric();
        SetLoggerLogType();
        Display.FrameRate = StartFrameRate;
        Stage.Scenes.KeepAcrossScenes(Owner);

        var container = QiroApplication.RootContainer;
        var end = container.Resolve<IGameShutdownCancellationTokenProvider>().Token;
        var guard = container.Create<StartupGuard>(Stage.Find<ConnectionManager>()!, end);
        var login = container.Create<StartupLogin>(guard, Stage.Find<UpdateManager>()!, end);
        var loading = container.Create<LoadingProgress>(GetBelow<SceneLoaderProgressBarController>()!, end);
        Subscriptions.Until(end).On(SignalBus.Get<OnApplicationPauseSignal>(), login.OnApplicationPause);
        return container.Create<BootChain>(guard, login, loading, end).Init();
    }

    // From here on players play, and their log holds only what went wrong.
    private static void SetLoggerLogType() => CoreLogger.LogType = ELogType.Error | ELogType.Exception;
}

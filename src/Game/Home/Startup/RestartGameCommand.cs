using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Startup;

/// <summary>Starts the game over inside the running program, with all that is on the disk.</summary>
public sealed class RestartGameCommand(string reason) : ICommand
{
    private static bool _isTearingDown;

    static RestartGameCommand() => Stage.Closed += static () => _isTearingDown = false;

    public void Execute() => Restart().Forget(ErrorTags.Global);

    /// <summary>
    /// The same for callers that wait for the new boot chain. While one restart ends the former game, all others are
    /// ignored; the new game may ask for its own from its first moment.
    /// </summary>
    /// <param name="betweenGames">Done when nothing of the former game runs any more and nothing of the next one yet.</param>
    /// <param name="begin">The next game waits for it.</param>
    public async Task Restart(Action? betweenGames = null, Task? begin = null)
    {
        if (QiroApplication.RootContext == null || _isTearingDown)
            return;

        _isTearingDown = true;
        try
        {
            await EndGame();
            betweenGames?.Invoke();
            if (begin != null)
                await begin;
            await ShutDownOperation.LoadStartScene();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            FailedStart.Show();
            throw;
        }
        finally
        {
            _isTearingDown = false;
        }

        await SceneAsyncOnCompleted();
    }

    private static void SendSoftReloadEvent(string reason) => QiroApplication.RootContainer.Resolve<IMetricsReporter>().Send("soft_reload", [new("type", reason)]);

    private static void KillActiveScreensAndTween()
    {
        UIContainer.Instance?.ScreenManager.CloseAllScreensNow();
        Tweens.KillAll();
    }

    private static void SafeDestroy<T>() where T : MonoSingleton<T>, new()
    {
        MonoSingleton<T>.Existing?.Owner.Destroy();
        MonoSingleton<T>.Reset();
    }

    private static async Task SceneAsyncOnCompleted()
    {
        try
        {
            await QiroApplication.StartOver();
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e, ErrorTags.Global);
            FailedStart.Show();
        }
    }

    // The managers and the analytics services are the container's, and end with it.
    private async Task EndGame()
    {
        CoreLogger.Log($"The game starts over: {reason}");
        AppCycleAnalyticsService.Instance.SendSoftReload(reason);
        SendSoftReloadEvent(reason);
        QiroApplication.RootContainer.Resolve<IActionSequencerService>().Stop();
        Tweens.KillAll();
        SignalBus.Get<GameRestartSignal>().Invoke();
        KillActiveScreensAndTween();

        // The scenes go before the services, so that nothing in them asks for one that has ended.
        await Stage.Scenes.Load((int)SceneMap.SplashScene).Done;
        SafeDestroy<SceneLoader>();
        SafeDestroy<GameManager>();
        LocalizationCache.Reset();
        CoroutineRunner.Instance.ResetStaticInstance();
        if (QiroApplication.RootContext != null)
            await QiroApplication.Shutdown();
    }
}

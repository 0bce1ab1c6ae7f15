using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Startup;

/// <summary>Starts the game over inside the running program, with all that is on the disk.</summary>
public sealed class RestartGameCommand(string reason) : ICommand
{
    public void Execute() => Restart().Forget(ErrorTags.Global);

    /// <summary>The same for callers that wait for the new start.</summary>
    /// <param name="betweenGames">Done when nothing of the former game runs any more and nothing of the next one yet.</param>
    public async Task Restart(Action? betweenGames = null)
    {
        if (QiroApplication.RootContext == null)
            return;

        CoreLogger.Log($"The game starts over: {reason}");
        QiroApplication.RootContainer.Resolve<IMetricsReporter>().Send("soft_reload", [new("type", reason)]);
        AppCycleAnalyticsService.Instance.SendSoftReload(reason);
        Tweens.KillAll();
        SignalBus.Get<GameRestartSignal>().Invoke();

        // The game's scene goes first, so that nothing in it asks for services that have ended.
        await Stage.Scenes.Load((int)SceneMap.SplashScene).Done;
        await QiroApplication.Shutdown();
        betweenGames?.Invoke();
        await Stage.Scenes.Load((int)SceneMap.LoadingScene).Done;
        await QiroApplication.Startup();
    }
}

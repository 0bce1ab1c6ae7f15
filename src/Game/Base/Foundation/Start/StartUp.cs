using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Base.Foundation;

/// <summary>The way into the game and out of it, each taken once by the program.</summary>
public static class StartUp
{
    /// <summary>Shows the game's name, for which nothing else needs to be loaded.</summary>
    public static Task ShowTitle() => Stage.Scenes.Load(GameScenes.Splash).Done;

    /// <param name="more">What the host adds to the game's own bindings.</param>
    public static async Task StartApplication(params Installer[] more)
    {
        CoreLogger.Log("Starting Oravine from AfterSceneLoad");
        try
        {
            if (Stage.Scenes.Active.Index != (int)SceneMap.SplashScene)
                await ShowTitle();
            await Stage.Scenes.Load((int)SceneMap.LoadingScene).Done;
            await QiroApplication.Startup(more);
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e);
            FailedStart.Show();
        }
    }

    /// <summary>Ends all services and writes what they leave; frames must run on meanwhile.</summary>
    public static async Task EndApplication()
    {
        try
        {
            // What runs in a queue may end with the scene or a service that the next action would need.
            Container.Root?.TryResolve<IActionSequencerService>()?.Stop();

            // The game's scene goes first, so that nothing in it asks for services that have ended.
            if (Stage.Scenes.Active.Index == (int)SceneMap.SampleScene)
                Stage.Scenes.Active.DestroyNow();
            if (QiroApplication.RootContext != null)
                await QiroApplication.Shutdown();
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e);
        }
    }
}

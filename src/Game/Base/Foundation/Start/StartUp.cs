using Oravine.Engine.Scenes;
using Oravine.Engine.Time;

namespace Oravine.Game.Base.Foundation;

/// <summary>The way into the game, called once when the first scene stands.</summary>
public static class StartUp
{
    private const int SplashScene = 0;
    private const int LoadingScene = 1;

    public static async Task StartApplication()
    {
        CoreLogger.Log("Starting Oravine from AfterSceneLoad");
        try
        {
            await Wait.NextFrame();
            if (Stage.Scenes.Active.Index == SplashScene)
                await Stage.Scenes.Load(LoadingScene).Done;
            await QiroApplication.Startup();
        }
        catch (Exception e)
        {
            CoreLogger.LogException(e);
        }
    }
}

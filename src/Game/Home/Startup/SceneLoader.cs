using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Home.Startup;

/// <summary>Takes the game from the end of the application's start to the scene in which it is played.</summary>
public sealed class SceneLoader : MonoSingleton<SceneLoader>
{
    public async Task Initialize()
    {
        var scenes = QiroApplication.RootContainer.Resolve<ISceneNavigationService>();
        await scenes.LoadSceneAsync(SceneMap.ManagersScene);
        await scenes.LoadSceneAsync(SceneMap.SampleScene);
    }
}

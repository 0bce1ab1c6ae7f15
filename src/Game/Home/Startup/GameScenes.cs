using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Connection;
using Oravine.Game.Home.Consent.KId;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Home.Startup;

/// <summary>What stands in each scene when it is loaded.</summary>
internal static class GameScenes
{
    [Scene((int)SceneMap.SplashScene, nameof(SceneMap.SplashScene))]
    private static SceneObject Splash() => TitlePicture();

    [Scene((int)SceneMap.LoadingScene, nameof(SceneMap.LoadingScene))]
    private static SceneObject Loading() => new("Loading")
    {
        new SceneObject("Installers") { new AssetInstallerProvider(new QiroAssetInstaller()) },
        new SceneObject("SceneLoader") { new SceneLoader() },
        TitlePicture(),
        ConnectionManager.Build(),
        UpdateManager.Build(),
        KIdAgeVerificationPopup.Build(),
    };

    [Scene((int)SceneMap.ManagersScene, nameof(SceneMap.ManagersScene))]
    private static SceneObject Managers() => TitlePicture();

    [Scene((int)SceneMap.SampleScene, nameof(SceneMap.SampleScene))]
    private static SceneObject Game() => new("Game")
    {
        UIContainer.Build(),
        ConnectionStateController.Build(),
        new EscapeCommandManager(),
        new GameEntrance(),
    };

    private static SceneObject TitlePicture() => new Slot("Title")
    {
        Inset = default,
        Content = [new Valley(), LoadingPanel.Logo()],
    };
}
